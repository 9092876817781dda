using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>
/// The small daily gifts between players: those that this player can take, and how many he has sent today.
/// </summary>
public sealed class RoleGiff : RoleManager
{
    /// <summary>Highest age of a gift that is counted, in days.</summary>
    private const byte HighestAge = 250;

    private readonly ServerList<uint, tagGiffClientInfo> m_GiffMap = new(
        static gift => gift.OnlyID,
        static () => Send(CMD_CL_GetRoleGiff, new CL_Cmd_GetRoleGiff())
    );
    private readonly ServerList<uint, tagNowDaySendGiffInfo> m_GissNowDaySendMap = new(
        static sent => sent.dwUserID,
        static () => Send(CMD_CL_GetRoleNowDaySendGiff, new CL_Cmd_GetRoleNowDaySendGiff())
    );

    public RoleGiff()
    {
        On<LC_Cmd_GetRoleGiff>(CMD_LC_GetRoleGiff, HandleGifts);
        On<LC_Cmd_GetRoleNowDaySendGiff>(CMD_LC_GetRoleNowDaySendGiff, HandleSentToday);
        On<LC_Cmd_GetRoleGiffReward>(CMD_LC_GetRoleGiffReward, HandleTaken);
        On<LC_Cmd_GetAllRoleGiffReward>(CMD_LC_GetAllRoleGiffReward, HandleAllTaken);
        On<LC_Cmd_DelRoleGiff>(CMD_LC_DelRoleGiff, HandleDeleted);
        On<LC_Cmd_AddRoleGiffResult>(CMD_LC_AddRoleGiffResult, HandleSent);
        On<LC_Cmd_AddBeRoleGiff>(CMD_LC_AddBeRoleGiff, HandleReceived);
    }

    private static tagGiffConfig Limits => FishConfig.Instance.m_GiffInfo;

    /// <summary>
    /// The gifts that the player can take, by gift ID; null until they have arrived. Requests them if necessary.
    /// </summary>
    public IReadOnlyDictionary<uint, tagGiffClientInfo>? GetAllGiffMap() => m_GiffMap.Get();

    /// <summary>
    /// How many gifts the player has sent to each friend today, by user ID; null until this has arrived. Requests it if
    /// necessary.
    /// </summary>
    public IReadOnlyDictionary<uint, tagNowDaySendGiffInfo>? GetNowDaySendGiffInfo() => m_GissNowDaySendMap.Get();

    /// <summary>Whether the player can send another gift to this user today, as far as the client knows.</summary>
    public bool MaySendTo(uint userID)
    {
        if (!m_GissNowDaySendMap.Entries.TryGetValue(userID, out var sent))
            return true;
        return sent.SendSum < Limits.SendOnceUserLimitByDay;
    }

    public bool SendGiffToTargetUser(uint userID)
    {
        if (Me.GetSendGiffSum() >= Limits.SendSumLimitByDay)
            return Fail(UOM_Giff_SendGiff_Failed_1);
        if (!MaySendTo(userID))
            return Fail(UOM_Giff_SendGiff_Failed_2);
        if (userID == Me.GetUserID())
            return Fail(UOM_Giff_SendGiff_Failed_3);
        return Send(CMD_CL_AddRoleGiff, new CL_Cmd_AddRoleGiff { dwDestUserID = userID });
    }

    public bool AcceptGiff(uint giffID)
    {
        if (Me.GetAcceptGiffSum() >= Limits.AcceptSubLimitByDay)
            return Fail(UOM_Giff_AcceptGiff_Failed_1);
        if (!m_GiffMap.Entries.ContainsKey(giffID))
            return Fail(UOM_Giff_AcceptGiff_Failed_2);
        return Send(CMD_CL_GetRoleGiffReward, new CL_Cmd_GetRoleGiffReward { GiffID = giffID });
    }

    public bool AcceptAllGiff()
    {
        if (Me.GetAcceptGiffSum() >= Limits.AcceptSubLimitByDay)
            return Fail(UOM_Giff_GetAllGiff_Failed_1);
        if (m_GiffMap.Entries.Count == 0)
            return Fail(UOM_Giff_GetAllGiff_Failed_2);
        return Send(CMD_CL_GetAllRoleGiffReward, new CL_Cmd_GetAllRoleGiffReward());
    }

