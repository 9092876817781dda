using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>
/// Messages to the player that no chat has shown yet. Those that were shown are stored on the device.
/// </summary>
public sealed class RoleChar : RoleManager
{
    /// <summary>Maximum length of a message, in characters.</summary>
    public const int LongestMessage = 32;

    private readonly ServerData m_ListRequest = new(static () =>
        Send(CMD_CL_LoadAllCharInfo, new CL_Cmd_LoadAllCharInfo())
    );

    /// <summary>The last message of each player who has written something new, by his user ID.</summary>
    private readonly Dictionary<uint, tagRoleCharInfo> m_CharList = [];

    /// <summary>
    /// The new messages that the client has received, by the sender's user ID. <see cref="Take"/> removes them.
    /// </summary>
    private readonly Dictionary<uint, List<UnreadMessage>> m_CharArrayList = [];

    public RoleChar()
    {
        On<LC_Cmd_LoadAllCharInfo>(CMD_LC_LoadAllCharInfo, HandleSenders);
        On<LC_Cmd_LoadCharListByUserID>(CMD_LC_LoadCharListByUserID, HandleMessages);
        On<LC_Cmd_SendCharInfo>(CMD_LC_SendCharInfo, HandleNewMessage);
    }

    /// <summary>
    /// The last message of each player who has written something new, by user ID; null until the hall has sent them.
    /// Requests them if necessary.
    /// </summary>
    public IReadOnlyDictionary<uint, tagRoleCharInfo>? GetCharList() => m_ListRequest.Get() ? m_CharList : null;

    /// <summary>Requests all new messages from a player. The hall deletes them after that.</summary>
    public bool LoadAllCharInfoByUserID(uint userID)
    {
        if (!Player.RelationManager.IsExitesRelation(userID))
            return false;
        return Send(CMD_CL_LoadCharListByUserID, new CL_Cmd_LoadCharListByUserID { SrcUserID = userID });
    }

    /// <returns>Whether the message was sent.</returns>
    public bool SendMessaggChar(uint userID, string message)
    {
        if (!Player.RelationManager.IsExitesRelation(userID))
            return Fail(UOM_RoleChar_SendChar_Failed_1);
        if (!AccountRules.IsText(1, LongestMessage, message))
            return Fail(UOM_RoleChar_SendChar_Failed_2);
        if (!NetServices.Instance.IsConnected)
            return false;

        var info = new tagRoleCharInfo
        {
            SrcUserID = Me.GetUserID(),
            DestUserID = userID,
            MessageInfo = message,
        };
        return Send(CMD_CL_SendCharInfo, new CL_Cmd_SendCharInfo { MessageInfo = info });
    }

    /// <summary>
    /// Returns the new messages from a player, for the chat to show, and removes them from this list.
    /// </summary>
    public IReadOnlyList<UnreadMessage> Take(uint userID)
    {
        m_CharArrayList.Remove(userID, out var queue);
        var wasInList = m_CharList.Remove(userID);
        if (wasInList)
            Raise(new tagCharListChange());
        return queue ?? [];
    }

    public override void OnClear()
    {
        m_ListRequest.Clear();
        m_CharList.Clear();
        m_CharArrayList.Clear();
    }

    public override void ResetInfo()
    {
        OnClear();
        Raise(new tagCharListChange());
        Raise(new tagCharContextChange(0));
    }

    /// <summary>Stores a page with the last message of each player who has written something new.</summary>
    private void HandleSenders(LC_Cmd_LoadAllCharInfo cmd)
    {
        m_ListRequest.GoOn();
        var isFirstPage = (cmd.States & FishDataInfo.MsgBegin) != 0;
        if (isFirstPage)
            m_CharList.Clear();
        foreach (var message in cmd.Array ?? [])
            m_CharList[message.SrcUserID] = message;
        var isLastPage = (cmd.States & FishDataInfo.MsgEnd) != 0;
        if (!isLastPage)
            return;
        m_ListRequest.Complete();
        Raise(new tagCharListChange());
    }

    /// <summary>Stores a page of the new messages from one player.</summary>
    private void HandleMessages(LC_Cmd_LoadCharListByUserID cmd)
    {
        // Replaces the queue, since the reply contains all messages from this sender that weren't fetched, including
        // those that the hall had already delivered.
        var isFirstPage = (cmd.States & FishDataInfo.MsgBegin) != 0;
        if (isFirstPage)
            m_CharArrayList.Remove(cmd.SrcUserID);
        foreach (var message in cmd.Array ?? [])
            QueueOf(message.SrcUserID).Add(new(message, IsFetched: true));
        var isLastPage = (cmd.States & FishDataInfo.MsgEnd) != 0;
        if (!isLastPage)
            return;
        // The client now has all new messages from this player, so no chat needs to request them.
        m_CharList.Remove(cmd.SrcUserID);
        Raise(new tagCharContextChange(cmd.SrcUserID));
    }

    private void HandleNewMessage(LC_Cmd_SendCharInfo cmd)
    {
        var message = cmd.MessageInfo;
        m_CharList[message.SrcUserID] = message;
        QueueOf(message.SrcUserID).Add(new(message, IsFetched: false));
        Raise(new tagCharAddCharEvent(message));
    }

    /// <summary>Returns the new messages from a player, in a list that other messages can be added to.</summary>
    private List<UnreadMessage> QueueOf(uint userID)
    {
        if (!m_CharArrayList.TryGetValue(userID, out var queue))
        {
            queue = [];
            m_CharArrayList[userID] = queue;
        }
        return queue;
    }
}
