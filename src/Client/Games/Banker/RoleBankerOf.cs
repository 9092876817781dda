using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Games.Banker;

/// <summary>
/// Handles the hall's messages to a table with a banker. It checks the area and seat indexes in them, so that derived
/// classes and windows needn't.
/// </summary>
/// <typeparam name="T">The table's record of a player.</typeparam>
public abstract partial class RoleBankerOf<T> : RoleBanker
    where T : BankerRoleInfo, new()
{
    private readonly T[] m_Queue = new T[Places];
    private readonly T[] m_Seats = new T[Places];

    /// <summary>Who placed OwnBets, and the result log at that time.</summary>
    private (uint User, BankerGameLog Log) m_Bettor;
    private T m_Banker = new();

    protected RoleBankerOf(BankerNumbers numbers, int areas)
        : base(numbers, areas)
    {
        FreePlaces(m_Queue);
        FreePlaces(m_Seats);
        Hear<BankerBetReply>(CMD_LC_RoleBetGlobel, OnHandleAddGlobel);
        Hear<BankerQueueReply<T>>(CMD_LC_GetBankerList, OnQueue);
        Hear<NetCmdBase>(CMD_LC_BankerListChange, _ => OnGetWriteBankerList());
        Hear<BankerUserChange<T>>(CMD_LC_BankerUserChange, OnNewBanker);
        Hear<BankerQueueJoinReply>(CMD_LC_RoleJoinBankerList, OnQueueJoined);
        Hear<BankerReply>(CMD_LC_RoleGetBankerFirstSeat, OnFirstPlace);
        Hear<BankerReply>(CMD_LC_RoleLeaveBankerList, OnQueueLeft);
        Hear<BankerReply>(CMD_LC_RoleCanelBankerSeat, cmd =>
            ReportAnswer(cmd.Result, UOM_Brolla_CanelBanker_Sucess, UOM_Brolla_CanelBanker_Failed_2)
        );
        Hear<BankerGlobelChange>(CMD_LC_BankerUserGlobelChange, OnBankerGold);
        Hear<NetCmdBase>(CMD_LC_WriteBankerUserGlobelMsg, _ => Raise(new tagWriteBankerGlobelMsg(this)));
        Hear<BankerVipSeatReply<T>>(CMD_LC_RoleJoinVipSeat, OnVipSeatJoined);
        Hear<BankerVipSeatLeft>(CMD_LC_RoleLeaveVipSeat, OnVipSeatLeft);
        Hear<BankerVipSeatTaken<T>>(CMD_LC_RoleBeLeaveVipSeat, cmd =>
            Raise(new tagBankerBeLeaveVip(this, cmd.DestRoleInfo))
        );
        Hear<BankerNormalSeats<T>>(CMD_LC_GetNormalSeatInfo, cmd =>
            Raise(new tagBankerNormalSeatInfo(this, cmd.Page, cmd.TotalRoleSum, cmd.Array))
        );
        Hear<BankerVipSeatBet>(CMD_LC_VipSeatGlobelChange, OnVipBet);
        Hear<NetCmdBase>(CMD_LC_TableStopUpdate, _ => Raise(new tagBankerStopUpdate(this)));
        Hear<BankerVipGlobelChange>(CMD_LC_VipGlobelChange, OnVipGold);
    }

    public override BankerRoleInfo TableBankerUserInfo => m_Banker;

    public override IReadOnlyList<BankerRoleInfo> TableWriteBankerList => m_Queue;

    public override IReadOnlyList<BankerRoleInfo> TableVipSeatInfo => m_Seats;

    /// <summary>Whether the player gets a tip when he has taken a VIP seat.</summary>
    protected virtual bool TellsOfSeat => true;

    /// <summary>
    /// ID of the tip after an accepted bet. This and the next two, for refused bets, can't be derived from the card
    /// table's IDs as the others are.
    /// </summary>
    protected abstract UserOperateMessage BetTakenTip { get; }

    protected abstract UserOperateMessage BankerTooPoorTip { get; }

    protected abstract UserOperateMessage BetTooHighTip { get; }

    /// <summary>Copies as many values as fit and zeroes the rest: the hall may send too many or too few.</summary>
    protected static void CopyWhatFits<TValue>(ReadOnlySpan<TValue> from, TValue[] to)
        where TValue : struct
    {
        Array.Clear(to);
        from[..Math.Min(from.Length, to.Length)].CopyTo(to);
    }

    /// <summary>
    /// Registers the handler of a command. <paramref name="card"/> is the command's ID at the card table.
    /// </summary>
    protected void Hear<TCmd>(NetCmdType card, Action<TCmd> handle)
        where TCmd : NetCmdBase => On(Numbers.Of(card), handle);

    /// <summary>
    /// Handles the hall's reply to the request to join. True if the player is let in: the state is then empty, except
    /// for OwnBets, and the caller sets what only its own game has before it calls <see cref="FinishJoining"/>.
    /// </summary>
    protected bool TryEnter(BankerJoinReply reply)
    {
        if (reply.Result)
        {
            ClearTable();
            return true;
        }
        GlobalHallUIMgr.Instance.CloserShopLoading();
        // Only a player with bets may ask to join with too little gold, since he returns to them. If their round is
        // over, the hall refuses him, and the tip names the sum that he needs.
        var hadBets = OwnSum > 0;
        var isTooPoorForNewRound = hadBets && Me.GetGlobel() < Config.JoinGlobelSum;
        Array.Clear(OwnBets);
        News.Instance.Tell(new BankerRefusal(this));
        if (isTooPoorForNewRound)
            return Refuse(UOM_Brolla_JoinRoom_Failed_1, Config.JoinGlobelSum);
        return Refuse(UOM_Brolla_JoinRoom_Failed_2);
    }

    protected void FinishJoining(
        BankerJoinReply reply,
        ulong[] totals,
        T banker,
        byte games,
        T[] queue,
        T[] seats,
        BankerGameLog log
    )
    {
        TableStates = (TableStates)reply.TableStates;
        CopyWhatFits(totals, GlobelNum);
        m_Banker = banker;
        GameSum = games;
        TableGameLog = log;

        // IsSameRound reads the state that has just been set.
        if (!IsSameRound())
            Array.Clear(OwnBets);
        // TableGlobelSum only contains the player's bets until the result is known.
        if (TableStates == TableStates.Begin)
            OwnBets.CopyTo(TableGlobelSum, 0);

        CopyPlayers(queue, m_Queue);
        CopyPlayers(seats, m_Seats);
        ShowTip(Numbers.Of(UOM_Brolla_JoinRoom_Sucess));
        Raise(new tagBankerJoin(this, reply.TableStatesUpdateSec));
        // The reply contains the queue, but not the player's own position in it. If he has kept one while his
        // connection was broken, the client asks for it.
        if (queue.Any(static waiting => waiting.dwUserID == Me.GetUserID()))
            OnGetWriteBankerList();
    }

    protected void BeginRound()
    {
        TableStates = TableStates.Begin;
        Array.Clear(GlobelNum);
        Array.Clear(TableGlobelSum);
        Array.Clear(OwnBets);
        GameSum++;
        Raise(new tagBankerStatesChange(this));
    }

    protected void UpdateTotals(ulong[] totals)
    {
        TableStates = TableStates.Begin;
        CopyWhatFits(totals, GlobelNum);
        Raise(new tagBankerUpdate(this));
    }

    /// <summary>Ends the round. The caller stores the round's result first.</summary>
    protected void EndRound(
        ulong[] totals,
        BankerGlobelInfo banker,
        IReadOnlyList<BankerGlobelInfo> queue,
        IReadOnlyList<BankerGlobelInfo> seats,
        BankerGameLog log
    )
    {
        TableStates = TableStates.End;
        CopyWhatFits(totals, GlobelNum);
        Array.Clear(TableGlobelSum);
        UpdateGold(m_Banker, banker);
        for (var place = 0; place < Places; place++)
        {
            UpdateGold(m_Queue[place], queue[place]);
            UpdateGold(m_Seats[place], seats[place]);
        }
        TableGameLog = log;
        Raise(new tagBankerStatesChange(this));
    }

    /// <summary>Adds a bet that the hall has accepted from the player.</summary>
    protected void AddOwnBet(int area, uint bet)
    {
        GlobelNum[area] += bet;
        TableGlobelSum[area] += bet;
        OwnBets[area] += bet;
        m_Bettor = (Me.GetUserID(), TableGameLog);
    }

    protected void TellIfBetTaken(bool isTaken)
    {
        if (isTaken)
            ShowTip(BetTakenTip);
        else if (IsSystemBanker)
            ShowTip(BetTooHighTip, Config.MaxAddGlobel);
        else
            ShowTip(BankerTooPoorTip);
    }

    protected override void ClearTable()
    {
        base.ClearTable();
        m_Banker = new();
        FreePlaces(m_Queue);
        FreePlaces(m_Seats);
    }

    /// <summary>Fills all places with players whose ID is 0, which stands for nobody.</summary>
    private static void FreePlaces(T[] places) => CopyPlayers([], places);

    /// <summary>Copies players to the first places, and frees the others.</summary>
    private static void CopyPlayers(T[] from, T[] to)
    {
        for (var i = 0; i < to.Length; i++)
            to[i] = i < from.Length ? from[i] : new();
    }

    private static void UpdateGold(T who, BankerGlobelInfo gold)
    {
        if (who.dwUserID == gold.dwUserID)
            who.GlobelSum = gold.dwGlobelSum;
    }

    /// <summary>
    /// Whether the round in which the player placed OwnBets is still on. The hall doesn't send a returning player his
    /// bets, so this compares its result log with that of the time when he placed them: at most the result of this
    /// round may have been added.
    /// </summary>
    private bool IsSameRound()
    {
        if (m_Bettor.User != Me.GetUserID())
            return false;

        var expectedLog = m_Bettor.Log;
        // If the round has ended, its own result has been added to the log since the player bet.
        if (TableStates == TableStates.End && TableGameLog.Count > 0)
        {
            var newestResult = TableGameLog[TableGameLog.Count - 1];
            expectedLog = expectedLog.Add(newestResult);
        }
        if (expectedLog != TableGameLog)
            return false;

        // In the same round, the sum of all bets on an area contains the player's own.
        for (var area = 0; area < Areas; area++)
            if (OwnBets[area] > GlobelNum[area])
                return false;
        return true;
    }
}
