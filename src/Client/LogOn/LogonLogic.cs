using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using static Dorvane.Client.LogOn.LogonState;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Logs the player on, one attempt at a time: first at the log-on server, which knows his account, and then at the
/// hall, with the key that the log-on server has sent. If a step fails, the player is back at the log-on windows.
/// </summary>
public sealed partial class LogonLogic : ILogic, ICmdHandler
{
    /// <summary>Seconds to wait for the log-on server, and again for the hall.</summary>
    private const float Patience = 20;

    private readonly LogonRequests m_Requests = new();
    private float m_Timeout;

    /// <summary>
    /// The connection was lost while the player waited for a reply. The attempt only fails in the next frame, since the
    /// reply may have arrived before.
    /// </summary>
    private bool m_IsCutOff;

    public LogonLogic() => Listen();

    public LogonLogicUI LogicUI { get; private set; } = null!;

    public LogonState State { get; set; }

    /// <summary>True if no attempt is running, so that the player can start one.</summary>
    public bool IsWaitLogon => State is LOGON_INIT or LOGON_NET_ERROR or LOGON_ERROR;

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    private static AccountData Account => GlobalLogon.Instance.AccountData;

    private bool IsAtHall => State is LOGON_CONNECT_HALL or LOGON_WAIT_HALL_RESULT;

    public bool Init(ILogicUI logicUI, object? obj)
    {
        SceneObjMgr.Instance.SetShowType(ShowFlagType.SHOW_VERSION);
        LogicUI = (LogonLogicUI)logicUI;
        NetServices.Instance.CmdHandler = this;
        LogonRuntime.Init(this);
        Windows.ShutDowNotic();
        TutorialManager.Instance.curScene = ETutorialScene.Logon;

        var sdk = SDKMgr.Instance;
        sdk.LogonEnded += SDKLogoned;
        SDKFacebook.Instance.LoggedOn += OnFacebookLogon;
        SDKGoogle.Instance.LoggedOn += OnGoogleLogon;
        if (sdk.IS_SDK_CHANNEL)
        {
            // After a log-off, the player wouldn't want to be logged on again at once.
            var isLogOff = obj is not null;
            if (!isLogOff && sdk.InitOK)
                SDKLogin();
            return true;
        }
        // A player who has used this client stays selected, even if another client has saved a different account since.
        if (Account.AccountInfo.UID.Length == 0)
            Account.LoadAccountData();
        return true;
    }

    public void Update(float delta)
    {
        if (m_IsCutOff && !IsWaitLogon)
        {
            ShowLogonErrMsg();
            Fail();
        }
        m_IsCutOff = false;
        if (State is LOGON_INIT or LOGON_ERROR or LOGON_WRITE or LOGON_SDK_LOGON_WAIT)
            return;
        m_Timeout += delta;
        if (m_Timeout < Patience)
            return;
        Windows.Tip(IsAtHall ? "join_hall_error" : "connect_server_err", 3);
        Fail(disconnects: true, logsOut: true);
    }

    public void Shutdown()
    {
        SDKMgr.Instance.LogonEnded -= SDKLogoned;
        SDKFacebook.Instance.LoggedOn -= OnFacebookLogon;
        SDKGoogle.Instance.LoggedOn -= OnGoogleLogon;
        LogonRuntime.Shutdown();
    }

    public bool CanProcessCmd() => true;

    public bool Handle(NetCmdPack pack) => m_Replies.Handle(pack);

    public void StateChanged(NetState state)
    {
        if (state != NetState.NET_DISCONNECT)
            return;
        // A server may close an unused connection. That is no failure, and the player's input stays.
        m_IsCutOff = !IsWaitLogon;
        // Received commands are dropped, except replies of the log-on server: it may close the connection right after a
        // reply, which still counts.
        if (IsWaitLogon || IsAtHall)
            NetServices.Instance.ClearCmd();
    }

    public static void ShowLogonErrMsg() => Windows.Tip("connect_server_err", 3);

    /// <summary>Cancels the attempt, for a player who doesn't want to wait any longer.</summary>
    public void GiveUp() => Fail(disconnects: true);

    /// <summary>Sends the request of the current state, over the open connection or a new one.</summary>
    public void BeginConnect()
    {
        m_Timeout = 0;
        m_IsCutOff = false;
        if (NetServices.Instance.IsConnected)
            SendRequest();
        else if (State == LOGON_CONNECT_HALL)
            ServerConnector.Instance.ToHall(Connected);
        else
            ServerConnector.Instance.ToLogonServer(Connected);
    }

    /// <summary>
    /// Closes the connection to the log-on server, and enters the hall with the key that this server has sent.
    /// </summary>
    public void JoinHall()
    {
        Leave();
        State = LOGON_CONNECT_HALL;
        BeginConnect();
    }

    private void SendRequest()
    {
        if (LogonRequests.Refusal(State) is { } reason)
        {
            Refuse(reason);
            return;
        }
        m_Requests.Send(State);
        // After some requests, the client waits for the reply in the same state.
        State = State switch
        {
            LOGON_CONNECT_HALL => LOGON_WAIT_HALL_RESULT,
            LOGON_NORMAL_LOGINNING
            or LOGON_PHONE_GETCHECK
            or LOGON_PHONE_LOGINNING
            or LOGON_SDK_LOGINNING
            or LOGON_CHECKCODE_REQUEST => State,
            _ => LOGON_WAIT_RESULT,
        };
    }

    private void Connected(bool isConnected)
    {
        if (isConnected)
        {
            SendRequest();
            return;
        }
        ShowLogonErrMsg();
        Fail();
    }

    /// <summary>
    /// Closes the connection on purpose. The state is set first, so that this doesn't count as a lost connection.
    /// </summary>
    private void Leave()
    {
        State = LOGON_ERROR;
        ServerConnector.Instance.Leave();
    }

    /// <summary>Ends a failed attempt, and forgets the account that the player has entered.</summary>
    private void Fail(bool disconnects = false, bool logsOut = false)
    {
        // The next request goes to the log-on server, so a connection to the hall can't be used for it.
        if (disconnects || IsAtHall)
            Leave();
        State = LOGON_ERROR;
        m_Timeout = 0;
        Account.TempAccountInfo = new();
        LogicUI.RegisterFail();
        GlobalEffectMgr.Instance.CloseLoadingMessage();
        if (logsOut)
            SDKMgr.Instance.Logout();
    }
}
