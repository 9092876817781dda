using System.Net;
using System.Net.Sockets;
using Dorvane.Client.Config;
using Dorvane.Engine.Hosting;
using Dorvane.LocalHall.Downloads;
using Dorvane.LocalHall.Reports;
using Dorvane.LocalHall.Web;

namespace Dorvane.LocalHall;

/// <summary>
/// All servers that the game needs on this machine; none if the build has no version file, or if that names servers
/// elsewhere. The process that has the hall's port runs the hall and has its database: a second client joins the first
/// one's hall, and opens it again when the first is closed.
/// </summary>
public sealed class LocalServers : IDisposable
{
    private const ushort UsualDownloadPort = 45045;

    /// <summary>
    /// Further attempts to open the hall while another program has its database open. Each takes about a second, and
    /// the client's web requests wait for <see cref="Ready"/>.
    /// </summary>
    private const int MoreTries = 6;

    /// <summary>Attempts to reach another process's web site, and the pause after each.</summary>
    private const int MostSiteTries = 50;
    private const int SitePauseMilliseconds = 100;

    private readonly IHost m_Host;
    private readonly string m_Home;
    private readonly bool m_IsApart;

    /// <summary>The build's version file; null if it is missing or names servers elsewhere.</summary>
    private readonly InnerVersionFile? m_Build;
    private readonly Lock m_Opening = new();
    private readonly Stack<IDisposable> m_Servers = [];
    private bool m_IsClosed;
    private Exception? m_Fault;

    /// <param name="home">The folder for the hall's data, the same for all clients of a player.</param>
    /// <param name="isApart">
    /// True to open the servers on free ports, so that only clients with <see cref="Assets"/> and
    /// <see cref="DownloadPort"/> find them. The hall's data is not saved then.
    /// </param>
    public LocalServers(IHost host, string home, bool isApart = false)
    {
        m_Host = host;
        m_Home = home;
        m_IsApart = isApart;
        Assets = host.Assets;
        if (VersionFileOnPorts.Read(host.Assets) is not { } file)
            return;
        var build = new InnerVersionFile(file);
        var isAddress = IPAddress.TryParse(build.LogonServers.First().IP, out var address);
        var isThisMachine = isAddress && IPAddress.IsLoopback(address!);
        if (!isThisMachine)
            return;
        m_Build = build;
        if (isApart)
        {
            Open();
            return;
        }
        // Opens the servers in the background, since the client needs them only when it has started.
        Ready = Task.Run(OpenOrAwait);
    }

    /// <summary>
    /// Completes when the servers are open, or when it is clear that they needn't or can't be opened here.
    /// </summary>
    public Task Ready { get; } = Task.CompletedTask;

    /// <summary>
    /// The hall, if this process runs it; null if another one does, if it couldn't be opened, or if the servers are
    /// elsewhere.
    /// </summary>
    public Hall? Hall { get; private set; }

    /// <summary>
    /// True if the hall couldn't be opened because another program has its database open, to look into it or to copy
    /// it.
    /// </summary>
    public bool IsBookHeld => Hall is null && m_Fault is IOException;

    /// <summary>The game's assets, whose version file leads clients to these servers.</summary>
    public IAssets Assets { get; private set; }

    public ushort DownloadPort { get; private set; } = UsualDownloadPort;

    /// <summary>
    /// Opens the hall and the other servers, unless another process has them. Called before each attempt to connect,
    /// from any thread.
    /// </summary>
    public void Open()
    {
        lock (m_Opening)
        {
            var isOpen = Hall is not null;
            if (m_Build is null || isOpen || m_IsClosed)
                return;

            // Both ports are fixed, that of the log-on server and that of the hall: players who reconnect after another
            // process has taken over the hall know only these.
            var usualPort = m_Build.LogonServers.First().Port;
            var logOnPort = PortFor(usualPort);
            var gatePort = PortFor(usualPort + 1);
            Hall = TryOpen(() => new Hall(m_Host, logOnPort: logOnPort, gatePort: gatePort, home: m_Home));
            if (Hall is not null)
                OpenOthers(m_Build);
        }
    }

