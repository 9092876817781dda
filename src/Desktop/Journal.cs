using System.Globalization;
using System.Threading.Channels;

namespace Dorvane.Desktop;

/// <summary>
/// Writes the log to the console and to a file. Each run starts a new file and keeps that of the previous run beside
/// it. A separate thread does the writing, so that no frame waits for the disk.
/// </summary>
public sealed class Journal : IDisposable
{
    private readonly Channel<string> m_Lines = Channel.CreateUnbounded<string>();
    private readonly Thread m_Writer;

    public Journal(string file)
    {
        m_Writer = new Thread(() => WriteLines(file)) { Name = "log", IsBackground = true };
        m_Writer.Start();
        AppDomain.CurrentDomain.UnhandledException += WriteLast;
        TaskScheduler.UnobservedTaskException += Write;
    }

    public void Write(string line)
    {
        var now = TimeProvider.System.GetLocalNow();
        var dated = string.Create(CultureInfo.InvariantCulture, $"{now:HH:mm:ss.fff} {line}");
        m_Lines.Writer.TryWrite(dated);
    }

    public void Dispose()
    {
        AppDomain.CurrentDomain.UnhandledException -= WriteLast;
        TaskScheduler.UnobservedTaskException -= Write;
        Close();
    }

    private void Close()
    {
        m_Lines.Writer.TryComplete();
        m_Writer.Join(TimeSpan.FromSeconds(2));
    }

    private void Write(object? sender, UnobservedTaskExceptionEventArgs lost) =>
        Write("A task failed, and nobody asked: " + lost.Exception);

    /// <summary>
    /// Logs the exception that ends the program, and waits until it is written: the program ends as soon as this
    /// returns.
    /// </summary>
    private void WriteLast(object sender, UnhandledExceptionEventArgs death)
    {
        Write($"{death.ExceptionObject}");
        Close();
    }

    /// <summary>Writes the lines as they come, until the log is closed. Runs on the writer's thread.</summary>
    private void WriteLines(string path)
    {
        StreamWriter? file = null;
        var hasFileFailed = false;
        foreach (var line in m_Lines.Reader.ReadAllAsync().ToBlockingEnumerable())
        {
            Terminal.Say(Console.Out, line);
            if (hasFileFailed)
                continue;
            try
            {
                file ??= BeginFile(path);
                file.WriteLine(line);
                if (m_Lines.Reader.Count == 0)
                    file.Flush();
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                // The disk may be full, for example. From here on the log goes only to the terminal.
                Terminal.Say(Console.Out, $"{path} ends here: {fault.Message}");
                hasFileFailed = true;
            }
        }
    }

    /// <summary>
    /// Renames the previous log and creates a new one. If another client is still writing the previous one, it
    /// continues under the new name.
    /// </summary>
    private static StreamWriter BeginFile(string path)
    {
        try
        {
            if (File.Exists(path))
                File.Move(path, path + ".old", overwrite: true);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Terminal.Say(Console.Out, $"The last run's log is lost: {fault.Message}");
        }
        return new(LocalFile.Create(path));
    }
}
