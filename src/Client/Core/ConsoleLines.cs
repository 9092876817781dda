namespace Dorvane.Client.Core;

/// <summary>The newest lines of the log, for the on-screen console for testers.</summary>
public sealed class ConsoleLines : Singleton<ConsoleLines>
{
    private const int MaxLogs = 300;

    private readonly Queue<(string Text, bool IsFault)> m_Lines = [];
    private int m_Version;

    /// <summary>Increases whenever a line is added or the lines are cleared.</summary>
    public int Version => Volatile.Read(ref m_Version);

    public void Add(string line, bool isFault)
    {
        lock (m_Lines)
        {
            m_Lines.Enqueue((line, isFault));
            if (m_Lines.Count > MaxLogs)
                m_Lines.Dequeue();
            m_Version++;
        }
    }

    public void Clear()
    {
        lock (m_Lines)
        {
            m_Lines.Clear();
            m_Version++;
        }
    }

    /// <summary>
    /// The lines, newest first. If <paramref name="isCollapsed"/>, a line that repeats the one logged before it is left
    /// out.
    /// </summary>
    public IReadOnlyList<(string Text, bool IsFault)> Read(bool isCollapsed)
    {
        (string Text, bool IsFault)[] lines;
        lock (m_Lines)
            lines = [.. m_Lines];

        var shown = isCollapsed ? lines.Where(IsNew) : lines;
        return [.. shown.Reverse()];

        bool IsNew((string Text, bool IsFault) line, int index) => index == 0 || line.Text != lines[index - 1].Text;
    }
}
