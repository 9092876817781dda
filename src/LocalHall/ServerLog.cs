using Dorvane.Engine.Hosting;

namespace Dorvane.LocalHall;

/// <summary>
/// Writes the servers' messages to the log, from any thread. Their length and their number per minute are limited,
/// since any client can cause them without end and could fill the disk.
/// </summary>
internal sealed class ServerLog(IHost host)
{
    private const int MostLetters = 8000;
    private const int MostInMinute = 200;

    private readonly Lock m_Lock = new();
    private long m_Minute;
    private int m_Lines;

    public void Write(string line)
    {
        var minute = host.Clock.GetUtcNow().ToUnixTimeSeconds() / 60;
        lock (m_Lock)
        {
            if (minute != m_Minute)
            {
                m_Minute = minute;
                m_Lines = 0;
            }
            m_Lines++;
            if (m_Lines > MostInMinute)
                return;
        }
        host.Log(line.Length <= MostLetters ? line : line[..MostLetters]);
    }
}
