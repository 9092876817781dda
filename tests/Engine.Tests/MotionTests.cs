/*
 * Tests how motions change a node's scale, alpha and place while the stage is stepped by hand.
 * xUnit makes a new instance for each test, so no test sees the node or the motions of another.
 * The Done callbacks and the stage's Failed event show how a motion ended.
 */
using System.Numerics;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Tests;

public class MotionTests
{
    private readonly Stage m_Stage = new(new HeadlessHost());
    private readonly Node m_Node;

    public MotionTests() => m_Node = new("Node", m_Stage.Windows);

    [Fact]
    public void A_motion_starts_at_its_start_and_a_second_of_its_kind_replaces_it()
    {
        var ended = 0;
        m_Stage.Motions.Scale(m_Node, new(0.5f), Vector3.One, 1, new(Done: () => ended++));
        Assert.Equal(0.5f, m_Node.Scale.X);

        m_Stage.Step(0.5f);
        Assert.Equal(0.75f, m_Node.Scale.X);

        // Null starts from the present value, so half of the way from 0.75 to 2 gives 0.75 + 1.25
        // * 0.5 = 1.375. The final count of 10 shows that the replaced motion's Done, which would
        // add 1, never ran.
        m_Stage.Motions.Scale(m_Node, null, new(2), 1, new(Done: () => ended += 10));
        m_Stage.Step(0.5f);
        Assert.Equal(1.375f, m_Node.Scale.X);
        m_Stage.Step(0.6f);
        m_Stage.Step(0.6f);
        Assert.Equal((2f, 10), (m_Node.Scale.X, ended));
    }

    [Fact]
    public void Hidden_nodes_stay_as_they_are_and_paused_time_holds_everything()
    {
        m_Node.Shown = false;
        // On a hidden node not even the start value is set, so Alpha stays 1 instead of becoming
        // 0. A null node is accepted too.
        m_Stage.Motions.Alpha(m_Node, 0, 1, 1);
        m_Stage.Motions.Alpha(null, 0, 1, 1);
        Assert.Equal(1, m_Node.Alpha);

        m_Node.Shown = true;
        m_Stage.Motions.Alpha(m_Node, 0, 1, 1);
        m_Stage.TimeScale = 0;
        m_Stage.Step(5);
        Assert.Equal(0, m_Node.Alpha);
    }

    [Fact]
    public void What_a_motions_end_sets_off_may_fail_and_the_frame_goes_on()
    {
        var faults = new List<string>();
        var other = new Node("Other", m_Stage.Windows);
        m_Stage.Failed += fault => faults.Add(fault.Message);
        // Both motions last equally long, so this fault comes up when the other one is due to
        // reach 1.
        m_Stage.Motions.Alpha(m_Node, 0, 1, 1, new(Done: () => throw new InvalidOperationException("no reward")));
        m_Stage.Motions.Alpha(other, 0, 1, 1);
        m_Stage.Step(1);
        m_Stage.Step(1);
        Assert.Equal(1, other.Alpha);
        Assert.Equal(["no reward"], faults);
    }

    [Fact]
    public void A_dropped_node_takes_its_motions_along()
    {
        m_Stage.Motions.Place(m_Node, null, new(1), 1, new(Done: () => Assert.Fail("It ended after all.")));
        m_Node.Drop();
        m_Stage.Step(2);
        Assert.False(m_Stage.Motions.IsRunning(m_Node, MotionKind.Place));
    }
}