    /// <summary>Makes all gifts one day older. Called when a new calendar day begins.</summary>
    public void OnNewDay()
    {
        if (m_GiffMap.Entries.Count == 0)
            return;
        foreach (var gift in m_GiffMap.Entries.Values.Where(static gift => gift.DiffTime < HighestAge))
            gift.DiffTime++;
        Raise(new tagGiffChangeEvent());
    }

    /// <summary>Resets the number of gifts sent today. Called at the daily update.</summary>
    public void OnDayChange()
    {
        ClearSentToday();
        Raise(new tagGiffSendInfoChangeEvent());
    }

    public override void OnClear()
    {
        m_GiffMap.Clear();
        m_GissNowDaySendMap.Clear();
    }

    /// <summary>Removes a page of gifts that the hall has listed. Returns true if it was the last page.</summary>
    private bool RemovePage(uint[]? gifts, byte states)
    {
        foreach (var gift in gifts ?? [])
            m_GiffMap.Remove(gift);
        return (states & FishDataInfo.MsgEnd) != 0;
    }

    /// <summary>
    /// Empties the list of gifts sent today. The list still counts as loaded, since nothing has been sent on the new
    /// day.
    /// </summary>
    private void ClearSentToday()
    {
        foreach (var userID in m_GissNowDaySendMap.Entries.Keys.ToArray())
            m_GissNowDaySendMap.Remove(userID);
    }

    private void HandleSent(LC_Cmd_AddRoleGiffResult cmd)
    {
        if (!cmd.Result)
        {
            Tell(UOM_Giff_SendGiff_Failed_4);
            return;
        }
        // Add changes nothing if the player has already sent this friend a gift today.
        m_GissNowDaySendMap.Add(new() { dwUserID = cmd.dwDestUserID });
        m_GissNowDaySendMap.Entries[cmd.dwDestUserID].SendSum++;
        Player.HandleEvent(EventTargetType.ET_SendGiff, 0, 1);
        Raise(new tagGiffSendInfoOnceChangeEvent(cmd.dwDestUserID));
        Tell(UOM_Giff_SendGiff_Sucess);
    }

    /// <summary>Stores a page of the gifts that the player can take.</summary>
    private void HandleGifts(LC_Cmd_GetRoleGiff cmd)
    {
        var isLastPage = m_GiffMap.Take(cmd.States, cmd.Array);
        if (isLastPage)
            Raise(new tagGiffChangeEvent());
    }

    /// <summary>Stores a page of the gifts that the player has sent today.</summary>
    private void HandleSentToday(LC_Cmd_GetRoleNowDaySendGiff cmd)
    {
        var isLastPage = m_GissNowDaySendMap.Take(cmd.States, cmd.Array);
        if (isLastPage)
            Raise(new tagGiffSendInfoChangeEvent());
    }

    private void HandleTaken(LC_Cmd_GetRoleGiffReward cmd)
    {
        m_GiffMap.Remove(cmd.GiffID);
        Raise(new tagGiffDelEvent(cmd.GiffID));
        Tell(UOM_Giff_AcceptGiff_Sucess);
    }

    private void HandleAllTaken(LC_Cmd_GetAllRoleGiffReward cmd)
    {
        var isLastPage = RemovePage(cmd.Array, cmd.States);
        if (!isLastPage)
            return;
        Raise(new tagGiffChangeEvent());
        Tell(UOM_Giff_GetAllGiff_Sucess);
    }

    /// <summary>Removes the gifts that the hall has deleted. The gifts sent today are forgotten, too.</summary>
    private void HandleDeleted(LC_Cmd_DelRoleGiff cmd)
    {
        var isLastPage = RemovePage(cmd.Array, cmd.States);
        if (!isLastPage)
            return;
        ClearSentToday();
        Raise(new tagGiffChangeEvent());
        Raise(new tagGiffSendInfoChangeEvent());
    }

    private void HandleReceived(LC_Cmd_AddBeRoleGiff cmd)
    {
        m_GiffMap.Add(cmd.GiffInfo);
        Raise(new tagGiffAddEvent(cmd.GiffInfo.OnlyID));
    }
}
