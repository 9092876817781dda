namespace Dorvane.Client.Net.Download;

/// <summary>
/// Fetches files from the download servers. Callers on the main thread get a record and look at it; one thread carries out the requests in their order.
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

    /// <summary>Of hosts that an address names.</summary>
    public ushort RunFtpPort { get; set; } = 45045;

    /// <summary>0 fetches everything by plain FTP.</summary>
    public byte USE_NEW_FTP { get; set; } = 1;

    /// <summary>Connections at once. The server may set it; with none, nothing would ever end.</summary>
    public byte MAX_CHUNK_COUNT { get; set => field = value > 0 ? value : field; } = 10;

    /// <summary>Bytes of a range, likewise.</summary>
    public int CHUNK_SIZE { get; set => field = value > 0 ? value : field; } = 1024 * 1024;

    /// <summary>The network that the servers see this client in; 2 stands for all.</summary>
    public byte ISP_TYPE
    {
        get => m_ISP;
        internal set => m_ISP = value;
    }

    /// <summary>Reads the downloads that their callers don't watch themselves.</summary>
    public Action<DownloadData>? Finished { get; set; }

    /// <summary>Runs again on each return to the update: the thread goes on.</summary>
    public void GlobalInit()
    {
        if (m_Thread is not null)
            return;
        m_Thread = new(_FtpThread) { Name = nameof(FTPClient), IsBackground = true };
        m_Thread.Start();
    }

    /// <summary>One file. Without a host the address names it. Null when it cannot be asked for.</summary>
    public DownloadData? AddDownload(DownloadType dt, string fileURL, object? obj = null, string? ip = null, ushort port = 0)
    {
        if (ip is null)
        {
            if (HostOf(fileURL) is not { } host)
                return null;
            (ip, port) = (host, RunFtpPort);
        }
        return AddMultiResDownload(dt, [new() { IP = ip, Port = port }], [new() { ResUrl = fileURL }], obj);
    }

    /// <summary>Several files, in ranges from several servers. Null when they cannot be asked for.</summary>
    public DownloadData? AddMultiResDownload(DownloadType dt, IReadOnlyList<ServerIPData> serverList, IReadOnlyList<DownResData> resList, object? obj = null)
    {
        if (!m_DownList.HasSpace)
            return null;
        foreach (var drd in resList)
        {
            var path = drd.ResUrl.ToLowerInvariant();
            var at = path.IndexOf(Tree, StringComparison.Ordinal);
            if (at < 0)
                return null;
            drd.ResUrl = path[at..];
        }

        ServerIPData[] servers = [.. serverList.Where(server => m_ISP == EveryNetwork || server.ISP == m_ISP || server.ISP == EveryNetwork)];
        if (servers.Length == 0)
            servers = [.. serverList];
        m_Chance.Shuffle(servers);
        var download = new DownloadData(dt, new(resList, servers), obj);
        m_DownList.AddItem(download);
        return download;
    }

    /// <summary>The host in ftp://host/folder or host/folder; null where there is none.</summary>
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

    private void _FtpThread()
    {
        do
        {
            while (m_DownList.HasItem)
            {
                var download = m_DownList.GetItem();
                download.DownState = Fetch(download) ? DownloadState.DS_DOWNLOADED_OK : DownloadState.DS_DOWNLOADED_ERROR;
                if (download.Type != DownloadType.DOWNLOAD_DEFAULT)
                    m_CompletionList.AddItem(download);
            }
        }
        while (!m_Ended.WaitOne(100));
    }

    private bool Fetch(DownloadData download)
    {
        try
        {
            var isWhole = USE_NEW_FTP == 0 ? new PlainFtp(download, m_Ended).Run() : new ChunkedDownload(this, download, m_Ended).Run();
            if (isWhole && download.Type != DownloadType.DOWNLOAD_MULTI_FILE && download.Files.TryTake(out var file))
                download.Bytes = file.Data;
            return isWhole;
        }
        catch (Exception fault)
        {
            ReportException.Instance.AddException("FTPDown Err:" + fault.Message);
            return false;
        }
    }
}
