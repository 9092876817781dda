using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Games.Fishing;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>Players who come and go, the banker, the queue to be the banker, and the VIP seats.</summary>
internal abstract partial class BankerTable<T>
{
    private const int PageSize = 6;

    private readonly List<BankerGuest<T>> m_Queue = [];
    private readonly BankerGuest<T>?[] m_Seats = new BankerGuest<T>?[RoleBanker.Places];
    private BankerGuest<T>? m_Banker;
    private bool m_HasGivenUp;

    /// <summary>Rounds that the banker has completed.</summary>
    protected byte Games { get; private set; }

    protected T BankerInfo => m_Banker?.Info ?? new();

    protected T[] QueueInfo => Places(m_Queue, static guest => guest?.Info ?? new());

    protected T[] SeatInfo => Places(m_Seats, static guest => guest?.Info ?? new());

    /// <summary>
    /// The banker's gold once the round is paid. QueueGold and SeatGold are the same for the queue and the VIP seats.
    /// </summary>
    protected TGold BankerGold<TGold>()
        where TGold : BankerGlobelInfo, new() => GoldOf<TGold>(m_Banker);

    protected TGold[] QueueGold<TGold>()
        where TGold : BankerGlobelInfo, new() => Places(m_Queue, GoldOf<TGold>);

    protected TGold[] SeatGold<TGold>()
        where TGold : BankerGlobelInfo, new() => Places(m_Seats, GoldOf<TGold>);

    /// <summary>What the guest on a VIP seat wins in this round; negative if he loses, 0 for an empty seat.</summary>
    protected long GainOf(int seat) => m_Seats[seat]?.Gain ?? 0;

    private static TGold GoldOf<TGold>(BankerGuest<T>? guest)
        where TGold : BankerGlobelInfo, new() =>
        new() { dwUserID = guest?.ID ?? 0, dwGlobelSum = guest?.GoldAfter ?? 0 };

    private static TPlace[] Places<TPlace>(IReadOnlyList<BankerGuest<T>?> guests, Func<BankerGuest<T>?, TPlace> make) =>
        [.. Enumerable.Range(0, RoleBanker.Places).Select(place => make(place < guests.Count ? guests[place] : null))];

    private void TakeWishes()
    {
        OnPlayer<NetCmdBase>(m_Numbers.Of(CMD_CL_RoleJoinTable), (player, _) => Join(player));
        On<NetCmdBase>(CMD_CL_RoleLeaveTable, (guest, _) => Leave(guest));
        On<BankerBetRequest>(CMD_CL_RoleBetGlobel, (guest, cmd) => Bet(guest, cmd));
        On<NetCmdBase>(CMD_CL_GetBankerList, (guest, _) =>
            Tell(
                guest,
                CMD_LC_GetBankerList,
                Make<BankerQueueReply<T>>(CMD_LC_GetBankerList, cmd =>
                    (cmd.dwMySeatIndex, cmd.TableWriteBankerList) = ((uint)m_Queue.IndexOf(guest), QueueInfo)
                )
            )
        );
        On<NetCmdBase>(CMD_CL_RoleJoinBankerList, (guest, _) =>
        {
            var isIn = !Switches.RefusesAll && Queue(guest);
            Tell(
                guest,
                CMD_LC_RoleJoinBankerList,
                Make<BankerQueueJoinReply>(CMD_LC_RoleJoinBankerList, cmd =>
                    (cmd.Result, cmd.SeatIndex) = (isIn, (uint)m_Queue.IndexOf(guest))
                )
            );
            TellQueue();
        });
        OnWish(CMD_CL_RoleGetBankerFirstSeat, CMD_LC_RoleGetBankerFirstSeat, guest =>
        {
            var player = guest.Player!;
            var price = Rules.GetNextBankerNeedGlobel;
            // After paying, the player must still have enough gold to be the banker. Otherwise ChangeBanker would
            // remove him from the queue.
            if (
                m_Queue.IndexOf(guest) <= 0
                || Purse(guest) < (long)price + Rules.JoinBankerGlobelSum
                || player.Count(Goods.Gold) < price
            )
                return false;
            Pay(guest, -price);
            var places = player.State<OpenBets>().Places;
            places[m_Numbers.Commands] = places.GetValueOrDefault(m_Numbers.Commands) + price;
            m_Queue.Remove(guest);
            m_Queue.Insert(0, guest);
            return true;
        });
        OnWish(CMD_CL_RoleLeaveBankerList, CMD_LC_RoleLeaveBankerList, guest =>
        {
            Spend(guest);
            return m_Queue.Remove(guest);
        });
        OnWish(CMD_CL_RoleCanelBankerSeat, CMD_LC_RoleCanelBankerSeat, guest => m_HasGivenUp |= guest == m_Banker);
        On<BankerVipSeatRequest>(CMD_CL_RoleJoinVipSeat, (guest, cmd) => Sit(guest, cmd.VipSeatIndex));
        On<NetCmdBase>(CMD_CL_RoleLeaveVipSeat, (guest, _) => Stand(guest));
        On<BankerNormalSeatsRequest>(CMD_CL_GetNormalSeatInfo, (guest, cmd) =>
        {
            var all = m_Guests.FindAll(other => other.IsHere && other != m_Banker && Array.IndexOf(m_Seats, other) < 0);
            Tell(
                guest,
                CMD_LC_GetNormalSeatInfo,
                Make<BankerNormalSeats<T>>(CMD_LC_GetNormalSeatInfo, reply =>
                    (reply.Page, reply.TotalRoleSum, reply.Array) = (
                        cmd.Page,
                        (uint)all.Count,
                        [
                            .. all.Skip((int)Math.Min(cmd.Page, int.MaxValue / PageSize) * PageSize)
                                .Take(PageSize)
                                .Select(static other => other.Listed),
                        ]
                    )
                )
            );
        });
    }

