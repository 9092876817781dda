/*
 * Hands methods of some services to others as delegates and event handlers, so that the callers
 * need no reference to the code they reach. Connect first sets single callbacks, then registers
 * the logic and interface factories of five application states, and last subscribes to the state
 * events of LogicManager. OnLoggedOff is one of those handlers and acts according to the state
 * that follows.
 */
using Dorvane.Client.Lobby;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Client.Scene;

namespace Dorvane.Client.App;

/// <summary>Connects services with code in folders that they can't reference. Called once, at the start.</summary>
internal static class Wiring
{
    public static void Connect()
    {
        // A method group keeps the object that Instance returns now, while the lambdas below look
        // up PlayerRole or LogonRuntime again at each call.
        FTPClient.Instance.Finished = DownloadHandler.Instance.Handle;
        NetServices.Instance.Fatal = NativeInterface.ShowMsgAndExit;
        NetServices.Instance.LogOff = LogicManager.Instance.LogOff;
        HostNames.Instance.GetSecurityServerIP = NativeInterface.GetSecurityServerIP;
        HeaderManager.Instance.Upload.Owner = static () => PlayerRole.Instance.RoleMe.GetUserID();
        NetServices.Instance.HeadImages = HeaderManager.Instance.Upload.HandleCmd;
        SDKMgr.Instance.Recharge = static shopID => PlayerRole.Instance.RoleRecharge.SendRecharge(shopID, isPC: false);
        // A login result that arrives while LogonLogic is null is dropped.
        SDKMgr.Instance.ThirdLogin = static (openid, token) =>
            LogonRuntime.LogonLogic?.OnHandleLogonResult(openid, token);
        PlayerRole.Instance.m_NetMsgHandle.Logon = GlobalLogon.Instance.Handle;

        NameStates(LogicFlowManager.Instance.ms_LogicMapping);
        var states = LogicManager.Instance;
        // These lines add handlers instead of replacing them, so a second call of Connect would
        // make each one run twice per event.
        states.Switching += GlobalUpdate.OnLogicChange;
        states.Leaving += ServerConnector.Instance.Leave;
        states.Restarting += GlobalUpdate.GlobalInit;
        states.LoggedOff += OnLoggedOff;
    }

    /// <summary>Registers the states of the application. Those that are already registered stay.</summary>
    private static void NameStates(LogicMapping?[] states)
    {
        Add(LogicType.LOGIC_UPDATE, ResType.MAX, static () => new UpdateLogic(), static () => new UpdateLogicUI());
        Add(LogicType.LOGIC_INIT, ResType.GlobalRes, static () => new InitLogic(), static () => new InitLogicUI());
        Add(LogicType.LOGIC_LOGON, ResType.LogonRes, static () => new LogonLogic(), static () => new LogonLogicUI());
        Add(LogicType.LOGIC_HALL, ResType.HallRes, static () => new HallLogic(), static () => new HallLogicUI());
        Add(LogicType.LOGIC_SCENE, ResType.SceneRes, static () => new SceneLogic(), static () => new SceneLogicUI());

        // Only factories are stored, so registering creates no state. The enum value is the index,
        // so the array must be longer than the highest one.
        void Add(LogicType state, ResType resources, Func<ILogic> logic, Func<ILogicUI> logicUI) =>
            states[(int)state] ??= new(resources, logic, logicUI);
    }

    private static void OnLoggedOff(LogicType next)
    {
        // Only a return to the update state ends the player's session and the hall interface here;
        // for other states, an event is sent instead.
        if (next == LogicType.LOGIC_UPDATE)
        {
            PlayerRole.Instance.OnUserLogout();
            GlobalHallUIMgr.Instance.ShutDown();
        }
        else
        {
            MsgEventHandle.HandleMsg(new tagReturnLogonEvent());
        }
        SDKMgr.Instance.Logout();
    }
}
