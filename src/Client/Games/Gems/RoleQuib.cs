using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Games.Gems;

/// <summary>
/// Sends the player's requests in the gem game to the hall, which decides everything, and passes the hall's replies on
/// to the windows.
/// </summary>
public sealed class RoleQuib : RoleManager
{
    /// <summary>
    /// ID of a player who has left and wants his gold paid out, until the hall confirms it; otherwise 0.
    /// </summary>
    private uint m_PayOutUser;

    public RoleQuib()
    {
        On<LC_Cmd_QuibRoleJoinTable>(CMD_LC_QuibRoleJoinTable, OnHandleRoleJoinTable);
        On<CL_QuibGameInfo>(CMD_LC_MG_QuibRoleGameInfo, OnHandleRoleGameInfo);
        On<LC_Cmd_GetStageAndBrickLeft>(CMD_LC_QuibGetStageAndBrickLeft, cmd =>
        {
            m_PayOutUser = 0;
            News.Instance.Tell(cmd);
        });
        On<LC_Cmd_SetRoomCurrentGobel>(CMD_LC_QuibSetRoomCurrentGobel, static cmd => News.Instance.Tell(cmd));
    }

    public static RoleQuib Instance => RunningClient.Current.Get<RoleQuib>();

    public static tagQuibConfig Config => FishConfig.Instance.m_QuibConfig;

    public DailyRanks<Quib_Rank_Info> Ranks { get; } = new("RankQuib", "QuibRanks/QuibRank/Rank", Quib_Rank_Info.Read);

    /// <summary>
    /// The part of the last bet that the player's own gold didn't cover. The hall takes it from the gold that it holds
    /// for him in this game.
    /// </summary>
    public uint needDelte { get; private set; }

    public override void OnClear() => Ranks.Clear();

    /// <summary>
    /// Asks the hall to let the player in, however little gold he has: he may always continue a saved game, and only
    /// the hall knows whether there is one.
    /// </summary>
    public bool OnJoinRoom() => Send(CMD_CL_QuibRoleJoinTable, new CL_QuibRoleJoinTable());

    /// <param name="num">Number of lines.</param>
    /// <param name="perGlobel">Gold per line.</param>
    public void OnStartGame(byte num, uint perGlobel)
    {
        var total = perGlobel * num;
        var gold = Me.GetGlobel();
        needDelte = gold < total ? total - gold : 0;
        Send(CMD_CL_QuibRoleBetGlobel, new CL_QuibRoleBetGlobel { Num = num, PerGlobel = perGlobel });
    }

    public void OnHandleStartDragonBall() =>
        Send(CMD_LC_QuibRoleDragOnBall, new CL_QuibRoleDragonBall { dwUserID = Me.GetUserID() });

    /// <param name="bsave">1 to save the game for the next visit, 0 to have its gold paid out.</param>
    public void OnLeaveCarTable(byte bsave)
    {
        SDKFirebase.Instance.EventLevelEnd("Quib");
        m_PayOutUser = bsave == 0 ? Me.GetUserID() : 0;
        Send(CMD_CL_QuibRoleLeaveTable, new CL_Cmd_QuibRoleLeaveTable { bSave = bsave });
    }

    /// <summary>
    /// After a reconnect, repeats a player's request to have his gold paid out if the hall hasn't confirmed it: the
    /// request may have been lost.
    /// </summary>
    public void RepeatPayOut()
    {
        if (m_PayOutUser != 0 && m_PayOutUser == Me.GetUserID())
            Send(CMD_CL_QuibRoleLeaveTable, new CL_Cmd_QuibRoleLeaveTable());
    }

    private static void OnHandleRoleJoinTable(LC_Cmd_QuibRoleJoinTable cmd)
    {
        SDKFirebase.Instance.EventLevelStart("Quib");
        if (cmd.Result)
        {
            News.Instance.Tell(new QuibJoined());
            return;
        }
        // A player who is already in the game has only joined again, with less gold than a new player needs. He may
        // stay.
        var isInGame = GlobalHallUIMgr.Instance.GameLogicMgr.Open.Any();
        if (isInGame)
            return;
        GlobalHallUIMgr.Instance.CloserShopLoading();
        if (Me.GetGlobel() >= Config.JoinRoomNum)
        {
            Tell(UserOperateMessage.UOM_Car_JoinRoom_Failed_2);
            return;
        }
        string[] neededGold = [$"{Config.JoinRoomNum}"];
        Raise(new tagBrollaOperationEvent(UserOperateMessage.UOM_Brolla_JoinRoom_Failed_1, neededGold));
    }

    private static void OnHandleRoleGameInfo(CL_QuibGameInfo cmd)
    {
        // A reply with an invalid stage is treated as a refusal.
        cmd.Result &= cmd.cStage is >= 0 and < QuibStacks.Stages;
        if (!cmd.Result)
            GlobalHallUIMgr.Instance.Tip("UOM_Quib_Bet_Failed", 1);
        News.Instance.Tell(cmd);
    }
}
