using Dorvane.Client.Config;
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Games.Cards;
using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Banker;

/// <summary>The ten-point card table: an area wins with a better hand than the banker's.</summary>
internal sealed class CardTable : BankerTable<BrollaRoleInfo>
{
    private readonly byte[] m_Deck = [.. Enumerable.Range(0, 52).Select(static card => (byte)card)];

    /// <summary>The value of each hand, the banker's first. See <see cref="Hand.Value"/>.</summary>
    private readonly ushort[] m_Results = new ushort[RoleBrolla.Hands];

    public CardTable(Hall hall)
        : base(hall, BankerNumbers.Cards, areas: RoleBrolla.Hands - 1) => Every(TimeSpan.FromSeconds(9), ThrowGift);

    protected override tagBrollaConfig Rules => Hall.Config.m_MiNiGameConfig.brollaConfig;

    protected override bool IsFair => true;

    private byte[] Cards => m_Deck[..(RoleBrolla.Hands * Hand.Size)];

    /// <summary>Deals the hands. The result has a bit for each area that has lost.</summary>
    protected override int Draw(int? wanted)
    {
        int lost;
        do
        {
            Chance.Shuffle(m_Deck);
            lost = 0;
            for (var hand = 0; hand < RoleBrolla.Hands; hand++)
            {
                var cards = m_Deck.AsSpan(hand * Hand.Size, Hand.Size);
                Hand.Arrange(cards);
                m_Results[hand] = Hand.Value(cards);
                // Hand 0 is the banker's; area 0 belongs to hand 1.
                var hasLost = hand > 0 && m_Results[hand] <= m_Results[0];
                if (hasLost)
                    lost |= 1 << (hand - 1);
            }
        } while (wanted is not null && wanted != lost);
        return lost;
    }

    /// <summary>
    /// An area that wins returns the bet and adds the bet times the rate of its own hand. One that loses costs the bet
    /// times the rate of the banker's hand, which can be more than the bet.
    /// </summary>
    protected override long PaymentFor(uint[] bets)
    {
        // Hand values: a hand's rate depends on the level in its value.
        var bankerHand = m_Results[0];
        var payment = 0L;
        for (var area = 0; area < bets.Length; area++)
        {
            // The bet was taken when it was placed, so it is returned first, even if the area loses.
            long bet = bets[area];
            payment += bet;
            var hand = m_Results[area + 1];
            if (hand > bankerHand)
                payment += bet * Rules.GetRateByBrandValue(hand);
            else
                payment -= bet * Rules.GetRateByBrandValue(bankerHand);
        }
        return payment;
    }

    protected override UInt128 MostPayment(ulong[] totals)
    {
        var sum = UInt128.Zero;
        foreach (var total in totals)
            sum += total;
        return Rules.CoverOf(sum);
    }

    protected override long LossBeyond(long bets) => (long)Rules.CoverOf((UInt128)bets) - bets;

    protected override BankerJoinReply JoinReply() =>
        new LC_Cmd_RoleJoinTable
        {
            TableBetAreaGlobel = Totals,
            TableBrandArray = Cards,
            TableBrandResult = m_Results,
            TableBankerInfo = BankerInfo,
            TableBankerUseGameSum = BankerRounds,
            TableWriteBankerList = QueueInfo,
            VipSeatList = SeatInfo,
            TableGameSum = Log.GameSum,
            TableResultLog = Log.GameLog,
        };

    protected override NetCmdBase BeginCommand() => new LC_Cmd_TableJoinBegin();

    protected override NetCmdBase TotalsCommand() => new LC_Cmd_TableUpdate { TableBetAreaGlobel = Totals };

    protected override NetCmdBase EndCommand(BankerGuest<BrollaRoleInfo> guest)
    {
        var seats = SeatGold<BrollaUserGlobelInfo>();
        for (var seat = 0; seat < seats.Length; seat++)
            seats[seat].iAddGlobel = (int)Math.Clamp(GainOf(seat), int.MinValue, int.MaxValue);
        return new LC_Cmd_TableJoinEnd
        {
            AddGlobelSum = guest.Gain,
            TableBetAreaGlobel = Totals,
            TableBrandArray = Cards,
            TableBrandResult = m_Results,
            TableGameSum = Log.GameSum,
            TableResultLog = Log.GameLog,
            BankerUserGlobelInfo = BankerGold<BrollaUserGlobelInfo>(),
            BankerListGlobelInfo = QueueGold<BrollaUserGlobelInfo>(),
            VipGlobelInfo = seats,
        };
    }
}
