using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Keeps the player logged on in all states of the application: the remembered accounts, the hall's key for this
/// log-on, and the reconnect after a lost connection.
/// </summary>
public sealed class GlobalLogon : Singleton<GlobalLogon>
{
    private const float TipSeconds = 15;

    /// <summary>Seconds that the client waits for the hall's reply after a reconnect.</summary>
    private const float Patience = 20;

    private readonly CmdTable m_Commands = new();
    private Lifetime m_ReconnectTimeout = new();

    public GlobalLogon()
    {
        m_Commands.On<LC_Cmd_AccountOnlyIDSuccess>(CMD_LC_AccountOnlyIDSuccess, OnBack);
        m_Commands.On<LC_Cmd_AccountLogonToScreen>(CMD_LC_AccountLogonToScreen, OnBackAtTable);
        m_Commands.On<LC_Cmd_JoinTableResult>(CMD_LC_JoinTable, OnTableJoined);
        m_Commands.On<LC_Cmd_ResetLogonGameServer>(CMD_LC_ResetLogonGameServer, _ => LogOff(UOM_Logon_Reset_Error));
        m_Commands.On<LC_Cmd_ServerChangeSocket>(CMD_LC_ServerChangeSocket, _ =>
        {
            GlobalHallUIMgr.Instance.TipFirst("Account_OtherLogon", 2);
            RunningClient.Current.StartInnerCoroutine(DelayToLogOff(2));
        });
        m_Commands.On<LC_Cmd_CheckVersionError>(CMD_LC_CheckVersionError, _ => LogOff(UOM_Logon_Version_Error));
        m_Commands.On<LC_Cmd_AccountIsFreeze>(CMD_LC_AccountIsFreeze, cmd =>
        {
            TellFreeze(cmd);
            LogOff(UOM_Logon_Account_Freeze_2);
        });
        m_Commands.On<LC_Cmd_LogonQueueWrite>(CMD_LC_LogonQueueWrite, OnQueue);
        m_Commands.On<LC_Cmd_SaveAccountInfo>(CMD_LC_SaveAccountInfo, cmd =>
        {
            var account = new NormalAccountInfo(
                cmd.AccountName, cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3
            );
            RememberedAccounts.Instance.Remember(account);
        });
    }

    public AccountList AccountList => RememberedAccounts.Instance.AccountList;

    public AccountData AccountData => RememberedAccounts.Instance.AccountData;

    public PhoneLogonData PhoneLogonData { get; } = new();

    /// <summary>
    /// Key with which the client returns to the hall after a lost connection. The hall sends a new one after each
    /// log-on and reconnect.
    /// </summary>
    public uint OnlyID { get; set; }

    /// <summary>
    /// Called when the hall has moved the player to another table while a fish room is on the screen. Null outside the
    /// fish rooms.
    /// </summary>
    public Action<JoinRoomData>? SeatedAnew { get; set; }

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    /// <summary>Saves the player's nickname for the next log-on screen.</summary>
    internal void KeepName() => PlayerNames.Keep(AccountData.AccountInfo.UID, Me.GetNickName());

    /// <summary>Returns false for commands that other classes must handle.</summary>
    public bool Handle(NetCmdPack pack) => m_Commands.Handle(pack);

    /// <summary>
    /// Opens a new connection to the hall after the old one was lost, and returns with the key of this log-on.
    /// </summary>
    public void ReconnectServer()
    {
        m_ReconnectTimeout.End();
        NetServices.Instance.IsReturning = true;
        GlobalHallUIMgr.Instance.ShutDowNotic();
        GlobalHallUIMgr.Instance.TipFirst("ReConnect", TipSeconds);
        ServerConnector.Instance.ToHall(isConnected =>
        {
            if (isConnected)
            {
                ResetLogonGameServer();
                return;
            }
            LogicManager.Instance.LogOff();
            LogonLogic.ShowLogonErrMsg();
        });
    }

    /// <summary>
    /// Called when the hall has admitted the player to the lobby, after a log-on or a reconnect, and has sent his data.
    /// </summary>
    internal void Enter(LC_Cmd_AccountOnlyIDSuccess cmd)
    {
        ServerSetting.Instance.SetCallbckUrl(Utility.IPToString(cmd.OperateIP));
        PlayerRole.Instance.RoleExChange.SetPlayerRoleIsShowExChange();
        var inviter = PlayerRole.Instance.Inviter_GameID;
        if (inviter != 0)
        {
            PlayerRole.Instance.RolePromoter.OnBindInviteRelation(inviter);
            PlayerRole.Instance.Inviter_GameID = 0;
        }
        KeepKey(cmd.RandID);
        KeepName();
    }

