using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using static Dorvane.Client.LogOn.LogonState;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Brings the player into the hall, one attempt at a time: to the log-on server, which knows his account, and with its pass to the hall. Whatever goes
/// wrong on the way leads back to the windows.
/// </summary>
public sealed partial class LogonLogic : ILogic, ICmdHandler
{
    /// <summary>For the way to the log-on server, and again for the way into the hall.</summary>
    private const float Patience = 20;

    private readonly LogonRequests m_Requests = new();
    private float m_Timeout;

    /// <summary>The link has just ended while the player waited. The answer may have come before that.</summary>
    private bool m_IsCutOff;

    public LogonLogic() => Listen();

    public LogonLogicUI LogicUI { get; private set; } = null!;

    public LogonState State { get; set; }

    /// <summary>Whether the player has the choice.</summary>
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
        if (!sdk.IS_SDK_CHANNEL)
        {
            // Who has played in this window stays its player, whoever plays in another one.
            if (Account.AccountInfo.UID.Length == 0)
                Account.LoadAccountData();
        }
        // A player who has just logged off does not want to come back at once.
        else if (obj is null && sdk.InitOK)
        {
            SDKLogin();
        }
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
        if (State is LOGON_INIT or LOGON_ERROR or LOGON_WRITE or LOGON_SDK_LOGON_WAIT || (m_Timeout += delta) < Patience)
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
        // A server may end a link that nobody uses; what the player is typing stays.
        m_IsCutOff = !IsWaitLogon;
        // The log-on server may hang up right after its answer, and that counts. The hall's is worth nothing without the link.
        if (IsWaitLogon || IsAtHall)
            NetServices.Instance.ClearCmd();
    }

    public static void ShowLogonErrMsg() => Windows.Tip("connect_server_err", 3);

    /// <summary>The player no longer wants to wait.</summary>
    public void GiveUp() => Fail(disconnects: true);

    /// <summary>Asks over the link that is still open, or over a new one.</summary>
    public void BeginConnect()
    {
        (m_Timeout, m_IsCutOff) = (0, false);
        if (NetServices.Instance.IsConnected)
            SendRequest();
        else if (State == LOGON_CONNECT_HALL)
            ServerRoad.Instance.ToHall(Connected);
        else
            ServerRoad.Instance.ToLogonServer(Connected);
    }

    /// <summary>With the pass of the log-on server, whose link has done its work.</summary>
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
        State = State switch
        {
            LOGON_CONNECT_HALL => LOGON_WAIT_HALL_RESULT,
            LOGON_NORMAL_LOGINNING or LOGON_PHONE_GETCHECK or LOGON_PHONE_LOGINNING or LOGON_SDK_LOGINNING or LOGON_CHECKCODE_REQUEST => State,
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

    /// <summary>The end of the link is our own wish, and no news.</summary>
    private void Leave()
    {
        State = LOGON_ERROR;
        ServerRoad.Instance.Leave();
    }

    /// <summary>The attempt has come to nothing. What the player entered must not pass for accepted later.</summary>
    private void Fail(bool disconnects = false, bool logsOut = false)
    {
        // The next request is for the log-on server: a link to the hall would take it nowhere.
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
