using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>Shows a table's fish: a body for each that is on its way.</summary>
public sealed class FishView
{
    private readonly SceneFishMgr m_Fish;
    private readonly Func<byte, Relief?> m_Bodies;
    private readonly FishShadows m_Shadows;
    private readonly Node m_Shoal;
    private readonly Node m_Rehearsal;
    private readonly Dictionary<Fish, Body> m_Shown = [];

    /// <param name="bodies">By kind; a fish without one stays unseen.</param>
    public FishView(SceneFishMgr fish, Node world, Func<byte, Relief?> bodies)
    {
        (m_Fish, m_Bodies) = (fish, bodies);
        m_Shadows = new(world);
        m_Shoal = new("Shoal", world);
        m_Shoal.Add(new Shoal());
        m_Rehearsal = new("Rehearsal", world);
        m_Rehearsal.Add(new Shoal());
        fish.Launched += Show;
        fish.Destroyed += Hide;
    }

    /// <summary>
    /// Has a kind's body and its skins drawn beyond the edge until the fish swim: the graphics card takes some milliseconds for each at first, and nobody minds
    /// them while the room opens.
    /// </summary>
    public void Rehearse(byte kind)
    {
        if (m_Bodies(kind) is not { } body)
            return;
        foreach (var skin in FishSkins.FirstSeenOn(kind))
            new Node("", m_Rehearsal) { Place = Lens.ToWorld(new(0, Stage.Height), 500) }.Add(new Swimmer(body) { Wash = FishSkins.Show(skin, 0, m_Shoal.Stage!.Gallery) });
    }

    /// <summary>Once a frame, after the fish have moved.</summary>
    public void Update(float delta)
    {
        m_Rehearsal.Drop();
        m_Shadows.Clear();
        foreach (var (fish, body) in m_Shown)
        {
            Update(fish, body, delta);
            if (body.Swimmer.Node.Shown)
                m_Shadows.Add(fish);
        }
    }

    public void Shutdown()
    {
        m_Fish.Launched -= Show;
        m_Fish.Destroyed -= Hide;
        m_Shown.Clear();
        m_Shoal.Drop();
        m_Rehearsal.Drop();
        m_Shadows.Shutdown();
    }

    private static void Update(Fish fish, Body body, float delta)
    {
        var (swimmer, node) = (body.Swimmer, body.Swimmer.Node);
        node.Shown = fish.Position.Z > 0;
        if (!node.Shown)
            return;
        (node.Place, node.Turn, node.Scale) = (fish.Position, fish.Rotation, new(Math.Max(fish.Data.Size.X, fish.Data.Size.Y) * fish.Scale));

        // A taunt leads back to swimming by itself, and begins again as long as the fish taunts.
        var clip = (ReliefClip)fish.Clip;
        if (clip != body.Clip || clip == ReliefClip.Taunt && swimmer.Clip == ReliefClip.Swim)
            swimmer.Play(clip);
        body.Clip = clip;
        swimmer.Advance(delta * fish.ActionSpeed);
        swimmer.Wash = FishSkins.Show(fish.Blend, fish.BlendFactor, node.Stage!.Gallery);
    }

    private void Show(Fish fish)
    {
        if (m_Bodies(fish.FishType) is not { } body)
            return;
        var node = new Node(fish.FishID.ToString(), m_Shoal) { Shown = false };
        m_Shown[fish] = new(node.Add(new Swimmer(body) { Start = fish.SwimStart * body.Motion.Seconds(ReliefClip.Swim) }));
    }

    private void Hide(Fish fish, FishEnd end)
    {
        if (m_Shown.Remove(fish, out var body))
            body.Swimmer.Node.Drop();
    }

    private sealed class Body(Swimmer swimmer)
    {
        public Swimmer Swimmer => swimmer;

        /// <summary>The fish's last clip, to notice a new one.</summary>
        public ReliefClip Clip { get; set; }
    }
}