    /// <summary>Opens the servers, or waits until the process that has them is ready.</summary>
    private async Task OpenOrAwait()
    {
        Open();
        // Each attempt waits up to a second for the database.
        for (var tries = 0; IsBookHeld && tries < MoreTries; tries++)
            Open();

        var isOpenElsewhere = Hall is null && !IsBookHeld;
        if (m_Build is null || !isOpenElsewhere)
            return;
        var sitePort = new Uri(m_Build.Website).Port;
        await AwaitSite((ushort)sitePort).ConfigureAwait(false);
    }

    /// <summary>Closes the hall last, so that a process that takes it over finds all other ports free.</summary>
    public void Dispose()
    {
        lock (m_Opening)
        {
            m_IsClosed = true;
            while (m_Servers.TryPop(out var server))
                server.Dispose();
        }
    }

    /// <summary>
    /// The port on which a server is opened: its usual one or, if the servers are apart, 0, which stands for any free
    /// one.
    /// </summary>
    private ushort PortFor(int usualPort) => m_IsApart ? (ushort)0 : (ushort)usualPort;

    /// <summary>Opens the download server, the web site and the server for reports.</summary>
    private void OpenOthers(InnerVersionFile build)
    {
        // Everybody can download what is in this folder, so it must not be the one with the hall's database.
        var published = Path.Combine(m_Home, "published");
        var downloadPort = PortFor(UsualDownloadPort);
        var downloads = TryOpen(() => new DownloadServer(m_Host, published, downloadPort));
        var sitePort = PortFor(new Uri(build.Website).Port);
        var site = TryOpen(() => new WebSite(Hall!, sitePort));
        ReportServer? reports = null;
        if (build.Reporter is { } reporter)
            reports = TryOpen(() => new ReportServer(m_Host, PortFor(reporter.Port)));

        // Clients find the servers by the version file, so it must name the ports that are really used.
        var versionFile = build;
        if (m_IsApart)
        {
            // 0 if there is no server for reports.
            var reportPort = reports?.Port ?? 0;
            // The site and the download server are certainly open here: nobody else can have taken their free ports.
            var onFreePorts = new VersionFileOnPorts(m_Host.Assets, Hall!.LogOnPort, site!.Port, reportPort);
            Assets = onFreePorts;
            DownloadPort = downloads!.Port;
            versionFile = new(onFreePorts.Bytes);
        }

        downloads?.Published = Publish;
        downloads?.UsualVersion = () =>
        {
            var resourceVersion = Utility.VersionToUint(versionFile.Resource);
            return ServerVersionFile.Write(versionFile, resourceVersion, []);
        };
    }

    /// <summary>Has the hall generate a file for the download server; null if it knows no such file.</summary>
    private async Task<byte[]?> Publish(string path)
    {
        byte[]? file = null;
        await Hall!.Do(() => file = Hall.Publish(path)).ConfigureAwait(false);
        return file;
    }

    /// <summary>
    /// Waits a few seconds until the web site accepts connections. If two clients were started at once, the other one
    /// runs the hall and may still be opening its site.
    /// </summary>
    private static async Task AwaitSite(ushort port)
    {
        for (var tries = 0; tries < MostSiteTries; tries++)
        {
            try
            {
                using var link = new TcpClient();
                await link.ConnectAsync(IPAddress.Loopback, port).ConfigureAwait(false);
                return;
            }
            catch (SocketException)
            {
                await Task.Delay(SitePauseMilliseconds).ConfigureAwait(false);
            }
        }
    }

    /// <summary>Opens one server. Returns null if its port is taken, or the hall's database can't be opened.</summary>
    private T? TryOpen<T>(Func<T> open)
        where T : class, IDisposable
    {
        try
        {
            var server = open();
            m_Servers.Push(server);
            return server;
        }
        catch (Exception fault) when (fault is SocketException or IOException)
        {
            m_Host.Log("Not opened here: " + fault.Message);
            m_Fault = fault;
            return null;
        }
    }
}
