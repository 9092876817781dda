/*
 * Tests routines and delayed actions, which the schedule runs for an owner node while the stage is
 * stepped. Routines are iterators that yield what they wait for, and they log their progress in
 * m_Seen, so each test compares one list for both order and count. Their finally blocks show when
 * a routine is ended from outside, since a suspended iterator runs them only when it is disposed.
 */
using Dorvane.Engine.Headless;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Tests;

public class ScheduleTests
{
    private readonly Stage m_Stage = new(new HeadlessHost());
    private readonly List<string> m_Seen = [];

    [Fact]
    public void A_routine_runs_to_its_first_wait_at_once_and_then_as_its_waits_say()
    {
        IEnumerable<Wait> Walk()
        {
            m_Seen.Add("start");
            yield return Wait.EndOfFrame;
            m_Seen.Add("end of frame");
            yield return Wait.Frame;
            m_Seen.Add("frame");
            yield return Wait.Seconds(0.25f);
            m_Seen.Add("quarter");
        }

        m_Stage.Schedule.Run(m_Stage.Windows, Walk());
        Assert.Equal(["start"], m_Seen);

        // Each step first completes the previous frame, and then starts the next one.
        int[] seenAfter = [3, 3, 3, 4];
        foreach (var count in seenAfter)
        {
            m_Stage.Step(0.1f);
            Assert.Equal(count, m_Seen.Count);
        }
    }

    [Fact]
    public void A_routine_that_waits_for_another_goes_on_in_the_frame_in_which_that_ends()
    {
        var window = new Node("Window", m_Stage.Windows);
        m_Stage.Schedule.Run(window, Outer());
        Assert.Equal(["outer", "inner"], m_Seen);

        m_Stage.Step(0.1f);
        // One step ends the first Inner, resumes Outer and runs the second Inner up to its wait,
        // so no frame is lost between them.
        Assert.Equal(["inner ends", "outer goes on", "inner"], m_Seen[2..]);

        window.Drop();
        m_Stage.Step(0.1f);
        // Dropping the owner ends the waiting routines from the inside out: Inner cleans up before
        // Outer, as with nested calls.
        Assert.Equal(["inner ends", "outer ends"], m_Seen[5..]);

        IEnumerable<Wait> Outer()
        {
            try
            {
                m_Seen.Add("outer");
                yield return Wait.For(Inner());
                m_Seen.Add("outer goes on");
                yield return Wait.For(Inner());
            }
            finally
            {
                m_Seen.Add("outer ends");
            }
        }

        IEnumerable<Wait> Inner()
        {
            try
            {
                m_Seen.Add("inner");
                yield return Wait.Frame;
            }
            finally
            {
                m_Seen.Add("inner ends");
            }
        }
    }

    /// <summary>
    /// Near 40,000 neighbouring floats lie about 0.004 apart, so a float sum of seconds would
    /// swallow steps of 0.001. The 1,010 small steps add 1.01 seconds to 39,999, which is just
    /// enough if each one counts.
    /// </summary>
    [Fact]
    public void Even_the_frames_of_a_long_wait_count()
    {
        m_Stage.Schedule.After(40_000, m_Stage.Windows, () => m_Seen.Add("over"));
        m_Stage.Step(39_999);
        for (var frame = 0; frame < 1_010; frame++)
            m_Stage.Step(0.001f);
        Assert.Equal(["over"], m_Seen);
    }

    [Fact]
    public void What_belongs_to_an_owner_ends_with_it_and_cleans_up()
    {
        IEnumerable<Wait> Forever()
        {
            try
            {
                while (true)
                    yield return Wait.Frame;
            }
            finally
            {
                m_Seen.Add("cleaned up");
            }
        }

        var window = new Node("Window", m_Stage.Windows);
        m_Stage.Schedule.Run(window, Forever());
        m_Stage.Schedule.After(0.1f, window, () => m_Seen.Add("too late"));
        m_Stage.Schedule.After(0.1f, m_Stage.Windows, () => m_Seen.Add("in time"));

        // The step of a whole second is far beyond the delay of 0.1, so "too late" is missing only
        // because its owner is gone.
        window.Drop();
        m_Stage.Step(1);
        Assert.Equal(["cleaned up", "in time"], m_Seen);
    }

    [Fact]
    public void A_routine_that_throws_is_reported_and_the_others_go_on()
    {
        m_Stage.Failed += fault => m_Seen.Add(fault.Message);
        // The failing action is scheduled first, so "whole" shows that its fault doesn't stop what
        // comes after it.
        m_Stage.Schedule.After(0, m_Stage.Windows, () => throw new InvalidOperationException("broken"));
        m_Stage.Schedule.After(0, m_Stage.Windows, () => m_Seen.Add("whole"));

        m_Stage.Step(0.1f);
        m_Stage.Step(0.1f);
        Assert.Equal(["broken", "whole"], m_Seen);
    }
}
