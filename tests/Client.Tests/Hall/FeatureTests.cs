/*
 * Puts a small feature of its own, Wager, into a TestHall and checks what the hall does around it:
 * undoing failed turns, keeping records, turning away callers and beginning a new day. Browse
 * calls a page of the feature, for a guest if one is given, while hall.Do runs a piece of code as
 * a turn without a page. What the hall sends to a guest piles up in Heard, and Hear takes a
 * command out of it, so a later check of Heard sees what is left.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;

namespace Dorvane.Client.Tests;

/// <summary>Tests what every feature of the hall can rely on, such as transactions and stored records.</summary>
public class FeatureTests
{
    [Fact]
    public void A_turn_that_fails_has_changed_nothing_and_only_the_log_tells_of_it()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var ned = hall.LogOn("ned_land");
        _ = new Wager(hall.Hall);
        Assert.Equal("1", hall.Browse("/wager?winner=ned_land", nemo));
        // The gold command carries the change, the one for diamonds the new balance: 100 at the
        // start plus 5.
        Assert.Equal(-100, nemo.Hear<LC_Cmd_ChangeRoleGlobe>().dwGlobeNum);
        Assert.Equal(105, (int)ned.Hear<LC_Cmd_ChangeRoleCurrency>().dwCurrencyNum);

        Assert.False(hall.Hall.HasFailed);
        // The page fails only when it pays the unknown winner. By then it has taken 100 gold,
        // counted a second bet and added a name to the log.
        Assert.Throws<NullReferenceException>(() => hall.Browse("/wager?winner=nobody", nemo));
        Assert.Contains(nameof(NullReferenceException), Assert.Single(hall.Host.Lines));
        Assert.True(hall.Hall.HasFailed);
        Assert.Empty(nemo.Heard);
        Assert.Equal((19_900u, 100u), (nemo.Player.Role.dwGlobeNum, nemo.Player.Role.dwCurrencyNum));
        // If the failed bet were still counted, this would be 3.
        Assert.Equal("2", hall.Browse("/wager?winner=ned_land", nemo));
    }

    [Fact]
    public void Records_outlast_the_hall_and_those_of_a_day_end_with_it()
    {
        var book = Path.Combine(Path.GetTempPath(), $"dorvane-{Guid.NewGuid()}.db");
        for (var bet = 1; bet < 4; bet++)
        {
            // Each pass closes its hall before the next one opens the same book.
            using var hall = new TestHall(book: book);
            _ = new Wager(hall.Hall);
            if (bet == 3)
                hall.StepToNextDay();
            Assert.Equal(bet == 3 ? "1" : $"{bet}", hall.Browse("/wager?winner=captain_nemo", hall.LogOn()));
            Assert.Equal($"{bet}", hall.Browse("/wagers"));
        }
        File.Delete(book);
    }

    [Fact]
    public void Nobody_answers_for_another_feature_or_another_player()
    {
        using var hall = new TestHall();
        _ = new Wager(hall.Hall);
        Assert.Throws<InvalidOperationException>(() => new Wager(hall.Hall));
        var nemo = hall.LogOn();
        var ned = hall.LogOn("ned_land");
        // The handler of this page takes a player, so without one there is no answer. The page
        // /wagers needs none.
        Assert.Null(hall.Browse("/wager?winner=ned_land"));
        Assert.Null(hall.Browse($"/wager?winner=ned_land&userID={nemo.Player.ID}&webToken={ned.WebToken}"));
    }

    [Fact]
    public void Money_stays_within_its_bounds_and_clients_hear_what_really_changed()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        hall.Do(() =>
        {
            Assert.False(nemo.Player.Take(Goods.Gold, 20_001));
            Assert.True(nemo.Player.Take(Goods.Gold, 20_000));
            nemo.Player.Give(Goods.Gold, uint.MaxValue - 1);
            nemo.Player.Give(Goods.Gold, 500);
        });
        Assert.Equal(uint.MaxValue, nemo.Player.Role.dwGlobeNum);
        // The changes are -20,000, then uint.MaxValue - 1, then only 1 of the 500, as no more
        // fits. The refused payment adds nothing to the sum.
        Assert.Equal(
            uint.MaxValue - 20_000L,
            nemo.Heard.OfType<LC_Cmd_ChangeRoleGlobe>().Sum(static change => (long)change.dwGlobeNum)
        );
    }

    /// <summary>The game's day begins at five in the morning, not at midnight.</summary>
    [Fact]
    public void With_the_games_day_daily_counts_begin_anew_for_those_here_and_those_away()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var ned = hall.LogOn("ned_land");
        hall.Do(() =>
        {
            nemo.Player.Role.benefitCount = 3;
            ned.Player.Role.benefitCount = 3;
        });
        ned.HangUp();

        // The clock starts at noon, so five o'clock is 17 hours away. The steps of 50 and 12
        // seconds end just before and just after it.
        hall.Host.Time.Step(TimeSpan.FromHours(17) - TimeSpan.FromMinutes(1));
        hall.Step(50);
        Assert.Empty(nemo.Heard.OfType<LC_Cmd_DayChange>());
        hall.Step(12);
        // The first command only corrects the client's clock: daylight saving time may have begun since the player
        // logged on.
        Assert.Equal([false, true], nemo.Heard.OfType<LC_Cmd_DayChange>().Select(static change => change.IsDayUpdate));
        // Ned's old object keeps its 3 while he is away. His count begins anew when he logs on.
        Assert.Equal((0, 3), (nemo.Player.Role.benefitCount, ned.Player.Role.benefitCount));
        Assert.Equal(0, hall.LogOn("ned_land").Player.Role.benefitCount);
    }

    private sealed class Wager : Feature
    {
        public Wager(LocalHall.Hall hall)
            : base(hall)
        {
            OnPage("/wagers", _ => $"{State<Log>().Winners.Count}");
            OnPage("/wager", (player, call) =>
            {
                player.Take(Goods.Gold, 100);
                player.Today<Count>().Bets++;
                State<Log>().Winners.Add(call["winner"]);
                // For an unknown name this throws. It has to come after the other changes, or the
                // test would have nothing to see undone.
                hall.Accounts.Find(call["winner"])!.Give(Goods.Diamonds, 5);
                return $"{player.Today<Count>().Bets}";
            });
        }

        /// <summary>
        /// One record for the whole hall, which also outlasts the day.
        /// </summary>
        private sealed class Log
        {
            public List<string> Winners { get; } = [];
        }

        /// <summary>
        /// One record per player, which begins at 0 again on the next day.
        /// </summary>
        private sealed class Count
        {
            public int Bets;
        }
    }
}
