/*
 * Registers three samples of skills: the open bar, fish under the skins that skills give them, and
 * lasers fired from four seats. Each scene calls Play, builds its objects by hand and feeds them
 * made-up data. ShowBar and ShowLaser then update their object once, so that the picture shows it
 * a moment after the start.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Client.Scene;
using Dorvane.Engine.Scene;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class Skills : Sample
{
    public Skills()
    {
        Scene("SkillBar", ShowBar);
        Scene("SkillSkins", ShowSkins);
        Scene("SkillLaser", ShowLaser);
    }

    /// <summary>The open skill bar. The player has cards for some skills, and sees a price for the others.</summary>
    private static void ShowBar()
    {
        Play();
        PlayerRole.Instance.RoleMe.GetRateValue().Value[0] = 0xFF;
        // One message holds the whole bag: it has both the begin and the end flag, and its Sum of
        // 1 matches the single entry in Array.
        var bag = new LC_Cmd_GetUserItem
        {
            States = FishDataInfo.MsgBegin | FishDataInfo.MsgEnd,
            Sum = 1,
            Array = [new() { ItemOnlyID = 1, ItemID = 905, ItemSum = 128 }],
        };
        bag.SetCmdType(NetCmdType.CMD_LC_GetUserItem);
        PlayerRole.Instance.ItemManager.HandleCmd(bag);
        var bar = new SkillBar();
        bar.Init();
        bar.UpdateUnLockDataInfo();
        bar.UpdateLotteryInfo();
        // Seats count from 0 to 3.
        for (byte seat = 0; seat < 4; seat++)
            bar.ShowWaiting(seat, true);
        bar.PlayCD(3, 3);
        bar.Update(1);
    }

    /// <summary>All four cannons fire their lasers.</summary>
    private static void ShowLaser()
    {
        Play(new() { dwGlobeNum = 1_286_500 });
        SceneObjMgr.Instance.SwapBackgroundImage(1);
        PlayerRole.Instance.RoleMe.SetSeat(0);
        // The scene has to be initialized before the loop, which reads its PlayerMgr.
        SceneRuntime.Init(new());
        var show = new SkillShow();
        for (byte seat = 0; seat < 4; seat++)
        {
            var player = new PlayerExtraData();
            SceneRuntime.PlayerMgr!.PlayerJoin(player, seat, 1, seat, true);
            // Seats 0 and 2 get -9000, seats 1 and 3 get 12000. Each seat needs its player first,
            // because the laser starts from that player's launcher.
            var angle = (short)(seat % 2 == 0 ? -9000 : 12000);
            show.Laser(seat, angle, seat, SceneRuntime.PlayerMgr.GetPlayer(seat)!.Launcher);
        }
        show.Update(0.15f);
    }

    /// <summary>
    /// Small and large fish, some of them without a skeleton, in all states: frozen for good, frozen for a while,
    /// burning, struck, dissolving.
    /// </summary>
    private static void ShowSkins()
    {
        Play();
        var stage = RunningClient.Current.Stage;
        var shoal = new Node("Shoal", stage.World);
        shoal.Add(new Shoal());
        byte[] kinds = [1, 6, 13, 5, 19];
        // Lays out a grid of five by five: the column, i % 5, picks the kind, and the row, i / 5,
        // picks the skin. Fish 7 is in column 2 and row 1, so it is of kind 13, thawing, at (0,
        // 135). The corners are (-460, 270) for fish 0 and (460, -270) for fish 24. A sixth kind
        // or skin would need new divisors and offsets.
        for (var i = 0; i < 25; i++)
        {
            var kind = kinds[i % 5];
            BlendData blend = (i / 5) switch
            {
                0 => FishSkins.Frozen,
                1 => FishSkins.Thawing(0.8f, new(0, 0, 1, 0)),
                2 => FishSkins.Burning,
                3 => FishSkins.Struck(kind),
                _ => FishSkins.Dissolving,
            };
            var node = new Node("Fish", shoal)
            {
                Place = Lens.ToWorld(new((i % 5 - 2) * 230, (2 - i / 5) * 135), 500),
                Scale = new(i % 5 == 4 ? 62 : 44),
            };
            var swimmer = node.Add(new Swimmer(FishResManager.Instance.GetFishObj(kind)!));
            swimmer.Wash = FishSkins.Show(blend, blend.Factor / 2, stage.Gallery);
        }
    }
}
