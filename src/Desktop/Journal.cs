using System.Collections.Concurrent;
using System.Globalization;

namespace Dorvane.Desktop;

/// <summary>The log, on the console and in a file that starts anew with each run. A thread of its own writes it, so that no frame waits for the disk.</summary>
internal sealed class Journal : IDisposable
{
    private readonly BlockingCollection<string> m_Lines = [];
    private readonly Thread m_Writer;

    public Journal(string file)
    {
        m_Writer = new Thread(() => Keep(file)) { Name = "log", IsBackground = true };
        m_Writer.Start();
    }

    public void Write(string line)
    {
        if (!m_Lines.IsAddingCompleted)
            m_Lines.Add(string.Create(CultureInfo.InvariantCulture, $"{TimeProvider.System.GetLocalNow():HH:mm:ss.fff} {line}"));
    }

    public void Dispose()
    {
        m_Lines.CompleteAdding();
        m_Writer.Join(TimeSpan.FromSeconds(2));
    }

    private void Keep(string path)
    {
        StreamWriter? file = null;
        foreach (var line in m_Lines.GetConsumingEnumerable())
        {
            Terminal.Say(Console.Out, line);
            if (path.Length == 0)
                continue;
            try
            {
                file ??= new(path, append: false);
                file.WriteLine(line);
                if (m_Lines.Count == 0)
                    file.Flush();
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                // The disk is full, or another window of the game has the file. The terminal still has all of it.
                Terminal.Say(Console.Out, $"{path} ends here: {fault.Message}");
                path = "";
            }
        }
    }
}
