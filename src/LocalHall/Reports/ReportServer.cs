using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Net.Sockets;
using System.Text;
using Dorvane.Engine.Hosting;
using Dorvane.LocalHall.Downloads;

namespace Dorvane.LocalHall.Reports;

/// <summary>Receives the clients' failure reports, one per connection, and writes them to the log.</summary>
public sealed class ReportServer : IDisposable
{
    private const uint Mark = 0xFEDCABCD;
    private const int HeadSize = 6;

    /// <summary>
    /// Maximum number of reports accepted while the program runs. Further ones are ignored: they hardly say anything
    /// new.
    /// </summary>
    private const int Most = 100;

    private readonly ServerLog m_Log;
    private readonly ConnectionListener m_Door;
    private readonly ConcurrentQueue<string> m_Reports = [];

    /// <summary>
    /// Listens on <paramref name="port"/>, or on any free port if it is 0. Throws a SocketException if the port is
    /// taken.
    /// </summary>
    public ReportServer(IHost host, ushort port = 0)
    {
        m_Log = new(host);
        m_Door = new(port, m_Log, ReceiveReport);
    }

    public ushort Port => m_Door.Port;

    /// <summary>The accepted reports, oldest first.</summary>
    public IReadOnlyCollection<string> Reports => m_Reports;

    public void Dispose() => m_Door.Dispose();

    private async Task ReceiveReport(NetworkStream client, CancellationTokenSource patience)
    {
        // A report begins with the mark, and the length of its text in two bytes.
        var closing = patience.Token;
        var head = new byte[HeadSize];
        await client.ReadExactlyAsync(head, closing).ConfigureAwait(false);
        var mark = BinaryPrimitives.ReadUInt32LittleEndian(head);
        if (mark != Mark || m_Reports.Count >= Most)
            return;
        var length = BinaryPrimitives.ReadUInt16LittleEndian(head.AsSpan(4));
        var text = new byte[length];
        await client.ReadExactlyAsync(text, closing).ConfigureAwait(false);
        var report = Encoding.ASCII.GetString(text);
        m_Reports.Enqueue(report);
        m_Log.Write("Reported: " + report);
    }
}
