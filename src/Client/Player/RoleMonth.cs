using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>
/// The contests: which ones the player has signed up for, and the state of the one that he plays. Contest gold and
/// scores are stored in the players' records.
/// </summary>
public sealed partial class RoleMonth : RoleManager
{
    /// <summary>
    /// Milliseconds within which the same result is ignored if it arrives again: no contest ends twice in this time.
    /// </summary>
    private const uint RepeatWindow = 10 * 60 * 1000;

    private readonly ServerList<byte, byte> m_SignUps = new(static id => id, SendGetSignUpInfo);
    private readonly Dictionary<byte, ushort> m_PlayerSums = [];
    private readonly Request m_Entry = new();
    private tagMonthRoleInfo[]? m_MonthInfo;

    /// <summary>
    /// Each contest's last result, by contest ID, with the player and the time. The hall repeats a result if the
    /// connection broke soon after it.
    /// </summary>
    private readonly Dictionary<byte, (uint UserID, tagMonthEndEvent Result, uint Tick)> m_Ends = [];

    public RoleMonth()
    {
        On<LC_Cmd_SignUpMonthSucess>(CMD_LC_SignUpMonthSucess, cmd =>
        {
            m_SignUps.Add(cmd.MonthID);
            Player.RoleGameData.OnHandleRoleSignUpMonth();
            Raise(new tagMonthSignUpOnceChangeEvent(cmd.MonthID));
            Tell(UOM_Month_SignUpMonth_Sucess);
        });
        On<LC_Cmd_SignUpMonthFiled>(CMD_LC_SignUpMonthFiled, static _ => Refuse(UOM_Month_SignUpMonth_Failed_7));
        On<LC_Cmd_JoinMonthFiled>(CMD_LC_JoinMonthFiled, _ =>
        {
            if (IsWaitingForSeat)
                GoBack();
            Refuse(UOM_Month_JoinMonth_Failed_5);
        });
        On<LC_Cmd_JoinMonthSucess>(CMD_LC_JoinMonthSucess, HandleJoin);
        On<LC_Cmd_ChangeUserAddMonthGlobelNum>(CMD_LC_ChangeUserAddMonthGlobelNum, HandleTopUp);
        On<LC_Cmd_UserChangeIndex>(CMD_LC_UserChangeIndex, HandleIndex);
        On<LC_Cmd_UserMonthEnd>(CMD_LC_UserMonthEnd, HandleEnd);
        On<LC_Cmd_LoadRoleSignUpInfo>(CMD_LC_LoadRoleSignUpInfo, cmd =>
        {
            var isLastPage = m_SignUps.Take(cmd.States, cmd.Array);
            if (isLastPage)
                Raise(new tagMonthSignUpChangeEvent());
        });
        On<LC_Cmd_GetMonthRoleSum>(CMD_LC_GetMonthRoleSum, HandleSums);
        On<LC_Cmd_ResetMonthInfo>(CMD_LC_ResetMonthInfo, HandleReset);
        On<LC_Cmd_SetRoleMonthInfo>(CMD_LC_SetRoleMonthInfo, HandleGain);
        On<LC_Cmd_ResetRoleMonthInfo>(CMD_LC_ResetRoleMonthInfo, HandleRecord);
        Commands.On<LC_Cmd_MonthList>(CMD_LC_MonthList, cmd =>
        {
            // False lets other handlers have the list of a contest that the player isn't in.
            if (cmd.MonthID != Me.GetMonthID())
                return false;
            m_MonthInfo = cmd.MonthInfo;
            Raise(new tagMatchListChange());
            return true;
        });
    }

    private static tagMonthMap Contests => FishConfig.Instance.m_MatchInfo;

    /// <summary>Whether the player is waiting for a seat in a contest.</summary>
    private static bool IsWaitingForSeat => Destination.Instance.Place is byte room && IsHeldIn(room);

    /// <summary>Whether a contest is held in this room.</summary>
    public static bool IsHeldIn(byte room) => Contests.m_MonthMap.Values.Any(contest => contest.TableTypeID == room);

