using System.Numerics;

namespace Dorvane.Engine.Scene;

public enum MotionKind
{
    Place,
    Scale,
    Alpha,
    Turn,
}

public enum Ease
{
    Linear,

    /// <summary>Slow at the start and at the end.</summary>
    Smooth,

    /// <summary>Slow at the start.</summary>
    In,

    /// <summary>Slow at the end.</summary>
    Out,

    /// <summary>Moves a little past the target and comes back.</summary>
    Spring,
}

public enum Repeat
{
    Once,
    Loop,

    /// <summary>Runs forwards, then backwards, and so on.</summary>
    Swing,
}

/// <summary>How a motion runs. The default has a constant speed, begins at once and runs once.</summary>
/// <param name="Delay">In seconds.</param>
/// <param name="Done">Called when the motion has ended by itself. Repeated motions never do.</param>
public readonly record struct MotionStyle(
    Ease Ease = Ease.Linear,
    float Delay = 0,
    Repeat Repeat = Repeat.Once,
    Action? Done = null
);

internal static class RepeatProgress
{
    /// <summary>Returns the progress of a motion, 0 to 1.</summary>
    /// <param name="durations">Time since it began, divided by its duration.</param>
    public static float Progress(this Repeat repeat, float durations) =>
        repeat switch
        {
            Repeat.Loop => durations % 1,
            // Rises from 0 to 1 the first time, and falls back to 0 the next.
            Repeat.Swing => 1 - MathF.Abs((durations % 2) - 1),
            _ => Math.Min(durations, 1),
        };
}

internal sealed class Motion
{
    public Node Node { get; private set; } = null!;

    public MotionKind Kind { get; private set; }

    public Vector4 From { get; private set; }

    public Vector4 To { get; private set; }

    public float Seconds { get; private set; }

    public MotionStyle Style { get; private set; }

    /// <summary>Seconds since the motion began; negative during its delay.</summary>
    public float PassedSeconds { get; set; }

    public bool IsOver { get; set; }

    public void Begin(Node node, MotionKind kind, Vector4 from, Vector4 to, float seconds, in MotionStyle style)
    {
        Node = node;
        Kind = kind;
        From = from;
        To = to;
        Seconds = seconds;
        Style = style;
        PassedSeconds = -style.Delay;
        IsOver = false;
    }

    /// <summary>Releases the node and the handler, since this object is kept for another motion.</summary>
    public void Forget()
    {
        Node = null!;
        Style = default;
    }
}
