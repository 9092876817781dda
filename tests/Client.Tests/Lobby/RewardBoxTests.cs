/*
 * Checks the boxes that Rewards opens, from the request to the texts a player reads and the
 * callbacks that follow. The constructor puts two known rewards into the shared FishConfig once
 * the client is at the log-on screen. The tests then request boxes, tap OK and step the client,
 * and read the open box through Sums.
 */
using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.Lobby;

public class RewardBoxTests : IDisposable
{
    private readonly TestClient m_Client = new TestClient().ToLogOn();

    /// <summary>
    /// Field initializers run before this body, so these tables replace whatever the client's start
    /// left in the shared configuration.
    /// </summary>
    public RewardBoxTests() =>
        FishConfig.Instance.m_RewardConfig = new()
        {
            RewardMap = new()
            {
                [1] = new(1, [new(101, 5, 0), new(102, 10, 0)]),
                [2] = new(2, [new(200, 1250, 0), new(101, 99, 0)]),
            },
        };

    /// <summary>
    /// The stage is searched anew on each access, so the same expression describes whichever box is
    /// open at that moment.
    /// </summary>
    private IEnumerable<string> Sums => m_Client.Player.Texts("TipBox_0/Items");

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void Two_rewards_share_a_box_of_three_things()
    {
        Rewards.Show([1, 2], TipBox_0_ZiTi.Sign, 2, null);
        // Reward 1 gives two entries and reward 2 one more. Its second entry, 99 of item 101,
        // would be the fourth and is left out. 1250 of item 200 reads as 12.50.
        Assert.Equal(["5x2", "10x2", "12.50x2"], Sums);
    }

    [Fact]
    public void A_second_box_waits_until_the_first_is_taken_and_each_calls_back_once()
    {
        var calls = new List<string>();
        Rewards.Show(1, TipBox_0_ZiTi.Sign, 1, () => calls.Add("first"));
        // No step lies between this request and the one before, so it is dropped, and its callback
        // must stay out of the list to the end.
        Rewards.Show(2, TipBox_0_ZiTi.Sign, 1, () => calls.Add("one too many in a frame"));
        Rewards.Show([new tagItemOnce(101, 7, 0)], TipBox_0_ZiTi.Mission, () => calls.Add("second"));
        m_Client.Player.Step(1);
        Assert.Equal(["5", "10"], Sums);

        m_Client.Player.Tap("TipBox_0/OK");
        m_Client.Player.Step(1);
        Assert.Equal(["7"], Sums);
        Assert.Equal(["first"], calls);

        m_Client.Player.Tap("TipBox_0/OK");
        m_Client.Player.Step(1);
        Assert.Null(m_Client.Stage.Find("TipBox_0"));
        Assert.Equal(["first", "second"], calls);
    }

    [Fact]
    public void A_reward_that_no_table_knows_opens_no_box_and_holds_nothing_up()
    {
        Rewards.Show(77, TipBox_0_ZiTi.Sign, end: static () => Rewards.Show(1, TipBox_0_ZiTi.Sign));
        Rewards.Show(77, TipBox_0_ZiTi.Sign);
        // No step has run yet, so the callback of the unknown reward must have been called within
        // Show itself.
        Assert.Equal(["5", "10"], Sums);
        Assert.Single(m_Client.Host.Lines, line => line.Contains("reward 77"));
    }

    /// <summary>The daily and the monthly reward are shown one after the other in this way.</summary>
    [Fact]
    public void What_follows_a_box_may_open_the_next()
    {
        Rewards.Show(1, TipBox_0_ZiTi.Sign, 1, static () => Rewards.Show(2, TipBox_0_ZiTi.Sign));
        m_Client.Player.Step(1);
        m_Client.Player.Tap("TipBox_0/OK");
        m_Client.Player.Step(1);
        Assert.Equal(["12.50", "99"], Sums);
    }
}
