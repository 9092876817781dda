namespace Dorvane.Client.Net.Download;

/// <summary>Runs one download: opens the connections and polls them until all files are complete.</summary>
internal sealed class ChunkedDownload(FTPClient client, DownloadData download, WaitHandle ended)
{
    /// <summary>
    /// True if the download was cancelled or the client is closing. Waits a millisecond for that, which also gives the
    /// polling loops a pause.
    /// </summary>
    private bool IsGivenUp => download.IsCancelled || ended.WaitOne(1);

    public bool Run() => download.Type == DownloadType.DOWNLOAD_MULTI_FILE ? DownMultiFiles() : DownSingleFiles();

    /// <summary>
    /// Downloads several files in ranges. True when all are complete, false if the download was cancelled or the client
    /// is closing.
    /// </summary>
    private bool DownMultiFiles()
    {
        var plan = new ChunkPlan(download, client.MAX_CHUNK_COUNT, client.CHUNK_SIZE);
        var lines = new List<ChunkLine>();
        try
        {
            while (!plan.IsComplete)
            {
                var now = Utility.GetTickCount();
                PollAll(lines, plan, now);
                if (plan.Next() is { } next)
                {
                    var (chunk, server) = next;
                    var request = DownloadRequest.ForRange(chunk, download.Files.FileList.Count);
                    chunk.Begin(request, server, now);
                    lines.Add(new ChunkLine(chunk));
                }
                if (IsGivenUp)
                    return false;
            }
            return true;
        }
        finally
        {
            lines.ForEach(line => line.Dispose());
        }
    }

    /// <summary>
    /// Sends and receives on all connections. Closes those whose range is complete, or that have failed.
    /// </summary>
    private static void PollAll(List<ChunkLine> lines, ChunkPlan plan, uint now)
    {
        for (var index = lines.Count - 1; index >= 0; index--)
        {
            var line = lines[index];
            var isConnected = line.Poll(now);
            if (isConnected && !line.Chunk.IsComplete)
                continue;
            line.Dispose();
            lines.RemoveAt(index);
            plan.End(line.Chunk);
        }
    }

    /// <summary>
    /// Downloads a single file, with one attempt at one server. The caller decides whether to try again.
    /// </summary>
    private bool DownSingleFiles()
    {
        var isVersion = download.Type == DownloadType.DOWNLOAD_CHECK_VER;
        var drd = download.Files.FileList[0];
        var file = new RecvFileDataFlag(drd);
        // A length of 0 requests the whole file.
        var chunk = new DownChunkData(download, file, offset: 0, length: 0);
        var request = isVersion
            ? DownloadRequest.ForVersion(drd.ResUrl)
            : DownloadRequest.ForRange(chunk, fileCount: 1);
        var server = new CheckServerIP(download.Files.FTPIPList[0], failedCount: 0);
        chunk.Begin(request, server, Utility.GetTickCount());

        using var line = new ChunkLine(chunk);
        bool isConnected;
        do
        {
            isConnected = line.Poll(Utility.GetTickCount());
        } while (isConnected && !chunk.IsComplete && !IsGivenUp);
        chunk.End();
        if (!chunk.IsComplete)
            return false;

        if (isVersion)
            client.ISP_TYPE = chunk.ISP ?? client.ISP_TYPE;
        download.Files.Add(new MultiFileOK(drd, file.FileData!));
        return true;
    }
}
