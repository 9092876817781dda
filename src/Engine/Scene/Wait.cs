namespace Dorvane.Engine.Scene;

/// <summary>What a routine waits for between two steps.</summary>
public readonly struct Wait
{
    private readonly Func<bool>? m_Until;

    private Wait(WaitKind kind, float seconds = 0, Func<bool>? until = null)
    {
        Kind = kind;
        Duration = seconds;
        m_Until = until;
    }

    /// <summary>Goes on in the next frame.</summary>
    public static Wait Frame => new(WaitKind.Frame);

    /// <summary>Goes on when this frame has been drawn.</summary>
    public static Wait EndOfFrame => new(WaitKind.EndOfFrame);

    internal WaitKind Kind { get; }

    internal float Duration { get; }

    /// <summary>Game time: a paused game holds it.</summary>
    public static Wait Seconds(float seconds) => new(WaitKind.Frame, seconds);

    public static Wait Until(Func<bool> condition) => new(WaitKind.Frame, 0, condition);

    /// <summary>Goes on when the task has ended, however it ended: look at it then.</summary>
    public static Wait For(Task task) => new(WaitKind.Frame, 0, () => task.IsCompleted);

    internal bool IsOver(double waited) => waited >= Duration && (m_Until is null || m_Until());
}

internal enum WaitKind : byte
{
    Frame,
    EndOfFrame,
}
