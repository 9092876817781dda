using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Games.Fishing;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>Players who come and go, their requests, and the VIP seats.</summary>
internal abstract partial class BankerTable<T>
{
    private const int PageSize = 6;

    private readonly BankerGuest<T>?[] m_Seats = new BankerGuest<T>?[RoleBanker.Places];

    protected T[] SeatInfo => Places(m_Seats, static guest => guest?.Info ?? new());

    protected TGold[] SeatGold<TGold>()
        where TGold : BankerGlobelInfo, new() => Places(m_Seats, GoldOf<TGold>);

    /// <summary>What the guest on a VIP seat wins in this round; negative if he loses, 0 for an empty seat.</summary>
    protected long GainOf(int seat) => m_Seats[seat]?.Gain ?? 0;

    private static TGold GoldOf<TGold>(BankerGuest<T>? guest)
        where TGold : BankerGlobelInfo, new() =>
        new() { dwUserID = guest?.ID ?? 0, dwGlobelSum = guest?.GoldAfter ?? 0 };

    /// <summary>
    /// Creates an entry for each VIP seat or position in the queue, from null if there is nobody. Commands always
    /// contain all of them.
    /// </summary>
    private static TPlace[] Places<TPlace>(IReadOnlyList<BankerGuest<T>?> guests, Func<BankerGuest<T>?, TPlace> make)
    {
        var places = new TPlace[RoleBanker.Places];
        for (var index = 0; index < places.Length; index++)
            places[index] = make(index < guests.Count ? guests[index] : null);
        return places;
    }

    private void RegisterHandlers()
    {
        OnPlayer<NetCmdBase>(m_Numbers.Of(CMD_CL_RoleJoinTable), (player, _) => Join(player));
        On<NetCmdBase>(CMD_CL_RoleLeaveTable, (guest, _) => Leave(guest));
        On<BankerBetRequest>(CMD_CL_RoleBetGlobel, OnBet);
        On<NetCmdBase>(CMD_CL_GetBankerList, (guest, _) => SendQueue(guest));
        On<NetCmdBase>(CMD_CL_RoleJoinBankerList, (guest, _) => OnJoinQueue(guest));
        OnRequest(CMD_CL_RoleGetBankerFirstSeat, CMD_LC_RoleGetBankerFirstSeat, TryBuyFirstPosition);
        OnRequest(CMD_CL_RoleLeaveBankerList, CMD_LC_RoleLeaveBankerList, TryLeaveQueue);
        OnRequest(CMD_CL_RoleCanelBankerSeat, CMD_LC_RoleCanelBankerSeat, TryGiveUpBank);
        On<BankerVipSeatRequest>(CMD_CL_RoleJoinVipSeat, (guest, cmd) => TakeSeat(guest, cmd.VipSeatIndex));
        On<NetCmdBase>(CMD_CL_RoleLeaveVipSeat, (guest, _) => LeaveSeat(guest));
        On<BankerNormalSeatsRequest>(CMD_CL_GetNormalSeatInfo, (guest, cmd) => SendUnseated(guest, cmd.Page));
    }

    /// <summary>Registers a handler for a command. It is only called for players who are at the table.</summary>
    /// <param name="card">The command's ID at the card table, which is converted to this game's ID.</param>
    private void On<TCmd>(NetCmdType card, Action<BankerGuest<T>, TCmd> take)
        where TCmd : NetCmdBase
    {
        OnPlayer<TCmd>(m_Numbers.Of(card), TakeFromGuest);

        void TakeFromGuest(Player player, TCmd cmd)
        {
            if (Find(player.ID) is { IsHere: true } guest)
                take(guest, cmd);
        }
    }

