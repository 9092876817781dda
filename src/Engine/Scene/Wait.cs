namespace Dorvane.Engine.Scene;

/// <summary>What a routine waits for between two steps.</summary>
public readonly struct Wait
{
    private readonly Func<bool>? m_Until;

    private Wait(WaitKind kind, float seconds = 0, Func<bool>? until = null, IEnumerable<Wait>? steps = null)
    {
        Kind = kind;
        Duration = seconds;
        m_Until = until;
        Steps = steps;
    }

    /// <summary>Continues in the next frame.</summary>
    public static Wait Frame => new(WaitKind.Frame);

    /// <summary>Continues when the current frame has been drawn.</summary>
    public static Wait EndOfFrame => new(WaitKind.EndOfFrame);

    internal WaitKind Kind { get; }

    internal float Duration { get; }

    /// <summary>The routine to run in the meantime; null if there is none.</summary>
    internal IEnumerable<Wait>? Steps { get; }

    /// <summary>
    /// Continues after some seconds of game time, which runs at the speed <see cref="Stage.TimeScale"/>.
    /// </summary>
    public static Wait Seconds(float seconds) => new(WaitKind.Frame, seconds);

    public static Wait Until(Func<bool> condition) => new(WaitKind.Frame, 0, condition);

    /// <summary>
    /// Continues when the task has ended, even if it failed or was cancelled: the routine must check its result.
    /// </summary>
    public static Wait For(Task task) => new(WaitKind.Frame, 0, () => task.IsCompleted);

    /// <summary>Runs another routine, and continues in the same frame in which that ends.</summary>
    public static Wait For(IEnumerable<Wait> steps) => new(WaitKind.Frame, steps: steps);

    internal bool IsOver(double waited) => waited >= Duration && (m_Until is null || m_Until());
}

internal enum WaitKind : byte
{
    Frame,
    EndOfFrame,
}
