/*
 * Puts the client into states worth a picture by filling its singletons and windows with sample
 * data. Scenes maps a name to an action that builds a whole screen, while Prepare and Fill serve
 * single windows and choose by the window's type. Helpers such as LogOnAs and ShowPlayer close the
 * logon window and set the player, and the scene is built on top of that. The singletons keep what
 * a scene wrote to them, as nothing here puts it back.
 */
using System.Text.Json.Nodes;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Lobby.Panels;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.Engine.Headless;

namespace Dorvane.Desktop.Tests;

/// <summary>What windows show in their pictures: long names and large numbers, as real players have them.</summary>
internal static class Samples
{
    /// <summary>Whole screens and windows with several faces.</summary>
    public static readonly Dictionary<string, Action> Scenes = new()
    {
        ["LogOnScreen"] = () => LogOnScreen(),
        ["LogOnScreenKnown"] = () => LogOnScreen("tiefseetaucher_2026"),
        ["ForgottenAccounts"] = () =>
        {
            LogonRuntime.LogonLogicUI!.ChangeLogonWnd(LogonWnd_Status.LogonWnd_FindPS);
            // The names lie one after the other in fields of 33 characters, filled up with zero
            // characters, so the second begins at index 33. The numbers 7 and 8 follow the same
            // order, and 2 is the count.
            LogonRuntime.LogonLogicUI.ForgetPassWord.ShowAllAccount([.. "captain_nemo".PadRight(33, '\0') + "tiefseetaucher_2026".PadRight(33, '\0')], [7, 8], 2);
        },
        ["Lobby"] = () => Lobby(null),
        ["LobbyRooms"] = () => Lobby(ConstValue.IsRetrunFromGame),
        ["MessageNotice"] = () => Message("服务器将于今晚 23:30 进行维护，预计需要两个小时。\n请提前离开渔场，维护结束后每位玩家将获得 8,000 金币补偿。", MssageType.SystemNotice),
        ["MessageOtherRoom"] = () => Message("金币太少了，换个适合你的渔场吧。", MssageType.GameRoom_Msg_2),
        ["MessageExit"] = () => Message("要离开游戏大厅吗？", MssageType.Exit_Msg_5),
        ["MessageLoading"] = () => GlobalEffectMgr.Instance.ShowLoadingMessage(),
        ["Toast"] = () => GlobalHallUIMgr.Instance.ShowSystemTipsUI("昵称修改成功，快去大厅和朋友们打个招呼吧！", 9, true),
        ["HeadBar"] = () => ShowHead(HeadStatue.Head_Normal),
        ["HeadBarContest"] = () => ShowHead(HeadStatue.Head_Contest),
        ["SceneButtons"] = () => ShowSceneButtons(),
        ["GreatCatch"] = GreatCatch,
        ["BossComing"] = () => new SceneEffectMgr().ShowBossComing(),
        ["Seats"] = Seats,
        ["LevelUp"] = () => GlobalHallUIMgr.Instance.ShowToUpgrade(28, 9, 0),
    };

    /// <summary>
    /// Windows without a case here are left as they are.
    /// </summary>
    public static void Fill(BaseWnd window)
    {
        switch (window)
        {
            case ConfirmMessgeWnd confirm:
                confirm.RefresUI(new() { Mode = ConfirmDialogType.ConfirmAndCancel, Message = "使用 200 钻石购买自动开炮卡（30 天）？" });
                break;
            case LogonQueueWnd queue:
                queue.Show(128, 95);
                break;
            case GlobalSystemTipsUI tips:
                tips.ShowSystemTips("+1,286,500", 9, true);
                break;
        }
    }

    public static void Prepare(BaseWnd window)
    {
        if (window is LogonChangeAccout)
            foreach (var name in (string[])["tiefseetaucher_2026", "player_3", "13800138000", "captain_nemo"])
                GlobalLogon.Instance.AccountList.Add(NormalAccountInfo.Of(name, "secret"));
        if (window is TipBox_0 box)
            box.InitBox(TipBox_0_ZiTi.Sign, [new(101, 25_000, 0), new(102, 30, 0), new(200, 1250, 0), new(905, 2, 0)], 2, null);
        if (window is HallLoginUI_BaseWind)
            LogOnAs();
        // All that follows is for the launcher window alone, so steps for other windows belong
        // above this return.
        if (window is not SceneChangeLauncher)
            return;
        // Bits 1, 2 and 3 are set and bit 0 is not. The data goes in through HandleCmd, with the
        // command type set beforehand, as a message would.
        var owned = new LC_Cmd_LauncherData { LauncherData = 0b1110 };
        owned.SetCmdType(NetCmdType.CMD_LC_LauncherData);
        PlayerRole.Instance.RoleLauncher.HandleCmd(owned);
    }

    /// <summary>
    /// The player is set before the lobby is built. Init receives null for the scene Lobby and
    /// ConstValue.IsRetrunFromGame for LobbyRooms.
    /// </summary>
    private static void Lobby(object? from)
    {
        LogOnAs();
        new HallLogicUI().Init(new HallLogic(), from);
    }

