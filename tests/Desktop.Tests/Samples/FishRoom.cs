/*
 * Registers scenes of the fish room: its buttons, catch effects, the boss warning and the seated
 * players. SceneRuntime.Init has to run before the effect and player managers are used, as both
 * are reached through SceneRuntime. ShowSeats is also called by FirstSteps, which ends its
 * tutorial in this room.
 */
using Dorvane.Client.LogOn;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.Engine.Headless;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class FishRoom : Sample
{
    public FishRoom()
    {
        Scene("SceneButtons", ShowButtons);
        Scene("GreatCatch", ShowCatches);
        Scene("BossComing", () => new SceneEffectMgr().ShowBossComing());
        Scene("Seats", ShowSeats);
        Prepare<SceneChangeLauncher>(_ =>
        {
            // Bits 1 to 3 are set and bit 0 is clear. The type is set by hand because HandleCmd
            // takes only the command.
            var owned = new LC_Cmd_LauncherData { LauncherData = 0b1110 };
            owned.SetCmdType(NetCmdType.CMD_LC_LauncherData);
            PlayerRole.Instance.RoleLauncher.HandleCmd(owned);
        });
    }

    private static void ShowButtons()
    {
        Play();
        new SceneBtnsMrg().Init();
        new TestStage(RunningClient.Current.Stage).Tap("SceneBtnWind/Base");
    }

    private static void ShowCatches()
    {
        LogonRuntime.LogonLogicUI!.CloseLogonInitWnd();
        SceneRuntime.Init(new());
        SceneRuntime.EffectMgr!.Init();
        // Seats 0 and 2 get result type 0, seats 1 and 3 type 1, so each type shows twice. The
        // single Update(4) afterwards moves all four effects on together.
        for (byte seat = 0; seat < 4; seat++)
            SceneRuntime.EffectMgr.m_GoldEffect!.GetCatchSpecialFishResult(
                seat,
                1_286_500,
                (BossFishGoldResultType)(seat % 2)
            );
        SceneRuntime.EffectMgr.Update(4);
    }

    /// <summary>Opens a fish room with four players and their cannons. The second player's rate is locked.</summary>
    internal static void ShowSeats()
    {
        Play(new()
        {
            NickName = "深海里的猎人",
            dwGlobeNum = 1_286_500_000,
            dwCurrencyNum = 12_863_020,
            dwMedalNum = 1_286_500,
        });
        SceneObjMgr.Instance.SwapBackgroundImage(1);
        PlayerRole.Instance.RoleMe.SetSeat(0);
        SceneRuntime.Init(new());
        string[] names = ["", "Captain Nemo", "海风船长", "tiefseetaucher"];
        // The player sits in seat 0, whose name is left empty here, as his own name went into
        // Play. The numbers vary by seat: VIP levels are 0, 4, 8 and 12, and the third argument
        // falls from 9 to 6. Only seat 1 passes false as the last argument.
        for (byte seat = 0; seat < names.Length; seat++)
        {
            var player = new PlayerExtraData();
            player.playerData.Name = names[seat];
            player.playerData.ImgCrc = seat;
            player.playerData.VipLevle = (byte)(seat * 4);
            player.playerData.DiamondNum = 12_863_020;
            SceneRuntime.PlayerMgr!.PlayerJoin(player, seat, (byte)(9 - seat), seat, seat != 1);
        }
    }
}
