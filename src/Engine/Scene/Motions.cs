using System.Numerics;

namespace Dorvane.Engine.Scene;

/// <summary>
/// Changes the position, scale, opacity or rotation of nodes gradually, in game time. A new motion replaces one of the
/// same kind on the same node. If the node is null or hidden, no motion starts. When a node is dropped, its motions
/// end.
/// </summary>
public sealed class Motions
{
    private readonly List<Motion> m_Running = [];
    private readonly Stack<Motion> m_Spare = [];

    /// <summary>
    /// A motion threw an exception, usually in its <see cref="MotionStyle.Done"/>. The other motions continue.
    /// </summary>
    public event Action<Exception>? Failed;

    /// <summary>
    /// Moves a node. If <paramref name="from"/> is null, it starts where it is; otherwise it jumps to
    /// <paramref name="from"/> at once, even if the motion has a delay.
    /// </summary>
    public void Place(Node? node, Vector3? from, Vector3 to, float seconds, in MotionStyle style = default) =>
        Start(node, MotionKind.Place, from is { } start ? new(start, 0) : null, new(to, 0), seconds, style);

    public void Scale(Node? node, Vector3? from, Vector3 to, float seconds, in MotionStyle style = default) =>
        Start(node, MotionKind.Scale, from is { } start ? new(start, 0) : null, new(to, 0), seconds, style);

    public void Alpha(Node? node, float? from, float to, float seconds, in MotionStyle style = default) =>
        Start(node, MotionKind.Alpha, from is { } start ? new(start) : null, new(to), seconds, style);

    /// <summary>Rotates a node, in the direction that is shorter.</summary>
    public void Turn(Node? node, Quaternion? from, Quaternion to, float seconds, in MotionStyle style = default) =>
        Start(node, MotionKind.Turn, from?.AsVector4(), to.AsVector4(), seconds, style);

    public bool IsRunning(Node node, MotionKind kind) => Find(node, kind) is not null;

    /// <summary>Stops a motion. The node stays as it is at this moment.</summary>
    public void Stop(Node node, MotionKind kind)
    {
        if (Find(node, kind) is { } motion)
            motion.IsOver = true;
    }

    internal void Step(float seconds)
    {
        // Motions that are added during this loop first advance in the next frame.
        var count = m_Running.Count;
        for (var i = 0; i < count; i++)
            try
            {
                Step(m_Running[i], seconds);
            }
            catch (Exception fault) when (Failed is not null)
            {
                Failed(fault);
            }

        for (var i = m_Running.Count - 1; i >= 0; i--)
            if (m_Running[i].IsOver)
            {
                m_Running[i].Forget();
                m_Spare.Push(m_Running[i]);
                m_Running.RemoveAt(i);
            }
    }

    private static void Step(Motion motion, float seconds)
    {
        if (motion.Node.Gone)
            motion.IsOver = true;
        if (motion.IsOver)
            return;

        motion.PassedSeconds += seconds;
        var isDelayed = motion.PassedSeconds < 0;
        if (isDelayed)
            return;

        var durations = motion.Seconds > 0 ? motion.PassedSeconds / motion.Seconds : 1;
        var style = motion.Style;
        var progress = style.Repeat.Progress(durations);
        Apply(motion, Curve(style.Ease, progress));
        if (durations < 1 || style.Repeat != Repeat.Once)
            return;

        motion.IsOver = true;
        style.Done?.Invoke();
    }

    private static void Apply(Motion motion, float progress)
    {
        var value = Vector4.Lerp(motion.From, motion.To, progress);
        var node = motion.Node;
        switch (motion.Kind)
        {
            case MotionKind.Place:
                node.Place = value.AsVector3();
                break;
            case MotionKind.Scale:
                node.Scale = value.AsVector3();
                break;
            case MotionKind.Alpha:
                node.Alpha = value.X;
                break;
            case MotionKind.Turn:
                node.Turn = Quaternion.Slerp(motion.From.AsQuaternion(), motion.To.AsQuaternion(), progress);
                break;
        }
    }

    /// <summary>Returns the fraction of its path that a motion has covered at a progress of 0 to 1.</summary>
    private static float Curve(Ease ease, float progress) =>
        ease switch
        {
            Ease.Smooth => progress * progress * (3 - 2 * progress),
            Ease.Out => 1 - (1 - progress) * (1 - progress),
            Ease.In => progress * progress,
            Ease.Spring => Spring(progress),
            _ => progress,
        };

    /// <summary>Rises from 0 to 1.1 and returns to 1.</summary>
    private static float Spring(float progress)
    {
        // -1 at the start, 0 at the end.
        var fromEnd = progress - 1;
        // Both parts end at 0. The second one shrinks more slowly, and so carries the motion beyond 1.
        var rise = 2.7f * MathF.Pow(fromEnd, 3);
        var excess = 1.7f * MathF.Pow(fromEnd, 2);
        return 1 + rise + excess;
    }

    private static Vector4 CurrentValue(Node node, MotionKind kind) =>
        kind switch
        {
            MotionKind.Place => new(node.Place, 0),
            MotionKind.Scale => new(node.Scale, 0),
            MotionKind.Alpha => new(node.Alpha),
            _ => node.Turn.AsVector4(),
        };

    private void Start(Node? node, MotionKind kind, Vector4? from, Vector4 to, float seconds, in MotionStyle style)
    {
        if (node is not { Visible: true })
            return;
        var motion = Find(node, kind);
        if (motion is null)
        {
            if (!m_Spare.TryPop(out motion))
                motion = new();
            m_Running.Add(motion);
        }
        var start = from ?? CurrentValue(node, kind);
        motion.Begin(node, kind, start, to, seconds, style);
        Apply(motion, progress: 0);
    }

    private Motion? Find(Node node, MotionKind kind)
    {
        foreach (var motion in m_Running)
            if (motion.Node == node && motion.Kind == kind && !motion.IsOver)
                return motion;
        return null;
    }
}
