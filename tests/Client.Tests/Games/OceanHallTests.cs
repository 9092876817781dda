/*
 * Plays the ocean slot against a hall that runs inside the test, with one logged-on guest and no
 * client windows. Requests go through Ask, which returns the hall's reply or null, and the tests
 * compare replies with the guest's gold. Where chance would get in the way, OceanSwitches fixes
 * the grid or the outcome of a guess, and the setting stays in force for later requests. One test
 * leaves the reels to chance and works out each payment again with OceanLine and OceanPays.
 */
using Dorvane.Client.Games.OceanSlot;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;
using Dorvane.LocalHall.Games.OceanSlot;
using static Dorvane.Client.Games.OceanSlot.OceanSymbol;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Games;

/// <summary>Tests what the hall pays at the ocean slot, and that a spin costs no more than its bet.</summary>
public sealed class OceanHallTests : IDisposable
{
    private const int Bet = 100;
    private const int Stake = 15 * Bet;

    /// <summary>
    /// Four creatures take turns over rows of five cells, so no two neighbours in a row are alike.
    /// Tests replace cells 5 to 9, the middle row, to place the run they need.
    /// </summary>
    private static readonly OceanSymbol[] m_Nothing =
    [haixing, hailuo, xia, haima, haixing, hailuo, xia, haima, haixing, hailuo, xia, haima, haixing, hailuo, xia];

    private readonly TestHall m_Hall = new();
    private readonly HallGuest m_Nemo;

    public OceanHallTests()
    {
        m_Nemo = m_Hall.LogOn();
        m_Hall.Do(() => m_Nemo.Player.Give(Goods.Gold, 100_000_000));
    }

    private OceanSwitches Switches => m_Hall.Hall.Get<OceanSwitches>();

    private uint Gold => m_Nemo.Player.Balances.Gold;

    public void Dispose() => m_Hall.Dispose();

    /// <summary>The given row is the middle one, which is line 1.</summary>
    [Theory]
    [InlineData(new[] { WILD, WILD, WILD, haixing, haixing }, haixing, 5, true)]
    [InlineData(new[] { WILD, jingyu, WILD, jingyu, jingyu }, jingyu, 5, true)]
    [InlineData(new[] { WILD, WILD, WILD, WILD, WILD }, WILD, 5, true)]
    [InlineData(new[] { WILD, WILD, WILD, SCATTER, haixing }, WILD, 3, true)]
    [InlineData(new[] { WILD, WILD, BONUS, haixing, haixing }, WILD, 2, false)]
    [InlineData(new[] { wugui, wugui, haixing, xia, xia }, wugui, 2, true)]
    [InlineData(new[] { haima, haima, haixing, xia, xia }, haima, 2, false)]
    [InlineData(new[] { SCATTER, SCATTER, SCATTER, WILD, xia }, SCATTER, 3, false)]
    [InlineData(new[] { BONUS, WILD, WILD, WILD, WILD }, WILD, 0, false)]
    public void A_run_begins_at_the_left_and_wilds_stand_for_creatures_only(
        OceanSymbol[] row,
        OceanSymbol symbol,
        int length,
        bool isWin
    )
    {
        var line = OceanLine.Read([.. m_Nothing[..5], .. row, .. m_Nothing[10..]])[0];
        // Leading wilds take the symbol of the creature after them, so three wilds and two haixing
        // read as five haixing. SCATTER and BONUS end a run of wilds, and a BONUS in front leaves
        // a length of 0. The length that wins depends on the symbol: two wugui win, two haima do
        // not.
        Assert.Equal((symbol, length, isWin, symbol == jingyu), (line.Symbol, line.Length, line.IsWin, line.IsJackpot));
    }

