using System.Net;
using System.Net.Sockets;
using Dorvane.Client.Config;
using Dorvane.Engine.Hosting;
using Dorvane.LocalHall.Downloads;
using Dorvane.LocalHall.Reports;
using Dorvane.LocalHall.Web;

namespace Dorvane.LocalHall;

/// <summary>
/// All servers that a build expects on this machine; none where it plays on other machines. Whoever has the hall's port has the hall and its book: a
/// second window joins the first one's hall, and opens it again when the first is closed.
/// </summary>
public sealed class LocalServers : IDisposable
{
    private const ushort UsualDownloadPort = 45045;

    /// <summary>The client waits ten seconds for its settings.</summary>
    private const int MoreTries = 6;

    private readonly IHost m_Host;
    private readonly string m_Home;
    private readonly bool m_IsApart;
    private readonly InnerVersionFile? m_Build;
    private readonly Lock m_Opening = new();
    private readonly Stack<IDisposable> m_Servers = [];
    private bool m_IsClosed;
    private Exception? m_Fault;

    /// <param name="home">Where the hall keeps its book, the same for every window of a player.</param>
    /// <param name="isApart">On free ports, for nobody but the clients that read Assets and DownloadPort.</param>
    public LocalServers(IHost host, string home, bool isApart = false)
    {
        (m_Host, m_Home, m_IsApart, Assets) = (host, home, isApart, host.Assets);
        if (VersionFileOnPorts.Read(host.Assets) is not { } file)
            return;
        m_Build = new(file);
        if (!IPAddress.TryParse(m_Build.LogonServers.First().IP, out var place) || !IPAddress.IsLoopback(place))
            m_Build = null;
        // The client needs them only once it has started itself.
        Ready = isApart ? Task.CompletedTask : Task.Run(async () =>
        {
            Open();
            // Each try waits a second for the book.
            for (var tries = 0; IsBookHeld && tries < MoreTries; tries++)
                Open();
            if (m_Build is not null && Hall is null && !IsBookHeld)
                await AwaitSite((ushort)new Uri(m_Build.Website).Port).ConfigureAwait(false);
        });
        if (isApart)
            Open();
    }

    /// <summary>Ends when they have opened, or found that they needn't.</summary>
    public Task Ready { get; } = Task.CompletedTask;

    /// <summary>Null where another program has it, or the servers are elsewhere.</summary>
    public Hall? Hall { get; private set; }

    /// <summary>There is no hall because another program has its book open: one that looks into it, or copies it.</summary>
    public bool IsBookHeld => Hall is null && m_Fault is IOException;

    /// <summary>With them a client finds these servers.</summary>
    public IAssets Assets { get; private set; }

    public ushort DownloadPort { get; private set; } = UsualDownloadPort;

    /// <summary>Opens the hall unless somebody serves here. From any thread, before each attempt to connect.</summary>
    public void Open()
    {
        lock (m_Opening)
        {
            if (m_Build is null || Hall is not null || m_IsClosed)
                return;
            // Players who come back after the hall has changed hands know its gate, not the log-on server's.
            var logOn = m_IsApart ? (ushort)0 : m_Build.LogonServers.First().Port;
            Hall = Add(() => new Hall(m_Host, logOnPort: logOn, gatePort: m_IsApart ? logOn : (ushort)(logOn + 1), home: m_Home));
            if (Hall is not null)
                OpenOthers(m_Build);
        }
    }

    /// <summary>The hall goes last: who takes it over finds all other ports free.</summary>
    public void Dispose()
    {
        lock (m_Opening)
        {
            m_IsClosed = true;
            while (m_Servers.TryPop(out var server))
                server.Dispose();
        }
    }

    private void OpenOthers(InnerVersionFile build)
    {
        ushort PortOf(int usual) => m_IsApart ? (ushort)0 : (ushort)usual;
        // The hall's book lies elsewhere: whatever is in this folder, anybody can fetch.
        var downloads = Add(() => new DownloadServer(m_Host, Path.Combine(m_Home, "published"), PortOf(UsualDownloadPort)));
        var site = Add(() => new WebSite(Hall!, PortOf(new Uri(build.Website).Port)));
        var reports = build.Reporter is { } reporter ? Add(() => new ReportServer(m_Host, PortOf(reporter.Port))) : null;
        if (m_IsApart)
        {
            var file = new VersionFileOnPorts(m_Host.Assets, Hall!.LogOnPort, site!.Port, reports?.Port ?? 0);
            (Assets, DownloadPort, build) = (file, downloads!.Port, new(file.Bytes));
        }
        downloads?.Published = async path =>
        {
            byte[]? file = null;
            await Hall!.Do(() => file = Hall.Publish(path)).ConfigureAwait(false);
            return file;
        };
        downloads?.UsualVersion = () => ServerVersionFile.Write(build, Utility.VersionToUint(build.Resource), []);
    }

    /// <summary>Two windows were opened at once: the other one has the hall, and its site opens last.</summary>
    private static async Task AwaitSite(ushort port)
    {
        for (var tries = 0; tries < 50; tries++)
        {
            try
            {
                using var link = new TcpClient();
                await link.ConnectAsync(IPAddress.Loopback, port).ConfigureAwait(false);
                return;
            }
            catch (SocketException)
            {
                await Task.Delay(100).ConfigureAwait(false);
            }
        }
    }

    /// <summary>Null where the port is taken, or the book.</summary>
    private T? Add<T>(Func<T> open) where T : class, IDisposable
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