    /// <summary>
    /// Registers the handler for repeating the bets of an earlier round. It accepts all of them or none.
    /// </summary>
    protected void OnRepeat<TWish>(
        NetCmdType wish,
        NetCmdType reply,
        Func<TWish, uint[]> betsOf,
        Func<bool, uint[], NetCmdBase> answer
    )
        where TWish : NetCmdBase => OnPlayer<TWish>(wish, (player, cmd) =>
        {
            if (Find(player.ID) is not { IsHere: true } guest)
                return;
            var bets = betsOf(cmd);
            var fee = guest.Fee;
            var before = (uint[])[.. guest.Bets];
            var sum = bets.Sum(static bet => (long)bet);
            var isTaken = sum > 0 && sum + Rules.TableFee <= Purse(guest);
            for (var area = 0; area < bets.Length && isTaken; area++)
                isTaken = bets[area] == 0 || Bet(guest, area, bets[area]);
            // If a bet was refused, takes back the bets that were accepted before it. Only while betting is open:
            // later, none can have been accepted, and Owe would store bets that are already paid as unpaid.
            if (!isTaken && m_State == TableStates.Begin)
            {
                for (var area = 0; area < before.Length; area++)
                    Totals[area] -= guest.Bets[area] - before[area];
                before.CopyTo(guest.Bets, 0);
                Owe(guest, fee);
            }
            player.Send(reply, answer(isTaken, bets));
            if (!isTaken)
                return;
            fee = guest.Fee - fee;
            for (var area = 0; area < bets.Length; area++)
                if (bets[area] > 0)
                {
                    Charge(guest, area, bets[area], fee);
                    fee = 0;
                }
        });

    /// <summary>Registers a handler for a command. It is only called for players who are at the table.</summary>
    /// <param name="card">The command's ID at the card table, which is converted to this game's ID.</param>
    private void On<TCmd>(NetCmdType card, Action<BankerGuest<T>, TCmd> take)
        where TCmd : NetCmdBase => OnPlayer<TCmd>(m_Numbers.Of(card), (player, cmd) =>
        {
            if (Find(player.ID) is { IsHere: true } guest)
                take(guest, cmd);
        });

    /// <summary>
    /// Registers the handler for a request about the queue or the bank. It replies whether the request was granted,
    /// then makes the clients of all players at the table ask for the queue again.
    /// </summary>
    private void OnWish(NetCmdType card, NetCmdType reply, Func<BankerGuest<T>, bool> grant) =>
        On<NetCmdBase>(card, (guest, _) =>
        {
            var isGranted = grant(guest);
            Tell(guest, reply, Make<BankerReply>(reply, cmd => cmd.Result = isGranted));
            TellQueue();
        });