    /// <summary>
    /// IDs of the contests that the player has signed up for; null until all have arrived. Requests them if necessary.
    /// </summary>
    public IEnumerable<byte>? GetSignUpList() => m_SignUps.Get()?.Keys;

    public bool IsSignedUp(byte month) => m_SignUps.Entries.ContainsKey(month);

    /// <summary>The best players of the contest that the player is in; null until the hall has sent them.</summary>
    public IReadOnlyList<tagMonthRoleInfo>? GetMonthList() => m_MonthInfo;

    public ushort GetMonthSigUpPlayerSum(byte monthID) => m_PlayerSums.GetValueOrDefault(monthID);

    public void OnLeaveTable() => m_MonthInfo = null;

    public override void OnClear()
    {
        m_MonthRankMap.m_RankInfo.Clear();
        m_SignUps.Clear();
        m_PlayerSums.Clear();
        m_MonthInfo = null;
    }

    public override void ResetInfo()
    {
        OnClear();
        Raise(new tagMonthSignUpChangeEvent());
        foreach (var month in Contests.m_MonthMap.Keys)
            Raise(new tagMonthRankXmlChangeEvent(month));
    }

    private static void SendGetSignUpInfo() => Send(CMD_CL_LoadRoleSignUpInfo, new CL_Cmd_LoadRoleSignUpInfo());

    /// <summary>
    /// Tells the player why his request was refused, and refreshes the windows, since the button that he pressed may be
    /// out of date.
    /// </summary>
    private static void Refuse(UserOperateMessage why)
    {
        Tell(why);
        Raise(new tagMonthSignUpChangeEvent());
    }

    /// <summary>Finds this client's player or somebody at his table. Null for all other users.</summary>
    private static RoleBase? FindRole(uint userID) =>
        userID == Me.GetUserID() ? Me : Player.TableManager.GetTableRole(userID);

    /// <summary>
    /// Whether this client's player has left the contest before the command arrived, or while he was disconnected. Such
    /// a command must be ignored: it would give him a contest record again, and in the next room his shots and catches
    /// would change his contest gold and score instead of his own gold.
    /// </summary>
    private bool HasLeft(RoleBase role) =>
        role == Me && LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL && !IsWaitingForSeat;

    private void HandleJoin(LC_Cmd_JoinMonthSucess cmd)
    {
        if (FindRole(cmd.MonthInfo.dwUserID) is not { } role)
            return;
        if (HasLeft(role))
            return;
        var isMe = role == Me;
        if (isMe)
        {
            // The player has got into the contest's room, so he no longer waits for it. In the lobby he still does:
            // some halls send his seat only after this command.
            if (LogicManager.Instance.ActiveLogicType != LogicType.LOGIC_HALL)
                Destination.Instance.End();
            Player.RoleGameData.SetRoleJoinMonth();
        }
        role.SetMonthInfo(cmd.MonthInfo);
        Raise(new tagMonthAddEvent(role.GetUserID()));
        if (isMe)
            Tell(UOM_Month_JoinMonth_Sucess);
    }

    /// <summary>Replaces a player's contest record.</summary>
    private void HandleRecord(LC_Cmd_ResetRoleMonthInfo cmd)
    {
        var userID = cmd.MonthInfo.dwUserID;
        if (FindRole(userID) is not { } role)
            return;
        if (HasLeft(role))
            return;
        // A player who closed the game during the contest comes back without a contest record, so the windows have to
        // add him again.
        var isNew = role.GetMonthID() == 0;
        role.SetMonthInfo(cmd.MonthInfo);
        if (isNew)
            Raise(new tagMonthAddEvent(userID));
        Raise(new tagMonthChangeEvent(userID));
    }

    private static void HandleIndex(LC_Cmd_UserChangeIndex cmd)
    {
        if (FindRole(cmd.dwUserID) is not { } role)
            return;
        role.SetMonthUpperSocre(cmd.dwUpperSocre);
        role.SetMonthIndex(cmd.dwIndex);
        Raise(new tagMonthChangeEvent(cmd.dwUserID));
    }

