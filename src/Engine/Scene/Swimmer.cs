using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Scene;

/// <summary>
/// An animated creature. The longer side of its body is one unit of its node, and its head points along x. It is drawn
/// by a <see cref="Shoal"/> on the parent node.
/// </summary>
public sealed class Swimmer(Relief body) : Component
{
    private float m_SwimmingSeconds;
    private float m_ClipSeconds;

    public Relief Body { get; } = body;

    public ReliefClip Clip { get; private set; }

    /// <summary>The current colour effect, such as the flash of a hit or ice.</summary>
    public Wash Wash { get; set; }

    /// <summary>
    /// Sets how many seconds the creature has already been swimming, so that the fish of a school don't all beat their
    /// tails together.
    /// </summary>
    public float Start
    {
        set => m_SwimmingSeconds = value;
    }

    public void Play(ReliefClip clip)
    {
        Clip = clip;
        m_ClipSeconds = 0;
    }

    /// <summary>Advances the animation. After a taunt or an attack, the creature swims again.</summary>
    public void Advance(float seconds)
    {
        m_SwimmingSeconds += seconds;
        m_ClipSeconds += seconds;
        var returnsToSwimming = Clip is ReliefClip.Taunt or ReliefClip.Attack;
        if (returnsToSwimming && m_ClipSeconds >= Body.Motion.Seconds(Clip))
            Clip = ReliefClip.Swim;
    }

    internal void Draw(ICanvas canvas)
    {
        var pose = Body.Motion.At(m_SwimmingSeconds, Clip, m_ClipSeconds);
        canvas.Body(Body, pose.Stand * Node.World, pose, Wash);
    }
}
