/*
 * Checks the nine-line slot's hall: what a spin, the dice and the wheel pay, and which requests
 * are refused. Spin and Throw go through Ask, which returns null where the hall doesn't send the
 * expected reply. NineSwitches fixes the symbols or the dice where a test needs a certain outcome;
 * without it the hall draws for itself. Expected wins come from NineLine, which reads the lines
 * off a window of 15 symbols, and from NinePays, which gives their rates. A held win or open wheel
 * games carry over to the next request, so the order of requests matters.
 */
using Dorvane.Client.Games.NineLines;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;
using Dorvane.LocalHall.Games.NineLines;
using static Dorvane.Client.Games.NineLines.Trov_CardType;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Games;

/// <summary>Tests what the hall pays at the nine-line slot, and that a spin costs no more than its bet.</summary>
public sealed class NineLinesHallTests : IDisposable
{
    private const int Bet = 100;
    private const int Stake = 9 * Bet;

    /// <summary>
    /// Three rows of five that win nothing. The first two columns have no symbol in common, nor
    /// have the last two, so no line can start a run of equal symbols from either end.
    /// </summary>
    private static readonly Trov_CardType[] m_Nothing =
    [
        HeroHall, HeroBanner, HeroA, HeroB, HeroC, DaDao, Qiang, FuTou, HeroHall, HeroBanner, HeroA, HeroB, HeroC,
        DaDao, Qiang,
    ];

    private readonly TestHall m_Hall = new();
    private readonly HallGuest m_Nemo;

    public NineLinesHallTests()
    {
        m_Nemo = m_Hall.LogOn();
        m_Hall.Do(() => m_Nemo.Player.Give(Goods.Gold, 100_000_000));
    }

    /// <summary>
    /// What is set here stays in force for later spins and throws until it is set again.
    /// </summary>
    private NineSwitches Switches => m_Hall.Hall.Get<NineSwitches>();

    private uint Gold => m_Nemo.Player.Balances.Gold;

    /// <summary>
    /// Read from the hall's own odds on first use and then kept, so expected and paid wins follow
    /// the same table.
    /// </summary>
    private NinePays Pays => field ??= new(GameTables.ReadSection(m_Hall.Host.Assets, "HallOdds"));

    public void Dispose() => m_Hall.Dispose();

    /// <summary>The given row is the middle one, which is line 1.</summary>
    /// <param name="marked">Cells of the winning runs, which begin at the left or at the right end.</param>
    /// <param name="games">Number of wheel games that the line brings.</param>
    [Theory]
    [InlineData(new[] { Trov, Trov, HeroB, HeroB, Qiang }, new byte[] { 5, 6, 7, 8 }, 0)]
    [InlineData(new[] { HeroB, Trov, HeroBanner, HeroBanner, HeroBanner }, new byte[] { 6, 7, 8, 9 }, 0)]
    [InlineData(new[] { HeroA, HeroA, Trov, Trov, HeroB }, new byte[] { 5, 6, 7, 8, 9 }, 0)]
    [InlineData(new[] { HeroHall, Trov, Trov, Trov, HeroBanner }, new byte[] { 5, 6, 7, 8, 9 }, 1)]
    [InlineData(new[] { Trov, Trov, Trov, Trov, Trov }, new byte[] { 5, 6, 7, 8, 9 }, 3)]
    [InlineData(new[] { HeroA, HeroA, HeroC, HeroA, HeroA }, new byte[0], 0)]
    public void Runs_win_from_both_ends_and_wilds_side_by_side_open_the_wheel(
        Trov_CardType[] row,
        byte[] marked,
        int games
    )
    {
        // The row fills cells 5 to 9. In HeroA, HeroA, Trov, Trov, HeroB the wilds serve both
        // sides: the left run takes 5 to 8, the right one 7 to 9, and together they mark all five.
        // In the last case HeroC cuts the row into two pairs, which are too short to win.
        var line = NineLine.Read([.. m_Nothing[..5], .. row, .. m_Nothing[10..]])[0];
        Assert.Equal((marked.Length > 0, games), (line.IsWin, line.WheelRounds));
        Assert.Equal(marked, line.Marked());
    }