    [Fact]
    public void What_the_player_sees_on_the_reels_is_what_he_is_paid()
    {
        var pays = new OceanPays(GameTables.ReadSection(m_Hall.Host.Assets, "HallOdds"));
        var free = 0;
        for (var round = 0; round < 1000; round++)
        {
            var before = Gold;
            var spin = Spin();
            var lines = OceanLine.Read([
                .. OceanLine.TurnOver(spin.byGrid).Select(static symbol => (OceanSymbol)symbol),
            ]);
            Assert.Equal(lines.Sum(line => pays.Of(line)) * Bet, spin.iBonusNormal);
            Assert.Equal(lines.Any(static line => line.IsJackpot), spin.iBonusLarge > 0);
            Assert.Equal(lines.Count(static line => line.IsShells), spin.iSmallGame);
            // A spin costs 1500 unless a free one was left from earlier rounds. With 10,000 gold
            // and a win of 500 the guest ends at 9,000, or at 10,500 on a free spin.
            Assert.Equal(before - (free > 0 ? 0 : Stake) + spin.iBonusNormal + spin.iBonusLarge, Gold);
            Assert.Equal(Gold, spin.dwGlobelSum);
            // The round uses up a free spin, if there was one, before new ones are added: 2 left
            // and 3 won make 4. Adding first would turn 0 left and 3 won into 2.
            free = Math.Max(0, free - 1) + spin.iFreeSpin;
        }
    }

    /// <param name="pay">Gold won for each gold that is bet on the line.</param>
    [Theory]
    [InlineData(new[] { WILD, WILD, WILD, WILD, haixing }, 500)]
    [InlineData(new[] { WILD, WILD, WILD, haixing, haixing }, 120)]
    [InlineData(new[] { WILD, WILD, WILD, haixing, xia }, 100)]
    [InlineData(new[] { WILD, WILD, jingyu, haixing, xia }, 100)]
    public void Wilds_at_the_beginning_pay_alone_where_that_is_more(OceanSymbol[] row, uint pay)
    {
        var pays = new OceanPays(GameTables.ReadSection(m_Hall.Host.Assets, "HallOdds"));
        // Four wilds alone pay 500, more than the 120 for five haixing. In the second case the
        // five haixing win, since the third case shows that three wilds pay no more than 100.
        Assert.Equal(pay, pays.Of(OceanLine.Read([.. m_Nothing[..5], .. row, .. m_Nothing[10..]])[0]));
    }

    /// <summary>
    /// A bet wins a part of the jackpot in proportion to its size. Otherwise the smallest bet would be the best one.
    /// </summary>
    [Fact]
    public void The_jackpot_pays_each_bet_its_share_and_is_filled_up_again()
    {
        Switches.Cells = [.. m_Nothing[..5], jingyu, jingyu, jingyu, jingyu, jingyu, .. m_Nothing[10..]];
        // The sums fit a pool of 5,000,000 that first gains 1% of the stake and then pays a share
        // of bet / 10,000, rounded down. A bet of 1000 on 15 lines adds 150 and wins a tenth of
        // 5,000,150, which is 500,015.
        foreach (var (bet, jackpot) in ((int, int)[])[(100, 50_000), (1000, 500_015), (10_000, 5_001_500)])
        {
            var spin = Spin(bet);
            Assert.Equal((jackpot, 5_000_000), (spin.iBonusLarge, (int)spin.iPool));
        }
    }

    [Fact]
    public void Only_what_was_won_can_be_doubled_and_only_while_it_is_held()
    {
        Switches.Cells = [.. m_Nothing[..5], xia, xia, xia, haima, haixing, .. m_Nothing[10..]];
        var win = Spin().iBonusNormal;
        var before = Gold;
        Assert.Null(Double(win + 1));
        Assert.Null(Double(-1));

        Switches.Guesses = true;
        Assert.Equal(2 * win, Double(win)!.iBonus);
        // The spin has already paid the win into the guest's gold, so a right guess takes win and
        // returns 2 * win. Losing that 2 * win then leaves before - win, with nothing held for
        // even a stake of 1.
        Assert.Equal(before + win, Gold);
        Switches.Guesses = false;
        Assert.Equal(0, Double(2 * win)!.iBonus);
        Assert.Equal(before - win, Gold);
        Assert.Null(Double(1));
    }

    [Fact]
    public void A_shell_game_ends_with_a_crab_or_the_last_row_and_pays_what_it_shows()
    {
        Switches.Cells = [BONUS, BONUS, BONUS, .. m_Nothing[3..]];
        for (var game = 0; game < 20; game++)
        {
            Assert.Equal(1, Spin().iSmallGame);
            var before = Gold;
            var sum = 0;
            var rows = 0;
            var isOver = false;
            // Each pass opens one shell in the next row. A bonus of 0 is the crab and ends the
            // game; after the last row the hall sends no reply, and null ends the loop.
            while (!isOver && OpenShell(column: game % 7) is { } shell)
            {
                Assert.Equal(shell.byCell[shell.byCellSel] * Bet, shell.iBonus);
                sum += shell.iBonus;
                rows++;
                isOver = shell.iBonus == 0;
            }
            Assert.InRange(rows, 1, 4);
            Assert.Equal(before + sum, Gold);
            Assert.Null(OpenShell(column: 0));
        }
    }

