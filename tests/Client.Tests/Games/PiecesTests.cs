/*
 * Checks small pieces that sub-games share: an amount that counts up or down, the step of a bet,
 * notices that are held back, help pages and the sound window. Every test gets its own TestRole,
 * whose client supplies the stage, the frames and the player's taps, and Dispose ends it
 * afterwards. GlobalAudioMgr and GlobalHallUIMgr are reached through their single instances, so
 * what a test sets there is shared state and not its own.
 */
using Dorvane.Client.Games;
using Dorvane.Client.Resources;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Tests.Games;

/// <summary>Tests the parts that the sub-games have in common.</summary>
public sealed class PiecesTests : IDisposable
{
    private readonly TestRole m_Role = new();

    public void Dispose() => m_Role.Dispose();

    /// <summary>
    /// A step of one gives two values and a way of 101 gives 46, so a short way repeats no number
    /// and a long one is thinned out. The last row spans more than a long can hold: a plain to -
    /// from would overflow and turn the direction round.
    /// </summary>
    [Theory]
    [InlineData(1000, 1000, 1)]
    [InlineData(1000, 1001, 2)]
    [InlineData(1000, 1101, 46)]
    [InlineData(500, 0, 46)]
    [InlineData(long.MinValue, long.MaxValue, 46)]
    public void An_amount_runs_straight_to_its_end_and_never_beyond(long from, long to, int values)
    {
        var shown = new List<long>();
        var isOver = false;
        CountUp.Run(m_Role.Client.Stage.World, from, to, shown.Add, () => isOver = true);
        m_Role.Client.Step(46);
        Assert.True(isOver);
        Assert.Equal(values, shown.Count);
        Assert.Equal((from, to), (shown[0], shown[^1]));
        Assert.Equal(from < to ? shown.Order() : shown.OrderDescending(), shown);
    }

    [Fact]
    public void A_chosen_bet_is_there_again_until_another_player_may_come()
    {
        var bet = new BetSteps();
        bet.Begin(5, usual: 2);
        Assert.Equal(2, bet.Step);
        bet.Change(9);
        // The 9 was cut to the highest step, 5. The next Begin cuts it again, to 4, and only
        // Forget brings back the usual 2.
        Assert.Equal(5, bet.Step);
        bet.Begin(4, usual: 2);
        Assert.Equal(4, bet.Step);
        bet.Forget();
        bet.Begin(5, usual: 2);
        Assert.Equal(2, bet.Step);
    }

    [Fact]
    public void The_own_win_is_told_when_the_player_has_seen_it()
    {
        var told = new List<string>();
        GlobalHallUIMgr.Instance.ShowSystemNotice = notice => told.Add(notice.StrNotic);
        var notices = new HeldNotices();
        notices.Tell("Nemo", new() { StrNotic = "mine" });
        notices.Tell("Dory", new() { StrNotic = "hers" });
        notices.Tell("Nemo", new() { StrNotic = "mine again" });
        Assert.Equal(["hers"], told);
        notices.Release();
        // A second release must find nothing left, or the player's notices would be told twice.
        notices.Release();
        Assert.Equal(["hers", "mine", "mine again"], told);
    }

    [Fact]
    public void After_the_last_page_comes_the_first_and_before_the_first_none()
    {
        Node[] all = [new(), new(), new()];
        var back = new Node();
        var pages = new HelpPages(all, back: back);
        var seen = new List<int>();
        foreach (var turn in (Action[])[pages.Previous, pages.Next, pages.Next, pages.Next, pages.Next, pages.Previous])
        {
            turn();
            // Single also fails if no page or more than one is shown.
            seen.Add(Array.IndexOf(all, all.Single(page => page.Shown)));
            Assert.Equal(seen[^1] > 0, back.Shown);
        }
        Assert.Equal([0, 1, 2, 0, 1, 0], seen);
    }

    [Fact]
    public void Sound_changes_at_once_and_stays_when_the_player_closes_the_window()
    {
        var window = new MiniGame_Settting();
        window.OpenUI(OpenUIStyle.None);
        m_Role.Client.Player.Drag("Music/Slider", new(200, 0));
        Assert.Equal(1, GlobalAudioMgr.Instance.Value);
        m_Role.Client.Player.Tap("CloseBtn");

        // Overwrites the live value, so that the 1 below can only come from what was stored.
        GlobalAudioMgr.Instance.SetMusicVolue(0);
        Assert.True(GlobalAudioMgr.Instance.LoadAudioValue());
        Assert.Equal(1, GlobalAudioMgr.Instance.Value);
    }
}