    [Fact]
    public void What_the_player_sees_on_the_reels_is_what_he_is_paid()
    {
        for (var round = 0; round < 1000; round++)
        {
            var before = Gold;
            var spin = Spin()!;
            var lines = NineLine.Read(Array.ConvertAll(spin.TypeImgID, static symbol => (Trov_CardType)symbol));
            // A full window is paid by another rule, so the sum of the lines says nothing about
            // it. The checks below hold for it as well.
            if (!spin.IsQuanPan)
                Assert.Equal(lines.Sum(line => Pays.Of(line)) * Bet, spin.WinScore);
            Assert.Equal(lines.Sum(static line => line.WheelRounds), spin.VarnokGameCount);
            // UserScore is the purse after the stake of 900 but before the win, while Gold already
            // contains both.
            Assert.Equal((before - Stake, Gold), (spin.UserScore, spin.UserScore + spin.WinScore));
        }
    }

    /// <param name="pay">Gold won for each gold that is bet on the line.</param>
    [Theory]
    [InlineData(new[] { Trov, Trov, Trov, FuTou, Qiang }, 50)]
    [InlineData(new[] { Trov, Trov, Trov, Trov, FuTou }, 200)]
    [InlineData(new[] { FuTou, FuTou, Trov, Trov, Trov }, 50)]
    [InlineData(new[] { Trov, Trov, Trov, HeroBanner, Qiang }, 80)]
    [InlineData(new[] { FuTou, Trov, Trov, Trov, Qiang }, 19)]
    public void Suns_at_an_end_pay_alone_where_that_is_more(Trov_CardType[] row, uint pay) =>
        Assert.Equal(pay, Pays.Of(NineLine.Read([.. m_Nothing[..5], .. row, .. m_Nothing[10..]])[0]));

    [Fact]
    public void Only_a_held_win_can_be_put_on_the_dice()
    {
        // A spin without a win leaves nothing to stake, so the dice must stay silent.
        Switches.Cells = m_Nothing;
        Spin();
        Assert.Null(Throw(BetType.Big));

        Switches.Cells = [.. m_Nothing[..5], HeroC, HeroC, HeroC, FuTou, Qiang, .. m_Nothing[10..]];
        var win = Spin()!.WinScore;
        // The win has already been paid into the purse. The throws below therefore change the
        // purse by the difference only.
        var before = Gold;
        Switches.Throws = BetType.Big;
        Assert.Equal(win * 23 / 10, Throw(BetType.Big)!.WinScore);
        Switches.Throws = BetType.Middle;
        var dice = Throw(BetType.Middle)!;
        // Each throw stakes the whole win of the one before, and each division cuts off the
        // fraction: 500 would become 1,150 and then 6,670. The middle wins on a sum of 7.
        Assert.Equal((win * 23 / 10 * 58 / 10, 7), (dice.WinScore, dice.S1 + dice.S2));
        Assert.Equal(before - win + dice.WinScore, Gold);

        // The dice are still set to the middle, so this bet loses everything that was held. The
        // purse falls back to its state before the first win, and nothing is left to throw for.
        Assert.Equal(-dice.WinScore, Throw(BetType.Small)!.WinScore);
        Assert.Equal(before - win, Gold);
        Assert.Null(Throw(BetType.Small));
    }

    [Fact]
    public void The_wheel_turns_until_the_last_way_out_and_pays_what_it_shows()
    {
        Switches.Cells = [.. m_Nothing[..5], Trov, Trov, Trov, Trov, HeroB, .. m_Nothing[10..]];
        for (var game = 0; game < 30; game++)
        {
            var spin = Spin()!;
            Assert.Equal(1, spin.Result);
            // Open wheel games come first: as long as they wait, the win can't be put on the dice.
            Assert.Null(Throw(BetType.Big));
            var before = Gold;
            var left = (int)spin.VarnokGameCount;
            var total = 0L;
            // The hall stops answering when no wheel game is left, and that ends the loop.
            while (Ask<LC_Trov_Cmd_Varnok>(CMD_CL_TrovStartVarnok, new CL_Trov_Cmd_VarnokStart()) is { } round)
            {
                var symbol = (Trov_CardType)
                    m_Hall.Hall.Config.m_TrovConfig.Trov_BonusGamex[(byte)round.StopPosition].CardID;
                // The count still includes the game that is being played, so it is compared before
                // an exit lowers it.
                Assert.Equal(left, round.GameCount);
                if (symbol == Exit)
                    left--;
                else
                    total += Stake * Pays.WheelStop(symbol, round.TypeImgID);
                // AddScore is the sum since the spin and not the gain of one stop, and each gain
                // reaches the purse at once.
                Assert.Equal((total, before + total), (round.AddScore, Gold));
            }
            Assert.Equal(0, left);
        }
    }

