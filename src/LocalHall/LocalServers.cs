using System.Net;
using System.Net.Sockets;
using Dorvane.Client.Config;
using Dorvane.Engine.Hosting;
using Dorvane.LocalHall.Downloads;
using Dorvane.LocalHall.Reports;
using Dorvane.LocalHall.Web;

namespace Dorvane.LocalHall;

/// <summary>
/// All servers that a build expects on this machine, on the ports that it knows; none where it plays on other machines. A second window finds the ports
/// taken and joins the first one's hall.
/// </summary>
public sealed class LocalServers : IDisposable
{
    private const ushort DownloadPort = 45045;

    private readonly IHost m_Host;
    private readonly List<IDisposable> m_Servers = [];

    public LocalServers(IHost host)
    {
        m_Host = host;
        using var file = host.Assets.Open("InnerRes/Version.xml");
        if (file is null)
            return;
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        var build = new InnerVersionFile(bytes);
        var logOn = build.LogonServers.First();
        if (!IPAddress.TryParse(logOn.IP, out var place) || !IPAddress.IsLoopback(place))
            return;

        Open(() => Hall = new(host, logOnPort: logOn.Port));
        Open(() => new DownloadServer(host, Path.Combine(host.Device.DataFolder, "server"), DownloadPort)
        {
            UsualVersion = () => ServerVersionFile.Write(build, Utility.VersionToUint(build.Resource), []),
        });
        Open(() => new WebSite(Hall ?? throw new IOException("The hall is another program's."), (ushort)new Uri(build.Website).Port));
        if (build.Reporter is { } reporter)
            Open(() => new ReportServer(host, reporter.Port));
    }

    /// <summary>Null where another program has it, or the servers are elsewhere.</summary>
    public Hall? Hall { get; private set; }

    public void Dispose() => m_Servers.ForEach(server => server.Dispose());

    private void Open(Func<IDisposable> server)
    {
        try
        {
            m_Servers.Add(server());
        }
        catch (Exception fault) when (fault is SocketException or IOException)
        {
            m_Host.Log("Another program serves here: " + fault.Message);
        }
    }
}
