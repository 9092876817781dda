using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>
/// Sends the player's requests in the ocean slot to the hall, which decides everything, and passes the hall's replies
/// on to the windows.
/// </summary>
public sealed class RolePloom : RoleManager
{
    private const byte Success = 1;

    private readonly NewAnswers m_Answers = new();

    public RolePloom()
    {
        On<MC_Pkt_PloomRoleJoinTable>(CMD_LC_PloomRoleJoinTable, OnHandleJoinRoom);
        On<MC_Pkt_PloomSpin>(CMD_LC_PloomSpin, m_Answers.TellIfNew);
        On<MC_Pkt_PloomBiBei>(CMD_LC_PloomBiBei, m_Answers.TellIfNew);
        On<MC_Pkt_PloomSmallGame>(CMD_LC_PloomSmallGame, cmd =>
        {
            if (cmd.byCellSel < cmd.byCell.Length)
                m_Answers.TellIfNew(cmd);
        });
        On<MC_Pkt_PloomMultiple>(CMD_LC_PloomMultiple, OnHandleRewardMultiple);
    }

    public static RolePloom Instance => RunningClient.Current.Get<RolePloom>();

    public static tagPloomConfig Config => FishConfig.Instance.m_PloomConfig;

    /// <summary>The jackpot at the time when the player joined.</summary>
    public long RewardPool { get; private set; }

    /// <summary>
    /// The multiplier for what the lines win; 1 while no card is in use. The hall also sends it when a card is used up.
    /// </summary>
    public int MultipleNum { get; private set; } = 1;

    /// <summary>
    /// Multiple of the card that the player has chosen; 1 for no card. Each multiplier that the hall sends replaces it,
    /// unless the hall refuses the card.
    /// </summary>
    public int UseMul { get; set; } = 1;

    public DailyRanks<Ploom_Rank_Info> Ranks { get; } =
        new("RankPloom", "PloomRanks/PloomRank/Rank", Ploom_Rank_Info.Read);

    public static bool IsSuccess(MC_Pkt_PloomSpin spin) => spin.byResult == Success;

    public override void OnClear()
    {
        Ranks.Clear();
        MultipleNum = 1;
        UseMul = 1;
    }

    /// <summary>False if the player has too little gold; a message has told him so.</summary>
    public static bool MayJoin()
    {
        if (Me.GetGlobel() >= Config.JoinRoomNum)
            return true;
        TellNeededGold();
        return false;
    }

    public bool OnJoinRoom()
    {
        if (!MayJoin())
            return false;
        return Send(CMD_CL_PloomRoleJoinTable, new CM_Pkt_PloomRoleJoinTable { dwUserID = Me.GetUserID() });
    }

    public void OnLeavePloomTable() =>
        Send(CMD_CL_PloomRoleLeaveTable, new CM_Pkt_PloomRoleLeaveTable { dwUserID = Me.GetUserID() });

    /// <param name="bet">Gold per line. All lines are played.</param>
    public void OnSendStartPloomSpin(uint bet)
    {
        var spin = new CM_Pkt_PloomSpin
        {
            dwUserID = Me.GetUserID(),
            iBetGoldEachLine = (int)bet,
            byLineNum = (byte)OceanLine.Count,
        };
        Send(CMD_CL_PloomSpin, spin);
    }

    /// <summary>Bets on either the colour or the suit of the next card; the other one must be Invalid.</summary>
    public void Ploom_BiBei_Start(TurnCardColor color, TurnCardFlower flower, long stake)
    {
        var doubleUp = new CM_Pkt_PloomBiBei
        {
            dwUserID = Me.GetUserID(),
            byColor = (byte)color,
            byFlower = (byte)flower,
            iBetGold = (int)Math.Min(stake, int.MaxValue),
        };
        Send(CMD_CL_PloomBiBei, doubleUp);
    }

    public void SmallGameStart(int cell) =>
        Send(CMD_CL_PloomSmallGame, new CM_Pkt_PloomSmallGame { dwUserID = Me.GetUserID(), byCellSel = (byte)cell });

    /// <param name="multiple">Multiple of the card to use; 1 for no card.</param>
    public void RewardMultiple(int multiple)
    {
        LogMgr.Log("使用翻倍道具");
        Send(CMD_CL_PloomMultiple, new CM_Pkt_PloomMultiple { dwUserID = Me.GetUserID(), iMultiple = multiple });
    }

    /// <summary>Tells the player how much gold he needs to join.</summary>
    private static void TellNeededGold()
    {
        var neededGold = Config.JoinRoomNum.ToString(CultureInfo.InvariantCulture);
        Raise(new tagBrollaOperationEvent(UserOperateMessage.UOM_Brolla_JoinRoom_Failed_1, [neededGold]));
    }

    private void OnHandleRewardMultiple(MC_Pkt_PloomMultiple cmd)
    {
        LogMgr.Log("返回翻倍倍数");
        if (cmd.byResult != Success)
            return;
        MultipleNum = cmd.iMultiple;
        UseMul = cmd.iMultiple;
        News.Instance.Tell(new PloomMultipleChange());
    }

    private void OnHandleJoinRoom(MC_Pkt_PloomRoleJoinTable cmd)
    {
        SDKFirebase.Instance.EventLevelStart("Ploom");
        if (cmd.byResult != Success)
        {
            GlobalHallUIMgr.Instance.CloserShopLoading();
            TellNeededGold();
            return;
        }
        RewardPool = cmd.iPool;
        News.Instance.Tell(new PloomJoined());
    }
}