    private void Join(Player player)
    {
        var guest = Find(player.ID);
        // A player who still has bets here, the bank or a position in the queue may come back with whatever gold he has
        // left.
        if (player.Balances.Gold < Rules.JoinGlobelSum && guest is null)
        {
            player.Send(m_Numbers.Of(CMD_LC_RoleJoinTable), Make<NetCmdBase>(CMD_LC_RoleJoinTable));
            return;
        }
        if (m_IsAsleep)
            Wake();
        if (guest is null)
            m_Guests.Add(guest = new(new() { dwUserID = player.ID }, player, Totals.Length));
        guest.IsHere = true;
        guest.Info.GlobelSum = guest.Gold;
        var reply = TellTable();
        (reply.Result, reply.TableStates, reply.TableStatesUpdateSec) = (
            true,
            (byte)m_State,
            (byte)Math.Clamp((m_Until - Now) / 1000, 0, byte.MaxValue)
        );
        Tell(guest, CMD_LC_RoleJoinTable, reply);
        // A player whose connection broke may still be in the queue. The reply above contains the queue, but neither
        // his own position nor whether he has paid to be first. So if he has paid, the hall repeats its reply to that
        // request. Then it makes his client ask for his position.
        if (!m_Queue.Contains(guest))
            return;
        if (player.State<OpenBets>().Places.ContainsKey(m_Numbers.Commands))
            Tell(
                guest,
                CMD_LC_RoleGetBankerFirstSeat,
                Make<BankerReply>(CMD_LC_RoleGetBankerFirstSeat, static cmd => cmd.Result = true)
            );
        Tell(guest, CMD_LC_BankerListChange, Make<NetCmdBase>(CMD_LC_BankerListChange));
    }

    /// <summary>
    /// Removes a guest from the table, his VIP seat and the queue. If he has bets on the table or is the banker, the
    /// round is still settled with him.
    /// </summary>
    private void Leave(BankerGuest<T> guest)
    {
        Stand(guest);
        guest.IsHere = false;
        if (m_Queue.Contains(guest))
        {
            Drop(guest);
            TellQueue();
        }
        if (guest.BetSum == 0 && guest != m_Banker)
            m_Guests.Remove(guest);
    }

    /// <summary>
    /// Handles a broken connection. A position in the queue is kept for <see cref="FishRooms.KeptFor"/> seconds, while
    /// others may become the banker before him; a guest without one leaves.
    /// </summary>
    private void LoseLink(BankerGuest<T> guest)
    {
        if (!m_Queue.Contains(guest))
        {
            Leave(guest);
            return;
        }
        Stand(guest);
        (guest.IsHere, guest.KeptUntil) = (false, Now + (long)(1000 * FishRooms.KeptFor));
    }

    /// <summary>
    /// Removes a guest from the queue and returns what he has paid to be first. A guest who asks to leave the queue
    /// gets nothing back, see Spend.
    /// </summary>
    private void Drop(BankerGuest<T> guest)
    {
        m_Queue.Remove(guest);
        Refund(guest);
    }

    /// <summary>Returns what a player has paid to be first in the queue, unless it is spent already.</summary>
    private void Refund(BankerGuest<T> guest)
    {
        if (guest.Player?.State<OpenBets>().Places.Remove(m_Numbers.Commands, out var price) == true)
            Pay(guest, (long)price);
    }

    /// <summary>
    /// Counts what a player has paid to be first in the queue as spent: he has been the banker, or has asked to leave
    /// the queue.
    /// </summary>
    private void Spend(BankerGuest<T> guest)
    {
        if (guest.Player is { } player && player.State<OpenBets>().Places.Remove(m_Numbers.Commands, out var price))
            Hall.CountSpent(player, (long)price);
    }

    private void Bet(BankerGuest<T> guest, BankerBetRequest wish)
    {
        var fee = guest.Fee;
        var isTaken = Bet(guest, wish.Index, wish.AddGlobel);
        // Sends the reply before the gold is taken: if the client heard of the loss first, it might replace the
        // player's chip by a smaller one.
        Tell(guest, CMD_LC_RoleBetGlobel, Make<BankerBetReply>(CMD_LC_RoleBetGlobel, cmd =>
            {
                cmd.AddGlobel = wish.AddGlobel;
                cmd.Index = wish.Index;
                cmd.Result = isTaken;
            }));
        if (isTaken)
            Charge(guest, wish.Index, wish.AddGlobel, guest.Fee - fee);
    }

    /// <summary>
    /// Takes the gold for an accepted bet, and shows the bet to everybody if the guest has a VIP seat.
    /// </summary>
    private void Charge(BankerGuest<T> guest, int area, uint amount, uint fee)
    {
        Pay(guest, -(long)amount - fee);
        if (Array.IndexOf(m_Seats, guest) is not (>= 0 and var seat))
            return;
        guest.Info.GlobelSum -= Math.Min(guest.Info.GlobelSum, guest.Player is null ? 0 : amount);
        TellAll(CMD_LC_VipSeatGlobelChange, Make<BankerVipSeatBet>(CMD_LC_VipSeatGlobelChange, cmd =>
            {
                cmd.VipSeat = (byte)seat;
                cmd.Index = (byte)area;
                cmd.GlobelSum = amount;
            }));
    }

