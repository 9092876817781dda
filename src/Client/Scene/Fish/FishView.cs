using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>Draws the fish of a table, with their shadows.</summary>
public sealed class FishView
{
    private readonly SceneFishMgr m_Fish;
    private readonly Func<byte, Relief?> m_Bodies;
    private readonly FishShadows m_Shadows;
    private readonly Node m_Shoal;
    private readonly Node m_Rehearsal;
    private readonly Dictionary<Fish, ShownFish> m_Shown = [];

    /// <param name="bodies">Returns the body of a kind of fish; a fish whose kind has none isn't drawn.</param>
    public FishView(SceneFishMgr fish, Node world, Func<byte, Relief?> bodies)
    {
        m_Fish = fish;
        m_Bodies = bodies;
        m_Shadows = new(world);
        m_Shoal = new("Shoal", world);
        m_Shoal.Add(new Shoal());
        m_Rehearsal = new("Rehearsal", world);
        m_Rehearsal.Add(new Shoal());
        fish.Launched += Show;
        fish.Destroyed += Hide;
    }

    /// <summary>
    /// Draws a kind's body outside the screen, in each look that <see cref="FishSkins.FirstSeenOn"/> returns, until the
    /// first <see cref="Update(float)"/>. The graphics card needs some milliseconds to draw each for the first time,
    /// which nobody notices while the room opens.
    /// </summary>
    public void Rehearse(byte kind)
    {
        if (m_Bodies(kind) is not { } body)
            return;

        var aboveScreen = Lens.ToWorld(new(0, Stage.Height), depth: 500);
        foreach (var skin in FishSkins.FirstSeenOn(kind))
        {
            var node = new Node("", m_Rehearsal) { Place = aboveScreen };
            var swimmer = node.Add(new Swimmer(body));
            swimmer.Wash = FishSkins.Show(skin, 0, m_Shoal.Stage!.Gallery);
        }
    }

    /// <summary>Call once a frame, after the fish have moved.</summary>
    public void Update(float delta)
    {
        m_Rehearsal.Drop();
        m_Shadows.Clear();
        foreach (var (fish, shown) in m_Shown)
        {
            Update(fish, shown, delta);
            if (shown.Swimmer.Node.Shown)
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

    private static void Update(Fish fish, ShownFish shown, float delta)
    {
        var swimmer = shown.Swimmer;
        var node = swimmer.Node;
        node.Shown = fish.Position.Z > 0;
        if (!node.Shown)
            return;

        node.Place = fish.Position;
        node.Turn = fish.Rotation;
        var longerSide = Math.Max(fish.Data.Size.X, fish.Data.Size.Y);
        node.Scale = new(longerSide * fish.Scale);

        // The taunting clip ends by itself and returns to swimming. Restart it as long as the fish taunts.
        var clip = (ReliefClip)fish.Clip;
        var hasTauntEnded = clip == ReliefClip.Taunt && swimmer.Clip == ReliefClip.Swim;
        if (clip != shown.Clip || hasTauntEnded)
            swimmer.Play(clip);
        shown.Clip = clip;
        swimmer.Advance(delta * fish.ActionSpeed);
        swimmer.Wash = FishSkins.Show(fish.Blend, fish.BlendFactor, node.Stage!.Gallery);
    }

    private void Show(Fish fish)
    {
        if (m_Bodies(fish.FishType) is not { } body)
            return;
        var node = new Node(fish.FishID.ToString(), m_Shoal) { Shown = false };
        var start = fish.SwimStart * body.Motion.Seconds(ReliefClip.Swim);
        var swimmer = node.Add(new Swimmer(body) { Start = start });
        m_Shown[fish] = new(swimmer);
    }

    private void Hide(Fish fish, FishEnd end)
    {
        if (m_Shown.Remove(fish, out var shown))
            shown.Swimmer.Node.Drop();
    }

    private sealed class ShownFish(Swimmer swimmer)
    {
        public Swimmer Swimmer => swimmer;

        /// <summary>The clip that was played last, to detect a change.</summary>
        public ReliefClip Clip { get; set; }
    }
}
