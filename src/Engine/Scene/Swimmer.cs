using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Scene;

/// <summary>A creature on its node: the longer side of its body is one unit of the node, its head looks along x. A <see cref="Shoal"/> above it draws it.</summary>
public sealed class Swimmer(Relief body) : Component
{
    private float m_Swimming;
    private float m_ClipSeconds;

    public Relief Body { get; } = body;

    public ReliefClip Clip { get; private set; }

    /// <summary>A hit, a freeze.</summary>
    public Wash Wash { get; set; }

    /// <summary>So that not all of a school beat their tails together.</summary>
    public float Start
    {
        set => m_Swimming = value;
    }

    public void Play(ReliefClip clip) => (Clip, m_ClipSeconds) = (clip, 0);

    /// <summary>Moves its fins. A taunt or an attack leads back to swimming by itself.</summary>
    public void Advance(float seconds)
    {
        m_Swimming += seconds;
        m_ClipSeconds += seconds;
        if (Clip is ReliefClip.Taunt or ReliefClip.Attack && m_ClipSeconds >= Body.Motion.Seconds(Clip))
            Clip = ReliefClip.Swim;
    }

    internal void Draw(ICanvas canvas)
    {
        var pose = Body.Motion.At(m_Swimming, Clip, m_ClipSeconds);
        canvas.Body(Body, pose.Stand * Node.World, pose, Wash);
    }
}
