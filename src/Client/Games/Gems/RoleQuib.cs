using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Games.Gems;

/// <summary>The player at the gem game. The hall decides all; its answers reach the windows as they are.</summary>
public sealed class RoleQuib : RoleManager
{
    /// <summary>Who wants his gold out of the room, until the hall has said that nothing is left there. 0: nobody.</summary>
    private uint m_Taker;

    public RoleQuib()
    {
        On<LC_Cmd_QuibRoleJoinTable>(CMD_LC_QuibRoleJoinTable, OnHandleRoleJoinTable);
        On<CL_QuibGameInfo>(CMD_LC_MG_QuibRoleGameInfo, OnHandleRoleGameInfo);
        On<LC_Cmd_GetStageAndBrickLeft>(CMD_LC_QuibGetStageAndBrickLeft, cmd =>
        {
            m_Taker = 0;
            News.Instance.Tell(cmd);
        });
        On<LC_Cmd_SetRoomCurrentGobel>(CMD_LC_QuibSetRoomCurrentGobel, static cmd => News.Instance.Tell(cmd));
    }

    public static RoleQuib Instance => RunningClient.Current.Get<RoleQuib>();

    public static tagQuibConfig Config => FishConfig.Instance.m_QuibConfig;

    public DailyRanks<Quib_Rank_Info> Ranks { get; } = new("RankQuib", "QuibRanks/QuibRank/Rank", Quib_Rank_Info.Read);

    /// <summary>What the last bet took from the gold that the room holds: the player's own did not cover it.</summary>
    public uint needDelte { get; private set; }

    public override void OnClear() => Ranks.Clear();

    /// <summary>Only the hall knows whether the player has a game here, which he may go on with however little he has left.</summary>
    public bool OnJoinRoom() => Send(CMD_CL_QuibRoleJoinTable, new CL_QuibRoleJoinTable());

    /// <param name="num">Lines.</param>
    /// <param name="perGlobel">Gold a line.</param>
    public void OnStartGame(byte num, uint perGlobel)
    {
        var (total, gold) = (perGlobel * num, Me.GetGlobel());
        needDelte = gold < total ? total - gold : 0;
        Send(CMD_CL_QuibRoleBetGlobel, new CL_QuibRoleBetGlobel { Num = num, PerGlobel = perGlobel });
    }

    public void OnHandleStartDragonBall() => Send(CMD_LC_QuibRoleDragOnBall, new CL_QuibRoleDragonBall { dwUserID = Me.GetUserID() });

    /// <param name="bsave">1 to go on from here next time.</param>
    public void OnLeaveCarTable(byte bsave)
    {
        SDKFirebase.Instance.EventLevelEnd("Quib");
        m_Taker = bsave == 0 ? Me.GetUserID() : 0;
        Send(CMD_CL_QuibRoleLeaveTable, new CL_Cmd_QuibRoleLeaveTable { bSave = bsave });
    }

    /// <summary>The link is back. Whoever took his gold while it was lost has not been heard.</summary>
    public void TakeAgain()
    {
        if (m_Taker != 0 && m_Taker == Me.GetUserID())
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
        // He is here already and has played down to his last coin: he isn't sent away.
        if (GlobalHallUIMgr.Instance.GameLogicMgr.Open.Any())
            return;
        GlobalHallUIMgr.Instance.CloserShopLoading();
        if (Me.GetGlobel() < Config.JoinRoomNum)
            Raise(new tagBrollaOperationEvent(UserOperateMessage.UOM_Brolla_JoinRoom_Failed_1, [$"{Config.JoinRoomNum}"]));
        else
            Tell(UserOperateMessage.UOM_Car_JoinRoom_Failed_2);
    }

    private static void OnHandleRoleGameInfo(CL_QuibGameInfo cmd)
    {
        // A stage that there is not is as good as no board.
        cmd.Result &= cmd.cStage is >= 0 and < QuibStacks.Stages;
        if (!cmd.Result)
            GlobalHallUIMgr.Instance.Tip("UOM_Quib_Bet_Failed", 1);
        News.Instance.Tell(cmd);
    }
}