    private static void HandleGain(LC_Cmd_SetRoleMonthInfo cmd)
    {
        if (FindRole(cmd.dwUserID) is not { } role)
            return;
        role.SetMonthGlobel(Add(role.GetMonthGlobel(), cmd.MonthGlobel));
        role.SetMonthScore(Add(role.GetMonthScore(), cmd.MonthSocre));
        Raise(new tagMonthChangeEvent(cmd.dwUserID));
    }

    /// <summary>Called when a player has bought more contest gold.</summary>
    private static void HandleTopUp(LC_Cmd_ChangeUserAddMonthGlobelNum cmd)
    {
        if (FindRole(cmd.dwUserID) is not { } role)
            return;
        if (NextConvert(role) is not { } step)
            return;
        role.SetMonthGlobel(Add(role.GetMonthGlobel(), step.AddMonthGlobel));
        role.SetMonthAddGlobelNum((byte)(role.GetMonthAddGlobelNum() + 1));
        Raise(new tagRoleChangeEvent());
        Raise(new tagMonthChangeEvent(role.GetUserID()));
        if (role != Me)
            return;
        Raise(new tagMatchContiueGoldEvent());
        Tell(UOM_Month_AddMonthGlobel_Sucess);
    }

    private static void HandleReset(LC_Cmd_ResetMonthInfo cmd)
    {
        if (cmd.dwUserID == Me.GetUserID())
            Tell(cmd.Result ? UOM_Month_ResetMonth_Sucess : UOM_Month_ResetMonth_Failed_6);
        if (!cmd.Result || cmd.MonthID != Me.GetMonthID())
            return;
        if (Find(cmd.MonthID) is not { } contest)
            return;
        if (FindRole(cmd.dwUserID) is not { } role)
            return;
        role.SetMonthGlobel(contest.InitMonthGlobel);
        role.SetMonthScore(0);
        role.SetMonthAddGlobelNum(0);
        Raise(new tagMonthChangeEvent(cmd.dwUserID));
    }

    private static uint Add(uint sum, long change) => (uint)Math.Clamp(sum + change, 0, uint.MaxValue);

    private void HandleSums(LC_Cmd_GetMonthRoleSum cmd)
    {
        if ((cmd.States & FishDataInfo.MsgBegin) != 0)
            m_PlayerSums.Clear();
        foreach (var contest in cmd.Array ?? [])
            m_PlayerSums[contest.MonthID] = contest.MonthUserSum;
        if ((cmd.States & FishDataInfo.MsgEnd) != 0)
            Raise(new tagMonthSignUpSumChangeEvent());
    }

    private void HandleEnd(LC_Cmd_UserMonthEnd cmd)
    {
        // The hall repeats a result if the connection broke soon after it.
        var last = m_Ends.GetValueOrDefault(cmd.MonthID);
        var now = Utility.GetTickCount();
        var end = new tagMonthEndEvent(cmd.MonthID, cmd.MonthIndex, cmd.MonthScores, cmd.VipScores);
        var isSame = last.Result == end && last.UserID == Me.GetUserID();
        if (isSame && now - last.Tick < RepeatWindow)
            return;
        m_Ends[cmd.MonthID] = (Me.GetUserID(), end, now);

        if (cmd.MonthID != 0 && cmd.MonthID == Me.GetMonthID())
            LeaveTable();
        var wasSignedUp = m_SignUps.Remove(cmd.MonthID);
        if (wasSignedUp)
            Raise(new tagMonthSignUpChangeEvent());
        if (HasReward(cmd.MonthID, cmd.MonthIndex))
            Player.RoleGameData.OnHandleRoleMonthReward(cmd.MonthIndex);
        Raise(end);
    }

    /// <summary>
    /// Leaves the contest's table. LeaveRoom closes the scene. That credits the coins that are still flying, and then
    /// calls OnUserLeaveTable itself.
    /// </summary>
    private static void LeaveTable()
    {
        if (!GlobalHallUIMgr.Instance.LeaveRoom())
            Player.OnUserLeaveTable();
    }
}
