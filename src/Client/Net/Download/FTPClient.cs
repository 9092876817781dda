namespace Dorvane.Client.Net.Download;

/// <summary>
/// Downloads files from the download servers. Callers on the main thread get a <see cref="DownloadData"/> to poll; one
/// background thread runs the downloads in the order of the requests.
/// </summary>
public sealed class FTPClient : Singleton<FTPClient>, IDisposable
{
    internal const byte EveryNetwork = 2;

    private const string Scheme = "ftp://";
    private const string Tree = "fishpublish";

    private readonly SafeArray<DownloadData> m_DownList = new(64);
    private readonly SafeList<DownloadData> m_CompletionList = new();
    private readonly ManualResetEvent m_Ended = new(false);
    private readonly Random m_Chance = new((int)RunningClient.Current.Host.Clock.GetTimestamp());
    private Thread? m_Thread;
    private volatile byte m_ISP;

    /// <summary>Port of download servers whose host is taken from a file's address.</summary>
    public ushort RunFtpPort { get; set; } = 45045;

    /// <summary>0 to download everything by plain FTP.</summary>
    public byte USE_NEW_FTP { get; set; } = 1;

    /// <summary>
    /// Maximum number of simultaneous connections. The version file can set it; 0 is ignored, since no download would
    /// ever end.
    /// </summary>
    public byte MAX_CHUNK_COUNT
    {
        get;
        set => field = value > 0 ? value : field;
    } = 10;

    /// <summary>Size of a range in bytes. The version file can set it; 0 and less are ignored.</summary>
    public int CHUNK_SIZE
    {
        get;
        set => field = value > 0 ? value : field;
    } = 1024 * 1024;

    /// <summary>
    /// The network (ISP) that the client belongs to, as the download servers see it. <see cref="EveryNetwork"/> stands
    /// for all.
    /// </summary>
    public byte ISP_TYPE
    {
        get => m_ISP;
        internal set => m_ISP = value;
    }

    /// <summary>
    /// Called on the main thread after each download, except those of type <see cref="DownloadType.DOWNLOAD_DEFAULT"/>.
    /// </summary>
    public Action<DownloadData>? Finished { get; set; }

    /// <summary>
    /// Starts the download thread. Called again whenever the client returns to the update state; the thread then keeps
    /// running.
    /// </summary>
    public void GlobalInit()
    {
        if (m_Thread is not null)
            return;
        m_Thread = new(_FtpThread) { Name = nameof(FTPClient), IsBackground = true };
        m_Thread.Start();
    }

    /// <summary>
    /// Downloads one file. If <paramref name="ip"/> is null, the host is taken from the address. Returns null if the
    /// queue is full or the address isn't valid.
    /// </summary>
    public DownloadData? AddDownload(
        DownloadType dt,
        string fileURL,
        object? obj = null,
        string? ip = null,
        ushort port = 0
    )
    {
        if (ip is null)
        {
            if (HostOf(fileURL) is not { } host)
                return null;
            ip = host;
            port = RunFtpPort;
        }
        var server = new ServerIPData { IP = ip, Port = port };
        var file = new DownResData { ResUrl = fileURL };
        return AddMultiResDownload(dt, [server], [file], obj);
    }

    /// <summary>
    /// Downloads several files, in ranges from several servers. Returns null if the queue is full or an address isn't
    /// valid.
    /// </summary>
    public DownloadData? AddMultiResDownload(
        DownloadType dt,
        IReadOnlyList<ServerIPData> serverList,
        IReadOnlyList<DownResData> resList,
        object? obj = null
    )
    {
        if (!m_DownList.HasSpace)
            return null;
        foreach (var drd in resList)
        {
            var path = drd.ResUrl.ToLowerInvariant();
            var start = path.IndexOf(Tree, StringComparison.Ordinal);
            if (start < 0)
                return null;
            drd.ResUrl = path[start..];
        }

        // Prefers the servers of the client's own network.
        var servers = serverList.Where(IsNear).ToArray();
        if (servers.Length == 0)
            servers = [.. serverList];
        m_Chance.Shuffle(servers);
        var files = new MultiFileDownData(resList, servers);
        var download = new DownloadData(dt, files, obj);
        m_DownList.AddItem(download);
        return download;
    }

    /// <summary>
    /// Returns the host of ftp://host/folder or host/folder; null for any other address, such as one with a port.
    /// </summary>
    public static string? HostOf(string address)
    {
        var start = address.StartsWith(Scheme, StringComparison.Ordinal) ? Scheme.Length : 0;
        var end = address.IndexOfAny(['/', ':'], start);
        return end > start && address[end] == '/' ? address[start..end] : null;
    }

    public void Update(float delta)
    {
        while (m_CompletionList.HasItem)
            Finished?.Invoke(m_CompletionList.GetItem());
    }

    public void Dispose() => m_Ended.Set();

    private bool IsNear(ServerIPData server) =>
        m_ISP == EveryNetwork || server.ISP == m_ISP || server.ISP == EveryNetwork;

    private void _FtpThread()
    {
        do
        {
            while (m_DownList.HasItem)
            {
                var download = m_DownList.GetItem();
                var isComplete = Fetch(download);
                download.DownState = isComplete ? DownloadState.DS_DOWNLOADED_OK : DownloadState.DS_DOWNLOADED_ERROR;
                if (download.Type != DownloadType.DOWNLOAD_DEFAULT)
                    m_CompletionList.AddItem(download);
            }
        } while (!m_Ended.WaitOne(100));
    }

    private bool Fetch(DownloadData download)
    {
        try
        {
            bool isComplete;
            if (USE_NEW_FTP == 0)
                isComplete = new PlainFtp(download, m_Ended).Run();
            else
                isComplete = new ChunkedDownload(this, download, m_Ended).Run();
            if (!isComplete)
                return false;

            // The caller takes the files of a multi-file download itself.
            if (download.Type == DownloadType.DOWNLOAD_MULTI_FILE)
                return true;

            if (download.Files.TryTake(out var file))
                download.Bytes = file.Data;
            return true;
        }
        catch (Exception fault)
        {
            ReportException.Instance.AddException("FTPDown Err:" + fault.Message);
            return false;
        }
    }
}