    private static void LogOnAs()
    {
        LogonRuntime.LogonLogicUI!.CloseLogonInitWnd();
        var player = new tagRoleInfo { NickName = "深海里的猎人", wLevel = 28, GameID = 100286, dwGlobeNum = 1_286_500_000, dwCurrencyNum = 3020, dwMedalNum = 12850 };
        // Sets bits 0 to 8 of RateValue, nine in all.
        for (var rate = 0u; rate < 9; rate++)
            int256Function.SetBitStates(player.RateValue, rate, true);
        PlayerRole.Instance.RoleMe.SetRoleInfo(player);
    }

    private static void GreatCatch()
    {
        LogonRuntime.LogonLogicUI!.CloseLogonInitWnd();
        // Init has to come first, because EffectMgr can be null until then.
        SceneRuntime.Init(new());
        SceneRuntime.EffectMgr!.Init();
        // The four seats get the same sum, and seat % 2 alternates between the result types 0 and
        // 1.
        for (byte seat = 0; seat < 4; seat++)
            SceneRuntime.EffectMgr.m_GoldEffect!.GetCatchSpecialFishResult(seat, 1_286_500, (BossFishGoldResultType)(seat % 2));
        // Moves the effects on by 4 in one step, so that the picture shows them under way and not
        // at their start.
        SceneRuntime.EffectMgr.Update(4);
    }

    /// <summary>Guests are welcome, as on our own servers.</summary>
    private static void LogOnScreen(string account = "")
    {
        // The settings and the account are stored before the logon window is closed and opened
        // again, so that they are there when it appears.
        ServerSetting.Instance.ServerConfig = new JsonObject { ["guest"] = "1" };
        RememberedAccounts.Instance.Remember(NormalAccountInfo.Of(account, "secret"));
        LogonRuntime.LogonLogicUI!.CloseLogonInitWnd();
        LogonRuntime.LogonLogicUI.ChangeLogonWnd(LogonWnd_Status.LogonWnd_Init);
    }

    private static void ShowHead(HeadStatue statue)
    {
        ShowPlayer();
        LogonRuntime.LogonLogicUI!.CloseLogonInitWnd();
        PlayerRole.Instance.RoleMe.SetSeat(0);
        BulletTime.Instance.AddTime(38);
        // The contest's month data has to be set before the head is shown.
        if (statue == HeadStatue.Head_Contest)
            PlayerRole.Instance.RoleMe.SetMonthInfo(new() { bMonthID = 1, dwMonthScore = 128_650, dwIndex = 2 });
        GlobalHallUIMgr.Instance.ShowHead(statue);
    }

    private static void ShowSceneButtons()
    {
        ShowPlayer();
        var buttons = new SceneBtnsMrg();
        buttons.Init();
        // The tap comes after Init, since it needs the node of the buttons to exist.
        new TestStage(RunningClient.Current.Stage).Tap("SceneBtnWind/Base");
    }

    /// <summary>On an empty sea.</summary>
    private static void ShowPlayer()
    {
        LogonRuntime.LogonLogicUI!.CloseLogonInitWnd();
        SceneObjMgr.Instance.SetBackGroundImage(LogicType.LOGIC_HALL, null);
        PlayerRole.Instance.RoleMe.SetRoleInfo(
            new() { NickName = "深海里的猎人", wLevel = 28, dwExp = 19_000, GameID = 100286, dwFaceID = 1, VipLevel = 5, dwGlobeNum = 1_286_500_000, dwCurrencyNum = 3020 });
    }

    /// <summary>Four cannons. The second player's rate is locked.</summary>
    private static void Seats()
    {
        LogonRuntime.LogonLogicUI!.CloseLogonInitWnd();
        SceneObjMgr.Instance.SwapBackgroundImage(1);
        PlayerRole.Instance.RoleMe.SetRoleInfo(new() { NickName = "深海里的猎人", dwGlobeNum = 1_286_500_000, dwCurrencyNum = 12_863_020, dwMedalNum = 1_286_500 });
        PlayerRole.Instance.RoleMe.SetSeat(0);
        SceneRuntime.Init(new());
        string[] names = ["", "Captain Nemo", "海风船长", "tiefseetaucher"];
        // The values follow from the seat: VIP levels are 0, 4, 8 and 12, the third argument of
        // PlayerJoin falls from 9 to 6, and only seat 1 passes false at the end. Seat 0 is the
        // player's own, as SetSeat says above.
        for (byte seat = 0; seat < names.Length; seat++)
        {
            var player = new PlayerExtraData();
            (player.playerData.Name, player.playerData.ImgCrc, player.playerData.VipLevle, player.playerData.DiamondNum) = (names[seat], seat, (byte)(seat * 4), 12_863_020);
            SceneRuntime.PlayerMgr!.PlayerJoin(player, seat, (byte)(9 - seat), seat, seat != 1);
        }
    }

    private static void Message(string text, MssageType kind) => GlobalEffectMgr.Instance.ShowMessageBox(text, kind, 0, 0);
}
