/*
 * Checks what a player at a table is shown besides the shooting, and two displays of fish outside
 * it. The table tests feed a SeatedPlayer the hall's commands and step the game's clock, because
 * buttons, gifts and messages come and go with time. The last two use a TestClient without a seat:
 * one measures the scale of a Vista, the other turns pages and fish in the gallery.
 */
using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;
using Dorvane.Engine.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>Relief gold, gifts and lent cannons, as a player at a table sees them.</summary>
public class SeaShowsTests
{
    [Fact]
    public void Who_cannot_pay_the_dearest_shot_finds_relief_gold_and_waits_for_the_next()
    {
        using var guest = new SeatedPlayer(gold: 99);
        guest.Step(0.5f);
        guest.Client.Player.Tap("Left/Benefit");
        guest.Sent<CL_Cmd_RoleProtect>();

        guest.Receive(CMD_LC_RoleProtect, new LC_Cmd_RoleProtect());
        // One second of the wait passes, which is why the countdown reads 179 and not 180.
        guest.Step(1);
        Assert.Equal(
            ["179s", "2"],
            guest.Client.Player.Texts("Left/Benefit").Where(static text => char.IsDigit(text[0]))
        );
        // The 2,000 are added to his 99, so he can pay again and the button goes away.
        guest.Receive(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = 2000 });
        guest.Step(0.5f);
        Assert.Null(guest.Client.Stage.Find("Left/Benefit"));
    }

    [Fact]
    public void A_gift_flies_from_seat_to_seat_and_leaves_nothing_behind()
    {
        using var guest = new SeatedPlayer();
        guest.Meet(1);
        guest.Step(0.1f);
        var windows = SceneObjMgr.Instance.m_UIPanelTransform.Children;
        // The panel may hold other windows already, so the test counts against this number.
        var before = windows.Count;

        // Only seat 1 has been filled besides the guest's own, so the gift to seat 2 has no
        // receiver at the table. Index 200 tests a number far beyond the others. Together the
        // three commands add two children to the panel.
        foreach (var (to, gift) in ((byte, byte)[])[(1, 3), (2, 0), (1, 200)])
            guest.Receive(CMD_LC_TableRoleCharmInfo, new LC_Cmd_TableRoleCharmInfo
            {
                SrcUserID = guest.Me.GetUserID(),
                DestUserID = SeatedPlayer.UserOf(to),
                CharmIndex = gift,
            });
        Assert.Equal(before + 2, windows.Count);
        guest.Step(0.9f);
        Assert.NotNull(guest.Client.Stage.Find("1204"));
        // After 0.9 + 2.7 = 3.6 seconds the flight and its effect are over, and the panel must be
        // back to its first count.
        guest.Step(2.7f);
        Assert.Equal(before, windows.Count);
    }

    [Fact]
    public void A_cannon_that_a_level_lends_is_in_his_hands_at_once_and_counts_down_also_in_the_next_room()
    {
        using var guest = new SeatedPlayer();
        // One message with both the begin and the end mark and no entries tells the client that
        // its list of items is complete and empty.
        guest.Receive(
            CMD_LC_GetUserItem,
            new LC_Cmd_GetUserItem { States = FishDataInfo.MsgBegin | FishDataInfo.MsgEnd, Array = [] }
        );

        guest.Receive(CMD_LC_ChangeRoleLevel, new LC_Cmd_ChangeRoleLevel { wLevel = 3 });
        // The client asks for cannon 2 as soon as the level changes, before the item that lends it
        // has arrived.
        Assert.Equal(2, guest.Sent<NetCmdChangeLauncherType>().LauncherType);
        // The loan ends in 600 seconds, that is, ten minutes from the client's own system time.
        var end = SystemTime.Instance.GetSystemTimeTotalSecond() + 600;
        guest.Receive(CMD_LC_AddUserItem, new LC_Cmd_AddUserItem
        {
            ItemInfo = new() { ItemOnlyID = 1, ItemID = 1303, ItemSum = 1, EndTime = end },
        });
        guest.Receive(CMD_LC_LauncherData, new LC_Cmd_LauncherData { LauncherData = 0b1110 });
        guest.Step(0.1f);
        Assert.NotNull(guest.Client.Stage.Find("NewGuide0"));

        // The next room shows the lent cannon again, but only to the player who has it.
        var next = new SceneNewGuide();
        next.InitObj();
        Assert.True(next.IsShow());
        next.ShutDown();
        // With another user ID the player is somebody else, while the loan remembered from before
        // stays the same. A guide that looked at the loan alone would still show.
        guest.Me.RoleInfo!.dwUserID++;
        next = new();
        next.InitObj();
        Assert.False(next.IsShow());
    }

    /// <summary>
    /// Otherwise the client would replace the cannon that the player has chosen, and announce a gift that he doesn't
    /// get.
    /// </summary>
    [Fact]
    public void A_level_lends_no_cannon_that_he_has_already()
    {
        using var guest = new SeatedPlayer();
        guest.Receive(CMD_LC_LauncherData, new LC_Cmd_LauncherData { LauncherData = 0b1010 });
        guest.Receive(CMD_LC_ChangeRoleLevel, new LC_Cmd_ChangeRoleLevel { wLevel = 3 });
        // The rate change is a marker: a request for the lent cannon would have been sent earlier
        // and would be met here in its place.
        guest.Scene.ChangeDestRate(1);
        guest.Sent<NetCmdChangeRateType>();
        guest.Step(0.1f);
        Assert.DoesNotContain(guest.Client.Player.Texts("ToUpgrade"), static text => text.Contains("minutes"));
    }

    [Fact]
    public void A_vista_shows_its_world_as_small_as_it_is_itself()
    {
        using var client = new TestClient();
        var node = new Node("", client.Stage.Windows);
        // The sprite gives the surrounding node a size of 320 by 180, and the vista is added
        // afterwards as its sibling.
        node.Add(new Dorvane.Engine.Widgets.Sprite { Size = new(320, 180) });
        var vista = node.Add(new Vista());
        // The stage's point (320, -180) is taken into the world at depth 700 and back through the
        // vista. It comes out at (80, -45), a quarter of each coordinate.
        var seen = vista.ToPicture(Lens.ToWorld(new(320, -180), 700));
        Assert.Equal(80, seen.X, 0.01f);
        Assert.Equal(-45, seen.Y, 0.01f);
    }

    [Fact]
    public void The_gallery_goes_round_and_a_finger_turns_the_fish()
    {
        using var client = new TestClient().ToLogOn();
        // The gallery swims its fish along paths, so these have to be read before it opens.
        client.StepUntil(static () => PathManager.Instance.IsInitOK, "the paths are read");
        GlobalHallUIMgr.Instance.ShowFishShow(false);
        client.Player.Step(0.5f);
        // Looks the fish up anew at each call, since turning the page can put another one into the
        // vista.
        Quaternion Turn() => client.Player.Find("FishShowWind/Sea/Fish").Need<Vista>().World[0][0].Turn;
        var all = FishSetting.Instance.SortFishList.Count;
        Assert.Equal([$"1/{all}"], client.Player.Texts("FishShowWind/Card/Index"));

        client.Player.Tap("FishShowWind/Sea/Previous");
        // Going back from the first page leads to the last, so the index wraps round.
        Assert.Equal([$"{all}/{all}"], client.Player.Texts("FishShowWind/Card/Index"));
        var first = Turn();
        client.Player.Drag("FishShowWind/Sea/Fish", new(-90, 0));
        // The dot product of two unit quaternions is the cosine of half the angle between them.
        // Values from 0.6 to 0.8 mean a turn of about 74 to 106 degrees, roughly a quarter turn
        // for a drag of 90. Abs is needed because a quaternion and its negative are the same
        // rotation.
        Assert.InRange(MathF.Abs(Quaternion.Dot(first, Turn())), 0.6f, 0.8f);
        client.Player.Tap("FishShowWind/Sea/Next");
        client.Player.Tap("FishShowWind/Sea/Previous");
        // Leaving the page and coming back shows the fish in its first position, not as the finger
        // left it.
        Assert.Equal(first, Turn());
    }
}
