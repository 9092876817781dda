using Dorvane.Engine.Hosting;

namespace Dorvane.LocalHall;

/// <summary>What the servers note in the log, from any thread. Anybody can make them speak without end, and must not fill the disk with it.</summary>
internal sealed class ServerLog(IHost host)
{
    private const int MostLetters = 8000, MostInMinute = 200;

    private readonly Lock m_Lock = new();
    private long m_Minute;
    private int m_Lines;

    public void Write(string line)
    {
        var minute = host.Clock.GetUtcNow().ToUnixTimeSeconds() / 60;
        lock (m_Lock)
        {
            if (minute != m_Minute)
                (m_Minute, m_Lines) = (minute, 0);
            if (++m_Lines > MostInMinute)
                return;
        }
        host.Log(line.Length <= MostLetters ? line : line[..MostLetters]);
    }
}
