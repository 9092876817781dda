/*
 * Steps a GobalTimeDelay by hand with Update and compares the recorded calls, so no real time
 * passes.
 */
namespace Dorvane.Client.Tests.App;

public class GobalTimeDelayTests
{
    private readonly GobalTimeDelay m_Delays = new();
    private readonly List<string> m_Calls = [];

    [Fact]
    public void Of_two_calls_due_together_the_later_added_runs_first_and_may_clear_the_rest()
    {
        m_Delays.AddDelay(() => m_Calls.Add("a"), 0.5f);
        m_Delays.AddDelay(() => m_Calls.Add("b"), 0.5f);
        m_Delays.Update(0.3f);
        m_Delays.Update(0.3f);
        Assert.Equal(["b", "a"], m_Calls);

        // Clear is added last, so it runs first and removes the other call although that is due
        // too. The second Update shows that the call isn't just put off.
        m_Delays.AddDelay(() => m_Calls.Add("never"), 0);
        m_Delays.AddDelay(m_Delays.Clear, 0);
        m_Delays.Update(1);
        m_Delays.Update(1);
        Assert.Equal(["b", "a"], m_Calls);
    }

    [Fact]
    public void A_repeated_call_runs_at_its_period_and_not_at_its_end()
    {
        var runs = new List<int>();
        var update = 0;
        m_Delays.AddUpdate(() => runs.Add(update), 2, 0, 0.5f);
        for (update = 1; update <= 9; update++)
            m_Delays.Update(0.25f);
        // Update 1 runs it, then two updates of 0.25 make up each period of 0.5. Update 9 would be
        // next, but by then the 2 seconds are over.
        Assert.Equal([1, 3, 5, 7], runs);
    }
}
