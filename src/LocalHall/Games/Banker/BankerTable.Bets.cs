using Dorvane.Client.Games.Banker;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>Bets, and the gold that guests pay at the table or get back.</summary>
internal abstract partial class BankerTable<T>
{
    /// <summary>This table's key in <see cref="OpenBets"/>: the main type of its commands.</summary>
    private MainCmdType TableKey => m_Numbers.Commands;

    /// <summary>
    /// Registers the handler for repeating the bets of an earlier round. It accepts all of them or none.
    /// </summary>
    protected void OnRepeat<TRequest>(
        NetCmdType request,
        NetCmdType reply,
        Func<TRequest, uint[]> betsOf,
        Func<bool, uint[], NetCmdBase> answer
    )
        where TRequest : NetCmdBase
    {
        OnPlayer<TRequest>(request, Repeat);

        void Repeat(Player player, TRequest cmd)
        {
            if (Find(player.ID) is not { IsHere: true } guest)
                return;

            var bets = betsOf(cmd);
            // With the first bet of a round, TryBetAll adds the table's fee to guest.Fee.
            var feeBefore = guest.Fee;
            var isTaken = TryBetAll(guest, bets);
            var addedFee = guest.Fee - feeBefore;
            player.Send(reply, answer(isTaken, bets));
            if (isTaken)
                ChargeAll(guest, bets, addedFee);
        }
    }

    private void OnBet(BankerGuest<T> guest, BankerBetRequest request)
    {
        // With the first bet of a round, TryBet adds the table's fee to guest.Fee.
        var feeBefore = guest.Fee;
        var isTaken = TryBet(guest, request.Index, request.AddGlobel);
        var addedFee = guest.Fee - feeBefore;
        // Sends the reply before the gold is taken: if the client heard of the loss first, it might replace the
        // player's chip by a smaller one.
        Tell<BankerBetReply>(guest, CMD_LC_RoleBetGlobel, cmd =>
        {
            cmd.AddGlobel = request.AddGlobel;
            cmd.Index = request.Index;
            cmd.Result = isTaken;
        });
        if (isTaken)
            Charge(guest, request.Index, request.AddGlobel, addedFee);
    }

    /// <summary>
    /// Accepts a bet if the rules, the guest's gold and the banker's gold allow it. The gold is taken by Charge.
    /// </summary>
    private bool TryBet(BankerGuest<T> guest, int area, uint amount)
    {
        if (m_State != TableStates.Begin || Switches.RefusesAll || guest == m_Banker)
            return false;
        if (area >= Totals.Length || amount == 0)
            return false;

        var isFirstBet = guest.BetSum == 0;
        var fee = isFirstBet ? Rules.TableFee : 0;
        var bets = guest.BetSum + amount;
        // In some games, a guest can lose more than he has bet.
        var mostFurtherLoss = LossBeyond(bets);
        var neededGold = mostFurtherLoss + amount + fee;
        if (bets > Rules.MaxAddGlobel || UsableGold(guest) < neededGold)
            return false;

        Totals[area] += amount;
        if (m_Banker is not null && MostPayment(Totals) > (ulong)UsableGold(m_Banker))
        {
            Totals[area] -= amount;
            return false;
        }
        guest.Bets[area] += amount;
        StoreBets(guest, guest.Fee + fee);
        m_HasNewBets = true;
        return true;
    }

    /// <summary>Accepts a bet on each area, or none of them. The gold is taken by ChargeAll.</summary>
    private bool TryBetAll(BankerGuest<T> guest, uint[] bets)
    {
        if (m_State != TableStates.Begin)
            return false;

        var feeBefore = guest.Fee;
        var betsBefore = (uint[])[.. guest.Bets];
        var sum = bets.Sum(static bet => (long)bet);
        var isTaken = sum > 0 && sum + Rules.TableFee <= UsableGold(guest);
        for (var area = 0; area < bets.Length && isTaken; area++)
            if (bets[area] > 0)
                isTaken = TryBet(guest, area, bets[area]);

        // If a bet was refused, takes back the bets that were accepted before it.
        if (!isTaken)
            RestoreBets(guest, betsBefore, feeBefore);
        return isTaken;
    }

