using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>The banker, and the queue to be the banker.</summary>
internal abstract partial class BankerTable<T>
{
    private readonly List<BankerGuest<T>> m_Queue = [];
    private BankerGuest<T>? m_Banker;

    /// <summary>The banker has asked to be replaced.</summary>
    private bool m_HasGivenUp;

    /// <summary>Rounds that the banker has completed.</summary>
    protected byte BankerRounds { get; private set; }

    protected T BankerInfo => m_Banker?.Info ?? new();

    protected T[] QueueInfo => Places(m_Queue, static guest => guest?.Info ?? new());

    /// <summary>
    /// The banker's gold once the round is paid. QueueGold and SeatGold are the same for the queue and the VIP seats.
    /// </summary>
    protected TGold BankerGold<TGold>()
        where TGold : BankerGlobelInfo, new() => GoldOf<TGold>(m_Banker);

    protected TGold[] QueueGold<TGold>()
        where TGold : BankerGlobelInfo, new() => Places(m_Queue, GoldOf<TGold>);

    /// <summary>The guest's position in the queue, from 0; the highest number if he isn't in it.</summary>
    private uint PositionOf(BankerGuest<T> guest) => (uint)m_Queue.IndexOf(guest);

    private void SendQueue(BankerGuest<T> guest) =>
        Tell<BankerQueueReply<T>>(guest, CMD_LC_GetBankerList, cmd =>
        {
            cmd.dwMySeatIndex = PositionOf(guest);
            cmd.TableWriteBankerList = QueueInfo;
        });

    private void OnJoinQueue(BankerGuest<T> guest)
    {
        var isIn = false;
        if (!Switches.RefusesAll)
            isIn = TryQueue(guest);
        Tell<BankerQueueJoinReply>(guest, CMD_LC_RoleJoinBankerList, cmd =>
        {
            cmd.Result = isIn;
            cmd.SeatIndex = PositionOf(guest);
        });
        TellQueue();
    }

    private bool TryQueue(BankerGuest<T> guest)
    {
        if (guest == m_Banker || m_Queue.Contains(guest))
            return false;
        if (m_Queue.Count == RoleBanker.Places || UsableGold(guest) < Rules.JoinBankerGlobelSum)
            return false;

        var position = Switches.ServesBankersFirst ? 0 : m_Queue.Count;
        m_Queue.Insert(position, guest);
        return true;
    }

    /// <summary>Moves a player who pays for it to the first position in the queue.</summary>
    private bool TryBuyFirstPosition(BankerGuest<T> guest)
    {
        var isBehindOthers = m_Queue.IndexOf(guest) > 0;
        if (!isBehindOthers)
            return false;

        // After paying, the player must still have enough gold to be the banker. Otherwise ChangeBanker would
        // remove him from the queue.
        var player = guest.Player!;
        var price = Rules.GetNextBankerNeedGlobel;
        var neededGold = (long)price + Rules.JoinBankerGlobelSum;
        // UsableGold includes what he may still lose at this table, but he can't pay with that; Count leaves it out.
        var canPay = player.Count(Goods.Gold) >= price;
        if (!canPay || UsableGold(guest) < neededGold)
            return false;

        Pay(guest, -price);
        // Stores the price for this table, so that it can be returned until it is spent.
        var unspentPrices = player.State<OpenBets>().Places;
        var paidBefore = unspentPrices.GetValueOrDefault(TableKey);
        unspentPrices[TableKey] = paidBefore + price;
        m_Queue.Remove(guest);
        m_Queue.Insert(0, guest);
        return true;
    }

    private bool TryLeaveQueue(BankerGuest<T> guest)
    {
        SpendPositionPrice(guest);
        return m_Queue.Remove(guest);
    }

    private bool TryGiveUpBank(BankerGuest<T> guest)
    {
        if (guest == m_Banker)
            m_HasGivenUp = true;
        return m_HasGivenUp;
    }

    private void TellQueue() => TellAll(CMD_LC_BankerListChange);

    /// <summary>
    /// Removes a guest from the queue and returns what he has paid to be first. A guest who asks to leave the queue
    /// gets nothing back, see SpendPositionPrice.
    /// </summary>
    private void DropFromQueue(BankerGuest<T> guest)
    {
        m_Queue.Remove(guest);
        RefundUnspentPrice(guest);
    }

    /// <summary>Returns what a player has paid to be first in the queue, unless it is spent already.</summary>
    private void RefundUnspentPrice(BankerGuest<T> guest)
    {
        if (guest.Player is not { } player)
            return;
        var isUnspent = player.State<OpenBets>().Places.Remove(TableKey, out var price);
        if (isUnspent)
            Pay(guest, (long)price);
    }

    /// <summary>
    /// Counts what a player has paid to be first in the queue as spent: he has been the banker, or has asked to leave
    /// the queue.
    /// </summary>
    private void SpendPositionPrice(BankerGuest<T> guest)
    {
        if (guest.Player is not { } player)
            return;
        var isUnspent = player.State<OpenBets>().Places.Remove(TableKey, out var price);
        if (isUnspent)
            Hall.CountSpent(player, (long)price);
    }

    /// <summary>
    /// Counts the banker's rounds, and replaces him if <see cref="MustReplaceBanker"/> says so. The next in the queue
    /// follows him. The house is the banker only while nobody is waiting. Clients count the rounds, too, so they must
    /// be told of a new banker after the round has begun.
    /// </summary>
    private void ChangeBanker()
    {
        BankerRounds++;
        if (!MustReplaceBanker())
            return;

        // The banker gets back the price for the first place in the queue if he missed all his rounds.
        if (m_Banker is not null)
            RefundUnspentPrice(m_Banker);
        var tooPoor = m_Queue.FindAll(guest => UsableGold(guest) < Rules.JoinBankerGlobelSum);
        tooPoor.ForEach(DropFromQueue);

        var next = m_Queue.Find(static guest => guest.IsHere);
        if (next is not null)
        {
            m_Queue.Remove(next);
            LeaveSeat(next);
        }
        if (m_Banker is { IsHere: false })
            m_Guests.Remove(m_Banker);
        m_Banker = next;
        m_HasGivenUp = false;
        BankerRounds = 0;
        TellAll<BankerUserChange<T>>(CMD_LC_BankerUserChange, cmd => cmd.BankerUserInfo = BankerInfo);
        TellQueue();
    }

    /// <summary>
    /// True if the banker has completed his last round, has given up or left, or has too little gold, and if somebody
    /// is waiting to replace the house.
    /// </summary>
    private bool MustReplaceBanker()
    {
        var isSomebodyWaiting = m_Queue.Exists(static guest => guest.IsHere);
        if (m_Banker is null)
            return isSomebodyWaiting;
        if (m_HasGivenUp || !m_Banker.IsHere)
            return true;
        if (BankerRounds >= Rules.BankerGameSum || UsableGold(m_Banker) < Rules.JoinBankerGlobelSum)
            return true;
        return Switches.ServesBankersFirst && isSomebodyWaiting;
    }
}