    [Fact]
    public void A_window_full_of_weapons_is_known_in_the_whole_hall()
    {
        // The one Trov stands in for a weapon, so the window must count as full with a wild in it,
        // too.
        Switches.Cells =
        [DaDao, Qiang, FuTou, Qiang, FuTou, FuTou, DaDao, Qiang, Trov, DaDao, Qiang, FuTou, DaDao, FuTou, Qiang];
        m_Nemo.Heard.Clear();
        m_Nemo.Send(CMD_CL_TrovTypeScroll, new CL_Trov_Cmd_Line { LineRecord = 9, CellSocre = Bet });
        var win = m_Nemo.Hear<LC_Trov_Cmd_Line>();
        Assert.True(win.IsQuanPan);
        var news = m_Nemo.Hear<LC_Trov_GetScoreMessage>();
        Assert.Equal((win.WinScore, (byte)Trov_Award.Weapons), (news.iGetScore, news.AwardType));
        var page = Ask<tagTrovRankingListPage>(CMD_CL_Trov_GetRankingList, new Trov_Cmd_GetRankingList())!;
        // Rows without a time stamp are empty places on the page, and the stated number must leave
        // them out.
        Assert.Equal(page.MaxRowNumber, page.Items.Count(static row => row.TimeStamp != 0));
        Assert.Contains(page.Items, row => row.AwardType == (byte)Trov_Award.Weapons && row.Bonus == win.WinScore);
        // The wins of the simulated regulars must be possible, too: each has a rate that five equal symbols really pay.
        int[] fives =
        [
            .. Enumerable.Range(0, (int)Exit).Select(symbol => (int)Pays.Of(new NineRun((Trov_CardType)symbol, 5))),
        ];
        Assert.All(page.Items.Where(static row => row.AwardType == (byte)Trov_Award.FiveInARow), row =>
            Assert.Contains(row.Rate, fives)
        );
    }

    /// <summary>
    /// Each case breaks a single rule, as 9 lines at 100 are accepted elsewhere. Taken as it is, a
    /// bet of -100 would make the stake -900 and add gold.
    /// </summary>
    [Theory, InlineData(9, 99), InlineData(9, -100), InlineData(8, 100)]
    public void A_bet_that_the_table_does_not_know_is_refused(byte lines, int bet)
    {
        var before = Gold;
        Assert.NotNull(
            Ask<LC_Trov_Cmd_Line_Flaut>(
                CMD_CL_TrovTypeScroll,
                new CL_Trov_Cmd_Line { LineRecord = lines, CellSocre = bet }
            )
        );
        Assert.Equal(before, Gold);
    }

    /// <summary>
    /// Null when the hall refuses the bet; callers that set a valid one rely on a reply.
    /// </summary>
    private LC_Trov_Cmd_Line? Spin() =>
        Ask<LC_Trov_Cmd_Line>(CMD_CL_TrovTypeScroll, new CL_Trov_Cmd_Line { LineRecord = 9, CellSocre = Bet });

    private LC_Trov_Cmd_BiBeiRelult? Throw(BetType bet) =>
        Ask<LC_Trov_Cmd_BiBeiRelult>(
            CMD_CL_TrovGetBiBeiResult,
            new CL_Trov_BiBei_Start { DiceCompareType = (byte)bet }
        );

    /// <summary>Sends a request and returns the hall's reply; null if there is none.</summary>
    private T? Ask<T>(NetCmdType id, NetCmdBase cmd)
        where T : NetCmdBase
    {
        // Without this an older reply of the same type would be found as well, and SingleOrDefault
        // throws when there are two.
        m_Nemo.Heard.Clear();
        m_Nemo.Send(id, cmd);
        return m_Nemo.Heard.OfType<T>().SingleOrDefault();
    }
}