    /// <summary>
    /// Resets a guest's bets and fee to earlier ones of this round. Only to be called while betting is open: later,
    /// StoreBets would store bets that are already paid as unpaid.
    /// </summary>
    private void RestoreBets(BankerGuest<T> guest, uint[] betsBefore, uint feeBefore)
    {
        for (var area = 0; area < betsBefore.Length; area++)
            Totals[area] -= guest.Bets[area] - betsBefore[area];
        betsBefore.CopyTo(guest.Bets, 0);
        StoreBets(guest, feeBefore);
    }

    /// <summary>
    /// Takes the gold for an accepted bet, and shows the bet to everybody if the guest has a VIP seat.
    /// </summary>
    private void Charge(BankerGuest<T> guest, int area, uint amount, uint fee)
    {
        Pay(guest, -(long)amount - fee);
        var seat = Array.IndexOf(m_Seats, guest);
        if (seat < 0)
            return;

        // Reduces the gold that the others see beside a player's seat. For a bot, Pay has done so already.
        if (guest.Player is not null)
            guest.Info.GlobelSum -= Math.Min(guest.Info.GlobelSum, amount);
        TellAll<BankerVipSeatBet>(CMD_LC_VipSeatGlobelChange, cmd =>
        {
            cmd.VipSeat = (byte)seat;
            cmd.Index = (byte)area;
            cmd.GlobelSum = amount;
        });
    }

    /// <summary>Takes the gold for bets that TryBetAll accepted, and the fee with the first of them.</summary>
    private void ChargeAll(BankerGuest<T> guest, uint[] bets, uint fee)
    {
        for (var area = 0; area < bets.Length; area++)
        {
            if (bets[area] == 0)
                continue;
            Charge(guest, area, bets[area], fee);
            fee = 0;
        }
    }

    /// <summary>What the guest may still have to pay for this round, in addition to his bets.</summary>
    private long AtRisk(BankerGuest<T> guest)
    {
        if (m_State != TableStates.Begin)
            return 0;
        return guest == m_Banker ? (long)MostPayment(Totals) : LossBeyond(guest.BetSum);
    }

    /// <summary>What a player may still have to pay for this round; 0 if he isn't at this table.</summary>
    private long DebtOf(Player player)
    {
        var guest = Find(player.ID);
        return guest is null ? 0 : AtRisk(guest);
    }

    /// <summary>
    /// The gold that the guest can use at this table, which excludes what he may have to pay at another one.
    /// </summary>
    private long UsableGold(BankerGuest<T> guest)
    {
        if (guest.Player is not { Balances: var balances })
            return guest.Gold;

        // Debts includes what he may have to pay at this table.
        return Math.Max(0, balances.Gold - balances.Debts + AtRisk(guest));
    }

    /// <summary>
    /// Sets the guest's fee for this round, and stores the gold that a player now has on the table. He gets it back if
    /// the hall closes before the round is paid.
    /// </summary>
    private void StoreBets(BankerGuest<T> guest, uint fee)
    {
        guest.Fee = fee;
        guest.Player?.State<OpenBets>().Gold[TableKey] = (ulong)(guest.BetSum + fee);
    }

    /// <summary>
    /// Adds an amount to a guest's gold, or takes it if it is negative. Player.Take reports the gold as spent. This
    /// cancels that report, since the hall returns the gold if it closes before the round is paid. End and
    /// <see cref="SpendPositionPrice"/> report later what really counts as spent.
    /// </summary>
    private void Pay(BankerGuest<T> guest, long amount)
    {
        var before = guest.Gold;
        guest.Pay(amount);
        var change = (long)guest.Gold - before;
        if (guest.Player is { } player && change < 0)
            Hall.CountSpent(player, change);
    }

    /// <summary>
    /// Returns the gold that a player had on this table when the hall closed: unpaid bets, and what he paid to be first
    /// in the queue if that wasn't spent yet, see <see cref="SpendPositionPrice"/>.
    /// </summary>
    private void GiveBack(Player player)
    {
        if (Find(player.ID) is not null)
            return;

        var open = player.State<OpenBets>();
        GiveBackFrom(open.Gold);
        GiveBackFrom(open.Places);

        void GiveBackFrom(Dictionary<MainCmdType, ulong> paid)
        {
            if (paid.Remove(TableKey, out var gold))
                player.Balances.Add(gold);
        }
    }
}
