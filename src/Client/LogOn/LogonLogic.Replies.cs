using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using static Dorvane.Client.LogOn.LogonState;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.LogOn;

/// <summary>Handles the replies of the log-on server and the hall.</summary>
public partial class LogonLogic
{
    private const byte LoggedOn = 1;
    private const byte Registered = 2;

    /// <summary>
    /// Preferences key for the time of the first log-on on this device, in local ticks. For a month from then, a player
    /// can log on by phone without a new code. The time is deleted when the month is over or the server has refused the
    /// remembered account, and the next log-on saves a new one.
    /// </summary>
    internal const string FirstLogonKey = "logonCacheTicks";

    private readonly CmdTable m_Replies = new();
    private bool m_IsNewRsg;

    internal static long LocalTicks => RunningClient.Current.Host.Clock.GetLocalNow().Ticks;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    /// <summary>
    /// Saves a value in the preferences. If that fails, for example because the disk is full, the log-on goes on.
    /// </summary>
    internal static void SavePreference(string key, string? value) =>
        RunningClient.Current.Host.Preferences.Set(key, value);

    /// <summary>
    /// Makes the phone button ask for a new code. The next successful log-on counts as the first one again.
    /// </summary>
    internal static void ForgetFirstLogon() => SavePreference(FirstLogonKey, null);

    private void Listen()
    {
        m_Replies.On<LC_Cmd_AccountOnlyID>(CMD_LC_AccountOnlyID, OnAccountOnlyID);
        m_Replies.On<LC_Cmd_AccountOnlyIDSuccess>(CMD_LC_AccountOnlyIDSuccess, OnHallEntered);
        m_Replies.On<LC_Cmd_AccountOnlyIDFailed>(CMD_LC_AccountOnlyIDFailed, _ =>
        {
            Windows.Tip("join_failed", 3);
            Fail(disconnects: true);
        });
        m_Replies.On<LC_Cmd_CheckVersionError>(CMD_LC_CheckVersionError, OnOldVersion);
        m_Replies.On<LC_Cmd_AccountIsFreeze>(CMD_LC_AccountIsFreeze, OnFreeze);
        m_Replies.On<LC_Cmd_LogonQueueWrite>(CMD_LC_LogonQueueWrite, OnQueue);
        m_Replies.On<LC_Cmd_GetNewAccount>(CMD_LC_GetNewAccount, OnNewAccount);
        m_Replies.On<LC_Cmd_SaveAccountInfo>(CMD_LC_SaveAccountInfo, cmd =>
        {
            var account = new NormalAccountInfo(
                cmd.AccountName, cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3
            );
            RememberedAccounts.Instance.Remember(account);
        });
        m_Replies.On<LC_Cmd_RsgNewAccount>(CMD_LC_RsgNewAccount, cmd =>
        {
            m_IsNewRsg = true;
            m_Requests.LogonType = cmd.LogonType;
        });
        m_Replies.On<LC_Pkt_WebToken>(LC_Cmd_WebToken, cmd => ServerSetting.Instance.webToken = cmd.szWebToken);

        // Log-on with other services. A handler that returns false passes the command on to other classes.
        m_Replies.On<LC_Cmd_ChannelLogon>(CMD_LC_ChannelLogon, cmd =>
            HandleServiceReply(cmd.Result, SDKMgr.Instance.SDK.GetChannelName())
        );
        m_Replies.On<LC_Pkt_ShanYanLogon>(CMD_LC_ShanYanlLogon, cmd => HandleServiceReply(cmd.Result, "闪验登录"));
        m_Replies.On<LC_Pkt_FacebookLogon>(CMD_LC_FacebookLogon, cmd => HandleServiceReply(cmd.Result, "Facebook"));
        m_Replies.On<LC_Pkt_GoogleLogon>(CMD_LC_GoogleLogon, cmd => HandleServiceReply(cmd.Result, "Google"));
        m_Replies.On<LC_Cmd_WeiXinLogon>(CMD_LC_WeiXinLogon, cmd =>
            TellReply(cmd.Result, UOM_WeiXinLogon_Success, UOM_WeiXinLogon_Faile_1)
        );
        m_Replies.On<LC_Cmd_QQLogon>(CMD_LC_QQLogon, cmd =>
            TellReply(cmd.Result, UOM_QQLogon_Success, UOM_QQLogon_Faile_1)
        );

        ListenToPhones();
        ListenToOldServers();
    }

    private void OnFreeze(LC_Cmd_AccountIsFreeze cmd)
    {
        if (cmd.EndTime > 0)
            GlobalLogon.TellFreeze(cmd);
        MsgEventHandle.Tell(UOM_Logon_Account_Freeze_2);
        Fail(logsOut: true);
    }

    private void OnQueue(LC_Cmd_LogonQueueWrite cmd)
    {
        State = LOGON_WRITE;
        LogicUI.ShowQueue(cmd.WriteIndex, cmd.WriteSec);
        MsgEventHandle.HandleMsg(new tagQueueWriteEvent(cmd.WriteIndex, cmd.WriteSec, true));
    }

    /// <summary>
    /// Handles the reply to the request for a guest account. Returns false if it was refused, so that other classes can
    /// handle the command, too.
    /// </summary>
    private bool OnNewAccount(LC_Cmd_GetNewAccount cmd)
    {
        if (!cmd.Result)
        {
            Refuse(UOM_Logon_FastRegister_Failed_3);
            return false;
        }
        var account = new NormalAccountInfo(
            cmd.NewAccountName, cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3
        );
        RememberedAccounts.Instance.Remember(account);
        return true;
    }

