using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>Friend requests: stores and answers those that the player has received, and sends new ones.</summary>
public sealed class RoleRelationRequest : RoleManager
{
    /// <summary>The most characters that the message of a friend request may have.</summary>
    public const int LongestMessage = 32;

    private const int KnownRefusals = 7;

    private readonly ServerList<uint, tagRelationRequest> m_RequestMap = new(
        static request => request.ID,
        static () => Send(CMD_CL_LoadRelationRequest, new CL_Cmd_LoadRelationRequest())
    );

    public RoleRelationRequest()
    {
        On<LC_Cmd_LoadRelationRequest>(CMD_LC_LoadRelationRequest, HandleList);
        On<LC_Cmd_SendRelationRequest>(CMD_LC_SendRelationRequest, HandleSent);
        On<LC_Cmd_BeAddRelationRequest>(CMD_LC_BeAddRelationRequest, HandleReceived);
        On<LC_Cmd_HandleRelationRequest>(CMD_LC_HandleRelationRequest, static cmd =>
            Raise(new tagRelationRequestHandleResultEvent(cmd.Info, cmd.Result))
        );
        On<LC_Cmd_DelRelationRequest>(CMD_LC_DelRelationRequest, HandleDelete);
    }

    /// <summary>
    /// Returns the requests that the player has received. Null until the hall has sent all of them; the first call asks
    /// for them.
    /// </summary>
    public IReadOnlyDictionary<uint, tagRelationRequest>? GetAllInfo() => m_RequestMap.Get();

    public bool SendRelationRequest(uint userID, byte relationType, string message)
    {
        if (relationType != RoleRelation.Friend)
            return Fail(UOM_RelationRequest_SendRequest_Failed_1);
        if (Player.RelationManager.IsExitesRelation(userID))
            return Fail(UOM_RelationRequest_SendRequest_Failed_3);
        var info = new tagRelationRequest
        {
            SrcUserID = Me.GetUserID(),
            DestUserID = userID,
            MessageInfo = message,
            RelationType = relationType,
        };
        return Send(CMD_CL_SendRelationRequest, new CL_Cmd_SendRelationRequest { Info = info });
    }

    /// <summary>Accepts or refuses a friend request. It stays in the list until the hall removes it.</summary>
    public bool HandleRelationRequest(uint id, bool isWelcome) =>
        m_RequestMap.Entries.ContainsKey(id)
            ? Send(CMD_CL_HandleRelationRequest, new CL_Cmd_HandleRelationRequest { ID = id, Result = isWelcome })
            : Fail(UOM_RelationRequest_HandleRequest_Failed_1);

    public override void OnClear() => m_RequestMap.Clear();

    /// <summary>Stores a page of the requests that the player has received.</summary>
    private void HandleList(LC_Cmd_LoadRelationRequest cmd)
    {
        var isLastPage = m_RequestMap.Take(cmd.States, cmd.Array);
        if (isLastPage)
            Raise(new tagRelationRequestChangeEvent());
    }

    /// <summary>Called when the hall has passed on the player's request, or refused to.</summary>
    private static void HandleSent(LC_Cmd_SendRelationRequest cmd)
    {
        if (cmd.Result)
            Tell(UOM_RelationRequest_SendRequest_Sucess);
        else if (cmd.ErrorID is > 0 and <= KnownRefusals)
            // The texts Failed_4 to Failed_10 belong to the errors 1 to 7.
            Tell(UOM_RelationRequest_SendRequest_Failed_3 + cmd.ErrorID);
        Raise(new tagRelationRequestSendResultEvent(cmd.Info, cmd.Result));
    }

    private void HandleReceived(LC_Cmd_BeAddRelationRequest cmd)
    {
        m_RequestMap.Remove(cmd.Info.ID);
        m_RequestMap.Add(cmd.Info);
        Raise(new tagRelationRequestChangeEvent());
        News.Instance.Tell(new FriendshipAsked(cmd.Info));
    }

    private void HandleDelete(LC_Cmd_DelRelationRequest cmd)
    {
        m_RequestMap.Remove(cmd.ID);
        Raise(new tagRelationRequestChangeEvent());
    }
}
