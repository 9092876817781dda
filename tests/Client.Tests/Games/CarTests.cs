/*
 * Checks the car race on two levels: CarMove and CarResult alone, and the whole table in a
 * TestRole to which the test sends the hall's messages. Sit joins the table, Bet confirms a bet
 * and takes its gold, and End sends the result together with the payment. Stepping the player then
 * lets the light run to the winning place. The payment arrives seconds before the light stops, so
 * several tests check the gold and the gain before and after that moment.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Games.Cars;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Tests.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Games;

public class CarTests
{
    private const int Places = 32;
    /// <summary>
    /// This place on the track must belong to the Orca in the shipped tables. Otherwise the bets
    /// below wouldn't win.
    /// </summary>
    private const byte OrcasPlace = 14;
    private const byte Orca = 6;
    private const byte Ray = 4;

    [Theory, InlineData(0.05f), InlineData(1 / 60f), InlineData(1 / 144f), InlineData(0.9f)]
    public void The_light_stops_at_every_place_from_every_other_even_after_a_run_that_was_cut(float frame)
    {
        var move = new CarMove(new Random(1)) { Length = Places };
        for (var run = 0; run < Places * Places; run++)
        {
            // 7 and 32 have no common factor, so 32 runs in a row end once at each place: 0, 7,
            // 14, 21, 28, 3 and so on.
            var end = run * 7 % Places;
            if (run % 5 == 0)
            {
                // Every fifth run starts after one that was cut off after 0, 1 or 2 seconds.
                // EndMove has to put the light on the end of that run at once, and the next run
                // starts from there.
                move.StartMove(run / Places);
                move.Update(run % 3);
                move.EndMove();
                Assert.Equal(run / Places, move.CurPos);
            }
            move.StartMove(end);
            var seconds = 0f;
            // The longest frame of 0.9 seconds may skip many places at once, and the run must
            // still end exactly on its place and in about the usual time.
            for (; move.Update(frame); seconds += frame)
                Assert.InRange(move.Lights, 1, CarMove.CarMoveFlashNum);
            Assert.Equal(end, move.CurPos);
            Assert.InRange(seconds, 2.5f, 12);
        }
    }

    [Fact]
    public void The_trail_grows_out_of_the_start_wherever_it_lies_and_the_last_places_are_crawled()
    {
        var move = new CarMove(new Random(1)) { Length = Places };
        move.StartMove(31);
        move.EndMove();
        // The run starts at 31, the last place, so that the trail lies across the seam between 31
        // and 0 while it grows.
        move.StartMove(10);
        List<int> lights = [];
        var crawl = 0f;
        while (move.Update(1 / 60f))
        {
            if (lights.Count == 0 || lights[^1] != move.Lights)
                lights.Add(move.Lights);
            // True only from the moment the fifth light appears until the trail shrinks. Light n
            // must then be n places behind the first: with the first at 3, the last light is at
            // 31, and (31 + 4) % 32 = 3.
            if (move.Lights == 5 && lights.Count == 5)
                Assert.All(Enumerable.Range(0, 5), light => Assert.Equal(move.CurPos, (move[light] + light) % Places));
            // Counts the time spent below speed 3, but only after the trail has begun to shrink.
            // The slow start would otherwise be counted as well.
            crawl += move.Speed < 3 && lights.Count > 5 ? 1 / 60f : 0;
        }
        Assert.Equal([1, 2, 3, 4, 5, 4, 3, 2, 1], lights);
        Assert.InRange(crawl, 0.4f, 1.1f);
    }

    [Fact]
    public void Nothing_tells_the_winner_before_the_light_does()
    {
        using var role = Sit();
        Bet(role, Orca, 10_000);
        Bet(role, Ray, 10_000);
        role.Client.Player.Step(1);
        // W stands for ten thousand: 1,000,000 less two bets of 10,000 is 980,000, or 98.0W.
        Assert.Equal("98.0W", Gold(role));

        // The hall's payment is received here, but the gold on the screen must stay at 98.0W until
        // the light stops. Only then does it become 980,000 + 250,000, or 123.0W.
        End(role, payment: 250_000);
        role.Client.Player.Step(2);
        Assert.Equal("98.0W", Gold(role));
        Assert.Null(role.Client.Stage.Find("Car/Gained"));
        role.Client.Player.Tap("Car/CloseBtn");
        Assert.Contains("wait until it is over", role.Box);

        role.Client.Player.Step(6);
        Assert.Equal("123.0W", Gold(role));
        Assert.Equal(["+25 W"], role.Client.Player.Texts("Car/Gained"));
    }

    /// <summary>
    /// The hall doesn't wait for a slow client: if the next round begins before the light has stopped, the client shows
    /// the result at once.
    /// </summary>
    [Fact]
    public void The_next_round_ends_the_run_and_pays_for_the_last_bets()
    {
        using var role = Sit(seen: 0.5f);
        Bet(role, Orca, 10_000);
        End(role, payment: 250_000);
        role.Client.Player.Step(1);
        // The light has run for only about a second. The new round has to finish the run, show
        // 1,000,000 - 10,000 + 250,000 as 124.0W, and still take a new bet, which the tap below
        // checks.
        role.Receive(CMD_LC_CarTableJoinBegin, new LC_Cmd_CarTableJoinBegin());
        role.Client.Player.Step(0.1f);
        Assert.Equal("124.0W", Gold(role));
        Assert.Equal(["+25 W"], role.Client.Player.Texts("Car/Gained"));

        role.Client.Player.Tap("Areas/Area4");
        Assert.Equal(Ray, role.FindSent<CL_Cmd_CarRoleBetGlobel>().Index);
    }

    [Fact]
    public void A_newcomer_sees_the_last_race_but_wins_nothing_in_it()
    {
        using var role = Sit(seen: 0);
        // The race shown on joining ended at the Orca's place. This bet belongs to the current
        // round, so it mustn't be paid when the light stops there.
        Bet(role, Orca, 10_000);
        role.Client.Player.Step(0.5f);
        Assert.Equal("99.0W", Gold(role));
        role.Client.Player.Step(9);
        Assert.Null(role.Client.Stage.Find("Car/Gained"));
    }

    [Fact]
    public void Who_comes_back_to_his_bets_during_the_race_sees_what_they_bring()
    {
        using var role = Sit();
        Bet(role, Orca, 10_000);
        // The hall reports state 2, a race in progress, and 10,000 in area 6, the Orca's. No
        // payment follows, so the gain shown has to come from the bets in this message: 25 times
        // 10,000.
        role.Receive(CMD_LC_CarRoleJoinTable, new LC_Cmd_CarRoleJoinTable
        {
            Result = true,
            TableStates = 2,
            TableStatesUpdateSec = 12,
            TableBetAreaGlobel = [0, 0, 0, 0, 0, 0, 10_000],
            TableGameSum = 1,
            TableResultLog = Orca,
            TableResultIndex = OrcasPlace,
        });
        role.Client.Player.Step(9);
        Assert.Equal(["+25 W"], role.Client.Player.Texts("Car/Gained"));
    }

    /// <summary>
    /// The log holds eight results. Some halls count on beyond eight rounds and overwrite the oldest result, so the
    /// newest isn't always the last one in it.
    /// </summary>
    [Theory]
    [InlineData(8, 0x0765_4321u, "3 4 5 6 7 0")]
    [InlineData(11, 0x0765_4321u, "6 7 0 1 2 3")]
    [InlineData(2, 0x0765_4321u, "1 2")]
    [InlineData(8, 0xF765_4321, "3 4 5 6 7")]
    public void The_history_ends_with_the_last_race_of_a_known_car(byte rounds, uint log, string cars)
    {
        using var role = new TestRole(new() { dwUserID = 7, dwGlobeNum = 1_000_000 });
        // The log holds one result in each hex digit, the first in the lowest. After 11 rounds,
        // rounds 9 to 11 have overwritten the digits 1, 2 and 3 at the bottom, so the order is 4 5
        // 6 7 0 1 2 3, of which the strip shows the last six. A digit that names no car, such as
        // F, is left out.
        role.Receive(CMD_LC_CarRoleJoinTable, new LC_Cmd_CarRoleJoinTable
        {
            Result = true,
            TableStates = 1,
            TableGameSum = rounds,
            TableResultLog = log,
        });
        role.Client.Step();
        var slots = role.Client.Stage.Find("HistoryStrip/Slots")!.Children.Where(static slot => slot.Shown);
        var shown = slots.Select(static slot => slot.Need<Engine.Widgets.Sprite>().Name[^1]);
        Assert.Equal(cars, string.Join(' ', shown));
    }

    /// <summary>
    /// The hall may count the track's positions on over several laps, or send 255 for a table that has had no race yet.
    /// </summary>
    [Fact]
    public void A_result_beyond_the_track_is_counted_on_from_its_start()
    {
        using var role = Sit();
        Bet(role, Orca, 10_000);
        // 14 + 7 * 32 = 238 still fits into a byte, and 238 % 32 = 14 is the Orca's place again.
        End(role, payment: 250_000, OrcasPlace + 7 * Places);
        role.Client.Player.Step(8);
        Assert.Equal(["+25 W"], role.Client.Player.Texts("Car/Gained"));
    }

    [Fact]
    public void Bets_beyond_all_gold_are_no_race()
    {
        using var role = Sit();
        Bet(role, Orca, 10_000);
        // The sums are too large to be real, so the client logs the message and shows no race. The
        // player's own bet has to survive this, since the next valid result must still pay for it.
        End(role, payment: 0, bets: ulong.MaxValue);
        role.Client.Player.Step(8);
        Assert.Null(role.Client.Stage.Find("Car/Gained"));
        Assert.Contains(role.Client.Host.Lines, static line => line.Contains("No car race"));
        End(role, payment: 250_000);
        role.Client.Player.Step(8);
        Assert.Equal(["+25 W"], role.Client.Player.Texts("Car/Gained"));
    }

    /// <summary>
    /// Joins while bets are open, with the Orca's place as the last result, which the client shows
    /// as a race. The default of 9 seconds lets that race finish. A smaller value leaves it running
    /// when the test goes on.
    /// </summary>
    private static TestRole Sit(float seen = 9)
    {
        var role = new TestRole(new() { dwUserID = 7, NickName = "Nemo", dwGlobeNum = 1_000_000 });
        role.Receive(CMD_LC_CarRoleJoinTable, new LC_Cmd_CarRoleJoinTable
        {
            Result = true,
            TableStates = 1,
            TableStatesUpdateSec = 20,
            TableResultIndex = OrcasPlace,
        });
        role.Client.Player.Step(seen);
        return role;
    }

    /// <summary>
    /// The hall may send larger sums of bets than any player could have. The gain then stays within the range of a
    /// long.
    /// </summary>
    [Fact]
    public void A_banker_gains_and_loses_no_more_than_a_number_can_say()
    {
        ulong[] totals = [ulong.MaxValue, ulong.MaxValue, 0];
        // Car 2 wins and nobody has bet on it, so the banker takes both full sums. Together they
        // are far beyond a long, and the gain has to stop at its largest value.
        Assert.Equal(
            long.MaxValue,
            CarResult.Of(new tagCarType { TypeID = 2, RateValue = 5 }, [0, 0, 0], totals, isBanker: true).Gain
        );
        // Here car 0 wins at a rate of 40, so the banker would owe many times what a long can
        // hold, and the loss has to stop at the smallest value.
        Assert.Equal(
            long.MinValue,
            CarResult.Of(new tagCarType { TypeID = 0, RateValue = 40 }, [0, 0, 0], totals, isBanker: true).Gain
        );
    }

    /// <summary>
    /// Sends what the hall sends for an accepted bet: first the confirmation, then the change of
    /// gold as a negative number. Both are needed, since the confirmation doesn't carry the new
    /// gold.
    /// </summary>
    private static void Bet(TestRole role, byte car, uint sum)
    {
        role.Receive(CMD_LC_CarRoleBetGlobel, new LC_Cmd_CarRoleBetGlobel
        {
            Index = car,
            AddGlobel = sum,
            Result = true,
        });
        role.Receive(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = -(int)sum });
    }

    /// <summary>
    /// The payment follows the result at once, as a change of gold. The bets parameter is put into
    /// each car's area as the table's total, not as the player's own bet.
    /// </summary>
    private static void End(TestRole role, int payment, byte place = OrcasPlace, ulong bets = 0)
    {
        role.Receive(CMD_LC_CarTableJoinEnd, new LC_Cmd_CarTableJoinEnd
        {
            TableResultIndex = place,
            TableBetAreaGlobel = [.. Enumerable.Repeat(bets, RoleCar.Cars)],
            BankerUserGlobelInfo = new(),
            BankerListGlobelInfo = [.. Enumerable.Range(0, 8).Select(static _ => new CarUserGlobelInfo())],
            VipGlobelInfo = [.. Enumerable.Range(0, 8).Select(static _ => new CarUserGlobelInfo())],
        });
        role.Receive(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = payment });
    }

    private static string Gold(TestRole role) => role.Client.Player.Texts("Own/Gold")[0];
}