    /// <summary>Called when the log-on server has accepted or refused the player.</summary>
    private void OnAccountOnlyID(LC_Cmd_AccountOnlyID cmd)
    {
        // Instead of a user ID, a refusal contains its reason.
        var isRefused = cmd.dwUserID is 0 or >= RefusedCode;
        if (isRefused)
        {
            OnRefused(cmd);
            return;
        }
        if (cmd.LogonTypeID == Registered)
            Welcome(cmd.dwUserID);
        else if (cmd.LogonTypeID == LoggedOn)
            MsgEventHandle.Tell(UOM_Logon_NormalLogon_Sucess);

        if (RunningClient.Current.Host.Preferences.Get(FirstLogonKey) is null)
            SavePreference(FirstLogonKey, LocalTicks.ToString(CultureInfo.InvariantCulture));

        // What the player entered was accepted, so it replaces the remembered account.
        Account.LoadTempAccountInfo();
        Account.LoadTempPhoneInfo();
        Account.LoadTempWXInfo();
        Account.SaveAccountData();
        m_Requests.Pass = (cmd.dwUserID, cmd.dwOnlyID);
        SetHallAddress(cmd);
        JoinHall();
    }

    /// <summary>Called when a new account has been created.</summary>
    private void Welcome(uint userID)
    {
        Windows.Tip("UOM_Logon_Register_Sucess", 2);
        SDKFirebase.Instance.EventSignUp(m_Requests.AccountType.ToString());
        SavePreference("LastGameRoom", "0");
        LogonReports.AccountActive(userID);
        TutorialManager.Instance.Begin();
        var inviter = Invitation.Read(NativeInterface.GetClipboard());
        if (inviter is not null)
            PlayerRole.Instance.Inviter_GameID = inviter.Value;
        PlayerRole.Instance.ShopManager.GetEntityCardFromWeb();
    }

    /// <summary>Sets the address of the hall.</summary>
    private static void SetHallAddress(LC_Cmd_AccountOnlyID cmd)
    {
        var server = ServerSetting.Instance;
        // A GateIp in this range isn't an IP address, but the number of a host.
        var isHostNumber = cmd.GateIp is >= 1 and <= 254;
        server.HallServerIP = isHostNumber ? HostName(cmd.GateIp) : Utility.IPToString(cmd.GateIp);
        server.HallServerPort = cmd.GatePort;
        server.NewIP = cmd.GameIp;
        server.NewPort = cmd.GamePort;
    }

    /// <summary>
    /// Returns the name of a numbered host in the web site's domain, such as "gs1.example.com". If the web site's
    /// address can't be read, the number is written as an IP address instead.
    /// </summary>
    private static string HostName(uint number)
    {
        if (!Uri.TryCreate(ServerSetting.Instance.Website_Original, UriKind.Absolute, out var site))
            return Utility.IPToString(number);

        // The domain is what follows the first dot, such as "example.com" in "www.example.com".
        var domain = site.Host[(site.Host.IndexOf('.') + 1)..];
        return $"gs{number}.{domain}";
    }

    /// <summary>
    /// Called when the hall has admitted the player. The commands that follow wait until the lobby handles them.
    /// </summary>
    private void OnHallEntered(LC_Cmd_AccountOnlyIDSuccess cmd)
    {
        Me.SetRoleInfo(cmd.RoleInfo);
        LogonReports.SendToHttpServer();
        GlobalLogon.Instance.Enter(cmd);
        GoToLobby();
        var isFromService = m_Requests.LogonType is 1 or LogonRequests.ByChatApp;
        if (m_IsNewRsg && isFromService)
            m_Requests.UpdateAccountInfo();
    }

    private static void GoToLobby()
    {
        NetServices.Instance.CmdHandler = null;
        ServerSetting.Instance.SetLogonServerState(true);
        LogicManager.Instance.Forward(null);
    }

    private void OnOldVersion(LC_Cmd_CheckVersionError cmd)
    {
        Fail(logsOut: true);
        ServerSetting.Instance.ShowKeFu = true;
        var text = StringTable.Instance.GetString("need_ver_update", Utility.VerToDotStr(cmd.VersionID));
        var message = $"{text}|{ServerSetting.Instance.Download}";
        GlobalEffectMgr.Instance.ShowMessageBox(message, MssageType.ForceUpdate, roomId: 0, exData: 0);
    }

    /// <summary>
    /// Handles the reply to a log-on with the account of another service. If the account was refused, tells the player,
    /// ends the attempt and returns false, so that other classes can handle the command, too.
    /// </summary>
    private bool HandleServiceReply(bool isGranted, string service)
    {
        if (isGranted)
            return true;
        Windows.Tip("UOM_Logon_Channel_Failed_1", 3, service);
        Fail(disconnects: true, logsOut: true);
        return false;
    }

    /// <summary>Tells the player a server's reply. If it is a refusal, ends the attempt.</summary>
    /// <param name="failure">The message for a refusal; UOM_Init for none.</param>
    private void TellReply(bool isGranted, UserOperateMessage success, UserOperateMessage failure)
    {
        if (isGranted)
        {
            MsgEventHandle.Tell(success);
            return;
        }
        if (failure != UOM_Init)
            MsgEventHandle.Tell(failure);
        Fail(disconnects: true);
    }
}
