/*
 * Fills the tiles under RoomList from the configured rooms and joins a room when its tile is
 * clicked. A tile and its room are linked only by the tile's name, which RoomOf parses.
 * InitAndBindEvent writes the fixed texts once with ShowRoom; ShowMarks sets what depends on the
 * player and the challenges, and RefreshUI repeats it when one of the events heard here arrives.
 */
using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Panels;

/// <summary>Lets the player choose a fish room. A click on a locked room tells him what it requires.</summary>
[Layout("HallRes/UI/", "HallRoomWind")]
public sealed class HallLoginUI_Room : HallLoginUI_BaseWind
{
    private static readonly Colour m_Dark = new(65, 65, 65);

    [At("RoomList")] private readonly Node m_RoomList = null!;

    /// <summary>
    /// Updates the lock and the prize on a room's tile, or on all tiles for <see cref="ChallengeChange.AllRooms"/>.
    /// </summary>
    private void RefreshUI(int room)
    {
        foreach (var tile in m_RoomList.Children)
        {
            // Skips the tiles that InitAndBindEvent has hidden, since RoomOf gives null for them
            // here too.
            if (RoomOf(tile) is not { } info)
                continue;
            if (room == ChallengeChange.AllRooms || room == info.TableTypeID)
                ShowMarks(tile, info);
        }
    }

    protected override void InitAndBindEvent()
    {
        foreach (var tile in m_RoomList.Children)
        {
            if (RoomOf(tile) is not { } room)
            {
                tile.Shown = false;
                continue;
            }
            ShowRoom(tile, room);
            ShowMarks(tile, room);
            var button = tile.Need<PushButton>();
            // The variable belongs to one pass of the loop, so each handler keeps its own room's
            // ID. Locked tiles get the handler as well.
            button.Clicked += () => OnBtnClick(room.TableTypeID);
            TweenControl.Enliven(button, tile.At("Role"));
        }
        Hear<ChallengeChange>(e => RefreshUI(e.Room));
        Hear<tagRoleChangeEvent>(_ => RefreshUI(ChallengeChange.AllRooms));
        Hear<tagRoleRateValueChangeEvent>(_ => RefreshUI(ChallengeChange.AllRooms));
        RiseIn(m_RoomList.Children);
    }

    /// <summary>Returns the room whose ID is the tile's name; null if there is none.</summary>
    private static TableInfo? RoomOf(Node tile)
    {
        // "3" gives ID 3. "Tile", "-1" and "300" fail to parse and give null, as does a valid
        // number without a configured room.
        var isID = byte.TryParse(tile.Name, NumberStyles.None, CultureInfo.InvariantCulture, out var id);
        return isID ? FishConfig.Instance.m_TableInfo.m_TableConfig.GetValueOrDefault(id) : null;
    }

    private static void ShowRoom(Node tile, TableInfo room)
    {
        var texts = StringTable.Instance;
        tile.SetText("Name", room.TableName);
        tile.At("LockLabel").Shown = room.TableDescribe.Length > 0;
        tile.SetText("LockLabel", room.TableDescribe);
        // The division scales the stored number for display: 250 is passed to the text as 2.5.
        tile.SetText("Prize/hongbao", texts.GetString("MaxWinMedal_InFishRoom", room.MaxWinMedal / 100f));

        var rates = BulletSetting.Instance.BulletRate;
        // MinRate and MaxRate are positions in BulletRate, not rates themselves, so both must lie
        // within that table.
        var lowest = Utility.NumberToStr(rates[room.MinRate]);
        var highest = Utility.NumberToStr(rates[room.MaxRate]);
        tile.SetText("Rates/Text", texts.GetString("Room_Rates", lowest, highest));

        // The free text stays only if MinGlobelSum equals NoBound; any other minimum replaces it
        // with the amount and a plus sign.
        var entry = texts.GetString("Room_Free");
        if (room.MinGlobelSum != TableInfo.NoBound)
            entry = Utility.NumberToStr(room.MinGlobelSum) + "+";
        tile.SetText("Entry/Text", entry);
    }

    private static void ShowMarks(Node tile, TableInfo room)
    {
        var unlockedRates = PlayerRole.Instance.RoleMe.GetRateValue();
        // The lowest rate alone decides: the room is open if the player's bit at position MinRate
        // is set, whatever the bits for its higher rates.
        var isOpen = int256Function.GetBitStates(unlockedRates, room.MinRate);
        tile.At("LockSprite").Shown = !isOpen;
        tile.At("Role").Need<Sprite>().Colour = isOpen ? Colour.White : m_Dark;

        // Null means no active challenge, which hides the prize and leaves its old text untouched.
        // A prize of 0 isn't null, so it is shown.
        var prize = PlayerRole.Instance.RoleChallenge.GetRoomActive(room.TableTypeID)?.ChallengeRewardGlobel;
        tile.At("PrizeGame").Shown = prize is not null;
        if (prize is not { } gold)
            return;
        var amount = Utility.GetRewardPoolShow(gold);
        tile.SetText("PrizeGame", StringTable.Instance.GetString("Room_Challenge", amount));
    }

    private static void OnBtnClick(byte room)
    {
        // Checks no lock here, so a click on a locked tile reaches JoinRoom too. The tutorial step
        // follows each click, even if Login is null.
        HallRunTimeInfo.Instance.Login?.JoinRoom(room);
        TutorialManager.Instance.NextStep();
    }
}
