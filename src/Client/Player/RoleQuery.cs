using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>Searches for other players. Each search replaces the results of the one before.</summary>
public sealed class RoleQuery : RoleManager
{
    private readonly List<QueryRole> m_QueryResultList = [];

    public RoleQuery()
    {
        On<LC_Cmd_QueryUserInfo>(CMD_LC_QueryUserInfo, HandleResults);
        On<LC_Cmd_QueryUserOnce>(CMD_LC_QueryUserOnce, HandleResult);
    }

    public IReadOnlyList<QueryRole> GetQueryList() => m_QueryResultList;

    /// <summary>
    /// Searches by name; an empty name matches every player. The hall leaves out the player himself, his friends and
    /// those he has blocked.
    /// </summary>
    public bool QueryUserListByNickName(string name, byte page, bool isOnline)
    {
        if (!AccountRules.IsText(minLength: 0, maxLength: 16, name))
            return Fail(UOM_Query_QueryName_Failed_1);
        var query = new CL_Cmd_QueryUserByNickName
        {
            NickName = name,
            Page = page,
            IsOnline = isOnline,
        };
        return Ask(CMD_CL_QueryUserByNickName, query);
    }

    public bool QueryUserByUserID(uint userID) =>
        userID != Me.GetUserID()
            ? Ask(CMD_CL_QueryUserByUserID, new CL_Cmd_QueryUserByUserID { dwDestUserID = userID })
            : Fail(UOM_Query_QueryID_Failed_1);

    public bool QueryUserByGameID(uint gameID) =>
        gameID != Me.GetGameID()
            ? Ask(CMD_CL_QueryUserByGameID, new CL_Cmd_QueryUserByGameID { GameID = gameID })
            : Fail(UOM_Query_QueryID_Failed_1);

    public override void OnClear() => m_QueryResultList.Clear();

    private bool Ask<T>(NetCmdType id, T question)
        where T : NetCmdBase
    {
        OnClear();
        return Send(id, question);
    }

    /// <summary>Stores a page of the players that were found by name.</summary>
    private void HandleResults(LC_Cmd_QueryUserInfo cmd)
    {
        if ((cmd.States & FishDataInfo.MsgBegin) != 0)
            OnClear();
        var page = (cmd.Array ?? []).Take(cmd.Sum);
        foreach (var found in page)
            m_QueryResultList.Add(new(found));
        if ((cmd.States & FishDataInfo.MsgEnd) == 0)
            return;
        Raise(new tagQueryChangeEvent());
        Tell(UOM_Query_QueryName_Sucess);
    }

    /// <summary>Stores the player that was found by ID. A user ID of 0 stands for none.</summary>
    private void HandleResult(LC_Cmd_QueryUserOnce cmd)
    {
        if (cmd.RoleInfo.dwUserID == 0)
        {
            GlobalHallUIMgr.Instance.Tip("AccountIsNotHave", 2);
            return;
        }
        OnClear();
        m_QueryResultList.Add(new(cmd.RoleInfo));
        Raise(new tagQueryRoleEvent(m_QueryResultList[0]));
        Tell(UOM_Query_QueryID_Sucess);
    }
}
