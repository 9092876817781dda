/*
 * Tests the tree of nodes: when behaviours on templates and copies come to life, how places add up
 * through parents, and what a missing child leads to. Counter writes down the calls it gets, so a
 * test can compare their order after stepping the stage.
 */
using System.Numerics;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Tests;

public class NodeTests
{
    private readonly Stage m_Stage = new(new HeadlessHost());

    private sealed class Counter : Behaviour
    {
        public List<string> Calls { get; private set; } = [];

        /// <summary>
        /// Gives the copy a list of its own, so that its calls can't turn up in the list of the
        /// original, which has to stay empty.
        /// </summary>
        protected override void Copied()
        {
            base.Copied();
            Calls = [];
        }

        protected override void Start() => Calls.Add("start");

        protected override void Update(float seconds) => Calls.Add("update");

        protected override void Dropped() => Calls.Add("dropped");
    }

    [Fact]
    public void A_template_sleeps_and_its_copy_lives_from_its_first_visible_frame()
    {
        var template = new Node("Row");
        var original = new Node("Counter", template).Add(new Counter());
        var copy = template.CopyUnder(m_Stage.Windows);
        var counter = copy.Find("Counter")!.Need<Counter>();

        // Steps that pass while the copy is hidden must not even start it.
        copy.Shown = false;
        m_Stage.Step(0.1f);
        Assert.Empty(counter.Calls);

        copy.Shown = true;
        m_Stage.Step(0.1f);
        copy.Drop();
        m_Stage.Step(0.1f);
        Assert.Equal(["start", "update", "dropped"], counter.Calls);
        Assert.Empty(original.Calls);
        Assert.True(counter.Node is { Gone: true, Visible: false });
    }

    [Fact]
    public void A_node_moves_with_its_parents()
    {
        var parent = new Node("Parent", m_Stage.World) { Place = new(10, 0, 0) };
        var child = new Node("Child", parent) { Place = new(1, 2, 3) };
        Assert.Equal(new Vector3(11, 2, 3), child.World.Translation);

        parent.Scale = new(2);
        parent.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2);
        // The child's place is scaled first, then turned, then moved: (1, 2, 3) becomes (2, 4, 6),
        // a quarter turn about Z makes it (-4, 2, 6), and the parent's 10 gives (6, 2, 6).
        // Rounding removes the float error of the turn.
        var at = child.World.Translation;
        Assert.Equal((6f, 2f, 6f), (MathF.Round(at.X, 4), MathF.Round(at.Y, 4), MathF.Round(at.Z, 4)));
    }

    [Fact]
    public void A_missing_child_is_named_with_its_full_path()
    {
        var window = new Node("Shop", m_Stage.Windows);
        // The indexer throws for a child that isn't there, while Find answers null.
        var fault = Assert.Throws<ArgumentOutOfRangeException>(() => window[2]);
        Assert.Contains("Windows/Shop", fault.Message);
        Assert.Null(window.Find("Center/Line/3"));
    }
}