    internal static void TellFreeze(LC_Cmd_AccountIsFreeze cmd)
    {
        var end = SystemTime.Instance.GetDateTimeByTotalSec(cmd.EndTime);
        MsgEventHandle.HandleMsg(new tagLogonAccountFreezeEvent(end));
    }

    /// <summary>Removes the tip that the connection is being restored.</summary>
    private static void EndTip() => GlobalHallUIMgr.Instance.UpdateSystemTipsUITime(0.5f);

    private static void LogOff(UserOperateMessage reason)
    {
        LogicManager.Instance.LogOff();
        MsgEventHandle.Tell(reason);
    }

    /// <summary>
    /// Logs off after some seconds, unless the player has logged off, or even on again, in the meantime.
    /// </summary>
    private IEnumerable<Wait> DelayToLogOff(float seconds)
    {
        var key = OnlyID;
        yield return Wait.Seconds(seconds);
        if (OnlyID == key && LogicManager.Instance.ActiveLogicType != LogicType.LOGIC_LOGON)
            LogicManager.Instance.LogOff();
    }

    private void ResetLogonGameServer()
    {
        var cmd = new CL_Cmd_ResetLogonGameServer
        {
            UserID = Me.GetUserID(),
            RandID = OnlyID,
            VersionID = ServerSetting.Instance.AppVersion,
            PathCrc = ServerSetting.Instance.ResVersion,
        };
        NetServices.Instance.Send(CMD_CL_ResetLogonGameServer, cmd);
        GlobalHallUIMgr.Instance.GameLogicMgr.Rejoin();
        m_ReconnectTimeout = new();
        RunningClient.Current.Stage.Schedule.Run(m_ReconnectTimeout, AwaitHall());
    }

    /// <summary>
    /// Logs off if the hall doesn't reply in time. Otherwise the player would stay in a lobby that no longer reacts.
    /// </summary>
    private static IEnumerable<Wait> AwaitHall()
    {
        yield return Wait.Seconds(Patience);
        if (LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON)
            yield break;
        LogicManager.Instance.LogOff();
        GlobalHallUIMgr.Instance.Tip("join_hall_error", 3);
    }

    private void KeepKey(uint key)
    {
        OnlyID = key;
        m_ReconnectTimeout.End();
        NetServices.Instance.IsReturning = false;
        AccountData.TAG = (byte)(Me.GetIsCanResetAccount() ? 1 : 0);
        AccountData.SaveAccountData();
    }

    /// <summary>
    /// Shows the player's position in the queue of a full hall. Ends the timeout and the tip of the reconnect, since he
    /// may wait as long as he likes.
    /// </summary>
    private void OnQueue(LC_Cmd_LogonQueueWrite cmd)
    {
        MsgEventHandle.HandleMsg(new tagQueueWriteEvent(cmd.WriteIndex, cmd.WriteSec, true));
        m_ReconnectTimeout.End();
        EndTip();
        GlobalHallUIMgr.Instance.Tip("Logon_Queue", TipSeconds, cmd.WriteIndex, cmd.WriteSec);
    }

    private void OnBack(LC_Cmd_AccountOnlyIDSuccess cmd)
    {
        Me.SetRoleInfo(cmd.RoleInfo);
        Enter(cmd);
        LogicManager.Instance.SkipToHall();
        PlayerRole.Instance.OnRoleResetOtherInfo();
        EndTip();
        News.Instance.Tell(new LinkBack());
    }

    private void OnBackAtTable(LC_Cmd_AccountLogonToScreen cmd)
    {
        KeepKey(cmd.RandID);
        var seat = new JoinRoomData(
            cmd.bTableTypeID, cmd.SeatID, cmd.LauncherType, cmd.BackgroundImage, cmd.RateIndex, cmd.Energy
        );
        LogicManager.Instance.SkipToScene(seat);
        // Requests the state of the room's red packet: the player may have opened it just before the connection broke,
        // so that the reply was lost.
        PlayerRole.Instance.RoleLottery.LoadRoomLottery(cmd.bTableTypeID);
        EndTip();
        News.Instance.Tell(new LinkBack());
    }

    private void OnTableJoined(LC_Cmd_JoinTableResult cmd)
    {
        if (SeatedAnew is null)
        {
            LogMgr.Log("A table was joined, but there is none on the screen.");
        }
        else if (cmd.Result)
        {
            GlobalHallUIMgr.Instance.CloseWindows();
            Destination.Instance.End();
            Me.SetTableTypeID(cmd.bTableTypeID);
            SeatedAnew(new(cmd));
            PlayerRole.Instance.RoleLottery.LoadRoomLottery(cmd.bTableTypeID);
        }
        EndTip();
    }
}