    /// <summary>
    /// Registers the handler for a request about the queue or the bank. It replies whether the request was granted,
    /// then makes the clients of all players at the table ask for the queue again.
    /// </summary>
    private void OnRequest(NetCmdType card, NetCmdType reply, Func<BankerGuest<T>, bool> grant) =>
        On<NetCmdBase>(card, (guest, _) =>
        {
            var isGranted = grant(guest);
            Tell<BankerReply>(guest, reply, cmd => cmd.Result = isGranted);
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
            StartTable();
        if (guest is null)
        {
            var info = new T { dwUserID = player.ID };
            guest = new BankerGuest<T>(info, player, Totals.Length);
            m_Guests.Add(guest);
        }
        guest.IsHere = true;
        guest.Info.GlobelSum = guest.Gold;

        var reply = JoinReply();
        reply.Result = true;
        reply.TableStates = (byte)m_State;
        reply.TableStatesUpdateSec = (byte)Math.Clamp((m_PhaseEnd - Now) / 1000, 0, byte.MaxValue);
        Tell(guest, CMD_LC_RoleJoinTable, reply);
        if (m_Queue.Contains(guest))
            RestoreQueue(guest, player);
    }

    /// <summary>
    /// Tells a player whose connection broke that he is still in the queue. The reply to his joining the table contains
    /// the queue, but neither his own position nor whether he has paid to be first. So if he has paid, this repeats the
    /// reply to that request. Then it makes his client ask for his position.
    /// </summary>
    private void RestoreQueue(BankerGuest<T> guest, Player player)
    {
        var hasPaidToBeFirst = player.State<OpenBets>().Places.ContainsKey(TableKey);
        if (hasPaidToBeFirst)
            Tell<BankerReply>(guest, CMD_LC_RoleGetBankerFirstSeat, static cmd => cmd.Result = true);
        Tell(guest, CMD_LC_BankerListChange, Make<NetCmdBase>(CMD_LC_BankerListChange));
    }

    private void OnLeftTables(Player player)
    {
        if (Find(player.ID) is { } guest)
            Leave(guest);
    }

    private void OnDisconnected(Session session)
    {
        if (Find(session.UserID) is { IsHere: true } guest)
            KeepPosition(guest);
    }

    /// <summary>
    /// Removes a guest from the table, his VIP seat and the queue. If he has bets on the table or is the banker, the
    /// round is still settled with him.
    /// </summary>
    private void Leave(BankerGuest<T> guest)
    {
        LeaveSeat(guest);
        guest.IsHere = false;
        if (m_Queue.Contains(guest))
        {
            DropFromQueue(guest);
            TellQueue();
        }
        if (guest.BetSum == 0 && guest != m_Banker)
            m_Guests.Remove(guest);
    }

    /// <summary>
    /// Handles a broken connection. A position in the queue is kept for <see cref="FishRooms.KeptSeconds"/> seconds,
    /// while others may become the banker before him; a guest without one leaves.
    /// </summary>
    private void KeepPosition(BankerGuest<T> guest)
    {
        if (!m_Queue.Contains(guest))
        {
            Leave(guest);
            return;
        }
        LeaveSeat(guest);
        guest.IsHere = false;
        guest.KeptUntil = Now + (long)(1000 * FishRooms.KeptSeconds);
    }

    /// <summary>Sends a page of the list of guests who are neither the banker nor on a VIP seat.</summary>
    private void SendUnseated(BankerGuest<T> guest, uint page)
    {
        var unseated = m_Guests.FindAll(other =>
            other.IsHere && other != m_Banker && Array.IndexOf(m_Seats, other) < 0);
        // The limit keeps the product within an int.
        var start = (int)Math.Min(page, int.MaxValue / PageSize) * PageSize;
        var shown = unseated.Skip(start).Take(PageSize);
        Tell<BankerNormalSeats<T>>(guest, CMD_LC_GetNormalSeatInfo, reply =>
        {
            reply.Page = page;
            reply.TotalRoleSum = (uint)unseated.Count;
            reply.Array = [.. shown.Select(static other => other.Listed)];
        });
    }

    /// <summary>
    /// Gives a guest a VIP seat if his VIP level is higher than that of the guest who has it, and replies to him. A
    /// free seat counts as level 0, so nobody gets one without a VIP level.
    /// </summary>
    private void TakeSeat(BankerGuest<T> guest, int seat)
    {
        var isSeat = seat < m_Seats.Length;
        var occupant = isSeat ? m_Seats[seat] : null;
        var levelToBeat = occupant?.Info.VipLevel ?? 0;
        var hasSeat = Array.IndexOf(m_Seats, guest) >= 0;
        var maySit = guest != m_Banker && !hasSeat && !Switches.RefusesAll;
        var isGranted = isSeat && maySit && guest.Info.VipLevel > levelToBeat;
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
        if (occupant is not null)
            Tell<BankerVipSeatTaken<T>>(occupant, CMD_LC_RoleBeLeaveVipSeat, cmd => cmd.DestRoleInfo = guest.Info);
    }

    private void LeaveSeat(BankerGuest<T> guest)
    {
        var seat = Array.IndexOf(m_Seats, guest);
        if (seat < 0)
            return;

        m_Seats[seat] = null;
        TellAll<BankerVipSeatLeft>(CMD_LC_RoleLeaveVipSeat, cmd =>
        {
            cmd.dwDestUserID = guest.ID;
            cmd.VipSeatIndex = (byte)seat;
        });
    }
}