    /// <summary>
    /// Adds an amount to a guest's gold, or takes it if it is negative. Player.Take reports the gold as spent. This
    /// cancels that report, since the hall returns the gold if it closes before the round is paid. End and
    /// <see cref="Spend"/> report later what really counts as spent.
    /// </summary>
    private void Pay(BankerGuest<T> guest, long amount)
    {
        var before = guest.Gold;
        guest.Pay(amount);
        if (guest.Player is { } player && guest.Gold < before)
            Hall.CountSpent(player, (long)guest.Gold - before);
    }

    private bool Queue(BankerGuest<T> guest)
    {
        if (
            guest == m_Banker
            || m_Queue.Contains(guest)
            || m_Queue.Count == RoleBanker.Places
            || Purse(guest) < Rules.JoinBankerGlobelSum
        )
            return false;
        m_Queue.Insert(Switches.ServesBankersFirst ? 0 : m_Queue.Count, guest);
        return true;
    }

    private void TellQueue() => TellAll(CMD_LC_BankerListChange, Make<NetCmdBase>(CMD_LC_BankerListChange));

    /// <summary>
    /// Counts the banker's rounds, and replaces him if he has completed the last one, has given up or left, or has too
    /// little gold. The next in the queue follows him. The house is the banker only while nobody is waiting. Clients
    /// count the rounds, too, so they must be told of a new banker after the round has begun.
    /// </summary>
    private void ChangeBanker()
    {
        Games++;
        var isWanted = m_Queue.Exists(static guest => guest.IsHere);
        var isOver = m_Banker is null
            ? isWanted
            : m_HasGivenUp
                || !m_Banker.IsHere
                || Games >= Rules.BankerGameSum
                || Purse(m_Banker) < Rules.JoinBankerGlobelSum
                || Switches.ServesBankersFirst && isWanted;
        if (!isOver)
            return;
        // Returns what the banker paid to be first in the queue, if it is still unspent: End only counts it as spent if
        // he is at the table when a round is paid.
        if (m_Banker is not null)
            Refund(m_Banker);
        m_Queue.FindAll(guest => Purse(guest) < Rules.JoinBankerGlobelSum).ForEach(Drop);
        var next = m_Queue.Find(static guest => guest.IsHere);
        if (next is not null)
        {
            m_Queue.Remove(next);
            Stand(next);
        }
        if (m_Banker is { IsHere: false })
            m_Guests.Remove(m_Banker);
        m_Banker = next;
        m_HasGivenUp = false;
        Games = 0;
        TellAll(
            CMD_LC_BankerUserChange,
            Make<BankerUserChange<T>>(CMD_LC_BankerUserChange, cmd => cmd.BankerUserInfo = BankerInfo)
        );
        TellQueue();
    }

    private void Sit(BankerGuest<T> guest, int seat)
    {
        var loser = seat < m_Seats.Length ? m_Seats[seat] : null;
        var isGranted =
            seat < m_Seats.Length
            && !Switches.RefusesAll
            && guest != m_Banker
            && Array.IndexOf(m_Seats, guest) < 0
            && guest.Info.VipLevel > (loser?.Info.VipLevel ?? 0);
        var reply = Make<BankerVipSeatReply<T>>(CMD_LC_RoleJoinVipSeat, cmd =>
        {
            cmd.Result = isGranted;
            cmd.VipSeatIndex = (byte)seat;
            cmd.DestUserInfo = guest.Info;
        });
        if (!isGranted)
        {
            Tell(guest, CMD_LC_RoleJoinVipSeat, reply);
            return;
        }
        m_Seats[seat] = guest;
        TellAll(CMD_LC_RoleJoinVipSeat, reply);
        if (loser is not null)
            Tell(
                loser,
                CMD_LC_RoleBeLeaveVipSeat,
                Make<BankerVipSeatTaken<T>>(CMD_LC_RoleBeLeaveVipSeat, cmd => cmd.DestRoleInfo = guest.Info)
            );
    }

    private void Stand(BankerGuest<T> guest)
    {
        if (Array.IndexOf(m_Seats, guest) is not (>= 0 and var seat))
            return;
        m_Seats[seat] = null;
        TellAll(CMD_LC_RoleLeaveVipSeat, Make<BankerVipSeatLeft>(CMD_LC_RoleLeaveVipSeat, cmd =>
            {
                cmd.dwDestUserID = guest.ID;
                cmd.VipSeatIndex = (byte)seat;
            }));
    }
}
