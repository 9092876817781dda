using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>
/// The two lotteries of the fish rooms: the player's own, whose score rises when he catches certain fish, and the
/// room's red packet, which his shots fill.
/// </summary>
public sealed class RoleLottery : RoleManager
{
    private const float TipSeconds = 2;

    public RoleLottery()
    {
        On<LC_Cmd_GetLotteryReward>(CMD_LC_GetLotteryReward, HandleGetLotteryReward);
        On<LC_Cmd_LotteryUIStates>(CMD_LC_LotteryUIStates, static cmd =>
            Raise(new tagTableLotteryUIChangeEvent(cmd.dwUserID, cmd.IsOpen))
        );
        On<LC_Pkt_LoadRoomLottery>(LC_Cmd_LoadRoomLottery, cmd =>
        {
            ServerLoadRoomLotteryInfo = cmd;
            News.Instance.Tell(new RoomLotteryChange(false));
        });
        On<LC_Pkt_TakeRoomLotteryReward>(LC_Cmd_TakeRoomLotteryReward, HandleTakeRoomLotteryReward);
    }

    /// <summary>
    /// The room's lottery score as the server last sent it, raised by the player's shots since then; null until the
    /// server has sent it.
    /// </summary>
    public LC_Pkt_LoadRoomLottery? ServerLoadRoomLotteryInfo { get; private set; }

    /// <summary>
    /// True from the request for the room's red packet until the packet has flown to the cannon. During this time the
    /// player's total of red packets isn't updated on the screen, so that it doesn't reveal what he has won.
    /// </summary>
    public bool IsInLotteryDrawAnim
    {
        get;
        set
        {
            var isOver = field && !value;
            field = value;
            if (isOver)
                News.Instance.Tell(new RoomLotteryDrawn());
        }
    }

    private static tagLottery Table => FishConfig.Instance.m_LotteryConfig;

    /// <summary>
    /// The room that the red packet belongs to; null if it isn't known, or not in the configuration tables.
    /// </summary>
    private TableInfo? Room =>
        ServerLoadRoomLotteryInfo is { } known
            ? FishConfig.Instance.m_TableInfo.m_TableConfig.GetValueOrDefault(known.byGameRoom)
            : null;

    public override void OnClear()
    {
        ServerLoadRoomLotteryInfo = null;
        IsInLotteryDrawAnim = false;
    }

    /// <summary>Counts a fish that the player has caught towards his lottery score.</summary>
    public void OnRoleCatchByLottery(byte fishType, CatchedData cd)
    {
        var score = Me.GetLotteryScore();
        var fishCount = Me.GetLotteryFishSum();
        if (!Table.Count(fishType, cd.Multiple, ref score, ref fishCount))
            return;
        Me.SetLotteryScore(score);
        Me.SetLotteryFishSum(fishCount);
        Raise(new tagLotteryScoreChangeEvent());
    }

    /// <summary>The lottery level that the player's score has reached.</summary>
    public GetLotteryLevelInfo GetLottryLevel() => new(Table, Me.GetLotteryScore());

    /// <summary>Whether the player's score is high enough for a draw at this level. If not, he is told so.</summary>
    public bool IsCanStarLottery(byte level)
    {
        if (!Table.LotteryMap.TryGetValue(level, out var once))
            return Fail(UOM_Lottery_Failed_1);
        if (Me.GetLotteryScore() < once.NeedUseScore)
            return Fail(UOM_Lottery_Failed_2);
        return true;
    }

    public bool GetLotteryReward(byte level)
    {
        if (!IsCanStarLottery(level))
            return false;
        return Send(CMD_CL_GetLotteryReward, new CL_Cmd_GetLotteryReward { LotteryID = level });
    }

    /// <summary>Tells the other players at the table that this player has begun or ended a draw.</summary>
    public void RoleChangeLotteryUIStates(bool isOpen) =>
        Send(CMD_CL_LotteryUIStates, new CL_Cmd_LotteryUIStates { dwUserID = Me.GetUserID(), IsOpen = isOpen });

    public void LoadRoomLottery(byte room) =>
        Send(CL_Cmd_LoadRoomLottery, new CL_Pkt_LoadRoomLottery { dwUserID = Me.GetUserID(), byGameRoom = room });

    /// <summary>
    /// How full the room's red packet is, in percent. 100 only if it is completely full; 0 if its score isn't known.
    /// </summary>
    public uint GetLoadRoomLotteryInfoPercent()
    {
        if (ServerLoadRoomLotteryInfo is not { } lottery || Room is not { } room)
            return 0;
        var score = lottery.dwLotteryScore;
        var needed = room.OpenNeedScore;
        return score >= needed ? 100 : (uint)(score * 100UL / needed);
    }

    /// <summary>
    /// Called when the server has confirmed a shot of this player. Shots of rapid fire don't fill the red packet.
    /// </summary>
    public void MySelfSendBullet(byte byCrazyMultiple)
    {
        if (ServerLoadRoomLotteryInfo is not { } room)
            return;
        if (byCrazyMultiple == 1 && room.dwLotteryScore < uint.MaxValue)
            room.dwLotteryScore++;
        News.Instance.Tell(new RoomLotteryChange(false));
    }

    /// <summary>Requests the room's red packet. If it isn't full yet, the player is told so.</summary>
    public void TakeRoomLotteryReward()
    {
        if (ServerLoadRoomLotteryInfo is not { } room || IsInLotteryDrawAnim)
            return;
        if (GetLoadRoomLotteryInfoPercent() < 100)
        {
            GlobalHallUIMgr.Instance.Tip("HongBaoChouJiangWeiMan", TipSeconds);
            return;
        }
        IsInLotteryDrawAnim = true;
        Send(
            CL_Cmd_TakeRoomLotteryReward,
            new CL_Pkt_TakeRoomLotteryReward { dwUserID = Me.GetUserID(), byGameRoom = room.byGameRoom }
        );
    }

    private void HandleGetLotteryReward(LC_Cmd_GetLotteryReward cmd)
    {
        if (cmd.Result)
        {
            if (!Table.LotteryMap.ContainsKey(cmd.LotteryID))
            {
                StrayIds.Instance.Tell("lottery", cmd.LotteryID);
                return;
            }
            Me.SetLotteryScore(0);
            Me.SetLotteryFishSum(0);
            Raise(new tagLotteryScoreChangeEvent());
        }
        Tell(cmd.Result ? UOM_Lottery_Sucess : UOM_Lottery_Failed_3);
        Raise(new tagLotteryResultEvent(cmd.LotteryID, cmd.Result, cmd.RewardID));
    }

    private void HandleTakeRoomLotteryReward(LC_Pkt_TakeRoomLotteryReward cmd)
    {
        if (cmd.byResult == 0)
        {
            ServerLoadRoomLotteryInfo?.dwLotteryScore = 0;
            // The reply lists several amounts, of which the player has won the one with the index byRewardSel.
            var hasWin = cmd.byRewardSel < cmd.RewardArray.Length;
            if (hasWin)
                News.Instance.Tell(new RoomLotteryTaken(cmd));
            else
                IsInLotteryDrawAnim = false;
            News.Instance.Tell(new RoomLotteryChange(true));
            return;
        }
        IsInLotteryDrawAnim = false;
        var reason = cmd.byResult switch
        {
            1 => "LotteryResult_Unknown",
            2 => "LotteryResult_LotteryScoreNotEnough",
            3 => "LotteryResult_GameRoomNotExists",
            4 => "LotteryResult_RewardNotExists",
            _ => null,
        };
        if (reason is not null)
            GlobalHallUIMgr.Instance.Tip(reason, TipSeconds);
    }
}