    [Fact]
    public void A_card_multiplies_the_lines_for_the_spins_it_names_and_stays_in_the_bag_until_the_last()
    {
        var card = m_Hall.Hall.Config.m_ItemInfo.m_ItemMap[907];
        Assert.Contains($"{card.ItemParam}次", card.ItemDec, StringComparison.Ordinal);
        m_Hall.Do(() => m_Nemo.Player.Give(card.ItemID, 2));
        Switches.Cells = [.. m_Nothing[..5], xia, xia, xia, haima, haixing, .. m_Nothing[10..]];
        var win = Spin().iBonusNormal;

        // Each tuple holds the result, the multiplier in force and the cards left in the bag. The
        // guest has no card for 3, so that choice gives 0 and leaves 1 in force. Choosing 2 does
        // not yet take a card.
        Assert.Equal((1, 1, 2u), Choose(1));
        Assert.Equal((0, 1, 2u), Choose(3));
        Assert.Equal((0, 1, 2u), Choose(int.MinValue));
        Assert.Equal((1, 2, 2u), Choose(2));
        // The card has no effect on higher bets, where it would bring more than it costs.
        Assert.Equal(10 * win, Spin(10 * Bet).iBonusNormal);
        for (var spin = 0; spin < card.ItemParam; spin++)
        {
            // A card that is put back and chosen again has no more spins than before.
            Choose(spin % 2 + 1);
            Assert.Equal((1, 2, 2u), Choose(2));
            var before = Gold;
            Assert.Equal(2 * win, Spin().iBonusNormal);
            Assert.Equal(before - Stake + 2 * win, Gold);
        }
        // Ask cleared Heard before the last spin, so this message came along with that spin. One
        // card is gone, and the second one does not take its place unasked.
        Assert.Equal(1, m_Nemo.Heard.OfType<MC_Pkt_PloomMultiple>().Single().iMultiple);
        Assert.Equal(1u, m_Nemo.Player.Count(card.ItemID));
        Assert.Equal(win, Spin().iBonusNormal);
        // After a reconnect the hall repeats that the card is used up, since the first message may have been lost.
        Assert.Equal(1, m_Nemo.Return().Hear<MC_Pkt_PloomMultiple>().iMultiple);

        (int Result, int Multiple, uint Cards) Choose(int multiple)
        {
            var answer = Ask<MC_Pkt_PloomMultiple>(
                CMD_CL_PloomMultiple,
                new CM_Pkt_PloomMultiple { iMultiple = multiple }
            )!;
            return (answer.byResult, answer.iMultiple, m_Nemo.Player.Count(card.ItemID));
        }
    }

    private MC_Pkt_PloomSpin Spin(int bet = Bet) =>
        Ask<MC_Pkt_PloomSpin>(CMD_CL_PloomSpin, new CM_Pkt_PloomSpin { iBetGoldEachLine = bet, byLineNum = 15 })!;

    private MC_Pkt_PloomBiBei? Double(int stake) =>
        Ask<MC_Pkt_PloomBiBei>(CMD_CL_PloomBiBei, new CM_Pkt_PloomBiBei
        {
            byColor = 0,
            byFlower = 255,
            iBetGold = stake,
        });

    /// <summary>Opens a shell in the next row; null if the game is over.</summary>
    private MC_Pkt_PloomSmallGame? OpenShell(int column) =>
        Ask<MC_Pkt_PloomSmallGame>(CMD_CL_PloomSmallGame, new CM_Pkt_PloomSmallGame { byCellSel = (byte)column });

    /// <summary>Sends a request and returns the hall's reply; null if there is none.</summary>
    private T? Ask<T>(NetCmdType id, NetCmdBase cmd)
        where T : NetCmdBase
    {
        // A reply left from an earlier request could otherwise pass for the answer, and two of one
        // type would make SingleOrDefault throw. Heard is read straight after Send, so the hall
        // must reply before Send returns.
        m_Nemo.Heard.Clear();
        m_Nemo.Send(id, cmd);
        return m_Nemo.Heard.OfType<T>().SingleOrDefault();
    }
}
