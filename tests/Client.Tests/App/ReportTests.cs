/*
 * Lets the client send its error reports to a TCP listener inside the test and checks the bytes
 * that arrive. The first report goes to an address without a server and has to fail before the
 * listener starts; the later ones must still get through.
 */
using System.Net;
using System.Net.Sockets;
using Dorvane.Client.Config;
using Dorvane.Client.Net;

namespace Dorvane.Client.Tests.App;

public class ReportTests : IDisposable
{
    private readonly TestClient m_Client = new();
    /// <summary>
    /// Port 0 lets the system pick a free port. The number is known only after Start, so the test
    /// reads it from LocalEndpoint then.
    /// </summary>
    private readonly TcpListener m_Server = new(IPAddress.Loopback, 0);
    private readonly CancellationTokenSource m_Patience = new(TimeSpan.FromSeconds(20));

    public void Dispose()
    {
        m_Client.Dispose();
        m_Server.Dispose();
        m_Patience.Dispose();
    }

    [Fact]
    public async Task Reports_arrive_one_by_one_even_after_an_address_that_leads_nowhere()
    {
        var reports = ReportException.Instance;
        ServerSetting.Instance.ReporterIP = "0.0.0.0";
        reports.AddException("lost");
        reports.GlobalInit();
        while (!m_Client.Host.Lines.Any(line => line.StartsWith("A report was lost", StringComparison.Ordinal)))
            await Task.Delay(20, m_Patience.Token);

        m_Server.Start();
        reports.AddException("a金");
        reports.AddException("a金");
        reports.AddException("b");
        ServerSetting.Instance.ReporterPort = (ushort)((IPEndPoint)m_Server.LocalEndpoint).Port;
        ServerSetting.Instance.ReporterIP = "127.0.0.1";

        var first = await Receive();
        // Bytes 4 and 5 hold the length without the six bytes of the header, low byte first. The 0
        // holds as long as the rest is shorter than 256 bytes.
        Assert.Equal([0xCD, 0xAB, 0xDC, 0xFE, (byte)(first.Length - 6), 0], first[..6]);
        // 金 arrives as a question mark. The same report was added twice but is sent once, since
        // "b" comes next.
        Assert.Equal("a?"u8, first[^2..]);
        var second = await Receive();
        Assert.Equal("b"u8, second[^1..]);
    }

    private async Task<byte[]> Receive()
    {
        using var client = await m_Server.AcceptTcpClientAsync(m_Patience.Token);
        using var all = new MemoryStream();
        // Reads until the sender closes the connection, so each connection must carry just one
        // report.
        await client.GetStream().CopyToAsync(all, m_Patience.Token);
        return all.ToArray();
    }
}
