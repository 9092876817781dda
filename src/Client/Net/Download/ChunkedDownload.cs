namespace Dorvane.Client.Net.Download;

/// <summary>Runs one download: opens the connections and polls them until all files are complete.</summary>
internal sealed class ChunkedDownload(FTPClient client, DownloadData download, WaitHandle ended)
{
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
                for (var i = lines.Count - 1; i >= 0; i--)
                {
                    var line = lines[i];
                    if (line.Poll(now) && !line.Chunk.IsComplete)
                        continue;
                    line.Dispose();
                    lines.RemoveAt(i);
                    plan.End(line.Chunk);
                }
                if (plan.Next() is var (chunk, server))
                {
                    chunk.Begin(DownloadRequest.ForRange(chunk, download.Files.FileList.Count), server, now);
                    lines.Add(new(chunk));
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
    /// Downloads a single file, with one attempt at one server. The caller decides whether to try again.
    /// </summary>
    private bool DownSingleFiles()
    {
        var isVersion = download.Type == DownloadType.DOWNLOAD_CHECK_VER;
        var drd = download.Files.FileList[0];
        var chunk = new DownChunkData(download, new(drd), 0, 0);
        chunk.Begin(
            isVersion ? DownloadRequest.ForVersion(drd.ResUrl) : DownloadRequest.ForRange(chunk, 1),
            new(download.Files.FTPIPList[0], 0),
            Utility.GetTickCount()
        );
        using var line = new ChunkLine(chunk);
        while (line.Poll(Utility.GetTickCount()) && !chunk.IsComplete && !IsGivenUp) { }
        chunk.End();
        if (!chunk.IsComplete)
            return false;
        if (isVersion)
            client.ISP_TYPE = chunk.ISP ?? client.ISP_TYPE;
        download.Files.Add(new(drd, chunk.File.FileData!));
        return true;
    }
}
