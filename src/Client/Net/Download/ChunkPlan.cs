namespace Dorvane.Client.Net.Download;

/// <summary>
/// Splits files into ranges, and decides which range is requested next and from which server. If the connection of a
/// range keeps breaking, the range is requested in smaller pieces and scrambled, since something in the network may
/// reject its bytes.
/// </summary>
public sealed class ChunkPlan
{
    private const int MAX_RETRY_COUNT = 2;
    private const int MAX_XOR_SIZE = 512 * 1024;
    private const int SmallestSplit = 16;
    private const int MostRanges = 4096;

    private readonly DownloadData m_Download;
    private readonly int m_MaxRunning;
    private readonly CheckServerIP[] m_Servers;
    private readonly Queue<DownChunkData> m_Waiting = [];
    private readonly Queue<DownChunkData> m_Retry = [];
    private int m_Running;

    public ChunkPlan(DownloadData download, int maxRunning, int chunkSize)
    {
        m_Download = download;
        m_MaxRunning = maxRunning;
        m_Servers = [.. download.Files.FTPIPList.Select(Rate)];
        foreach (var drd in download.Files.FileList)
            Cut(new RecvFileDataFlag(drd), chunkSize);

        // Servers for all networks start with a number of failures, so that servers of the player's own network are
        // preferred.
        CheckServerIP Rate(ServerIPData server) =>
            new(server, failedCount: server.ISP == FTPClient.EveryNetwork ? 2 * maxRunning : 0);
    }

    public bool IsComplete => m_Download.Files.RecvCount == m_Download.Files.FileList.Count;

    /// <summary>
    /// Returns the next range and its server; null if enough ranges are active or none is waiting. The caller downloads
    /// the range, and calls <see cref="End"/> when it is complete or its connection is lost.
    /// </summary>
    public (DownChunkData Chunk, CheckServerIP Server)? Next()
    {
        if (m_Running == m_MaxRunning)
            return null;
        if (TakeWaiting() is not { } chunk)
            return null;
        m_Running++;
        // The first range of a file creates the buffer for all of them.
        chunk.File.FileData ??= new byte[chunk.File.Drd.ResSize];
        return (chunk, FindBestServer());
    }

    /// <summary>
    /// Called when a range is complete or its connection is lost. What is missing will be requested again.
    /// </summary>
    public void End(DownChunkData chunk)
    {
        m_Running--;
        chunk.End();
        var file = chunk.File;
        file.RecvSize += (uint)chunk.RecvSize;
        if (file.RecvSize == file.Drd.ResSize)
            m_Download.Files.Add(new MultiFileOK(file.Drd, file.FileData!));
        else if (!chunk.IsComplete)
            TryAgain(chunk);
    }

    /// <summary>Returns a waiting range; null if there is none. Those whose connection broke come last.</summary>
    private DownChunkData? TakeWaiting()
    {
        if (m_Waiting.TryDequeue(out var chunk))
            return chunk;
        return m_Retry.TryDequeue(out var broken) ? broken : null;
    }

    private CheckServerIP FindBestServer() =>
        m_Servers.Aggregate(static (best, server) => server.IsBetterThan(best) ? server : best);

    private void Cut(RecvFileDataFlag file, int chunkSize)
    {
        // An empty file is complete without a request.
        if (file.Drd.ResSize == 0)
            m_Download.Files.Add(new MultiFileOK(file.Drd, []));

        // Limits the number of ranges, however small the server wants them to be.
        chunkSize = Math.Max(chunkSize, (int)(file.Drd.ResSize / MostRanges));
        var offset = 0;
        var left = checked((int)file.Drd.ResSize);
        while (left > 0)
        {
            // The last range includes a remainder that is smaller than a full range.
            var length = left < 2L * chunkSize ? left : chunkSize;
            m_Waiting.Enqueue(new DownChunkData(m_Download, file, offset, length));
            offset += length;
            left -= length;
        }
    }

    /// <summary>
    /// Requests the missing part of a range again: first as it is, then scrambled if it is small enough, otherwise in
    /// two halves.
    /// </summary>
    private void TryAgain(DownChunkData chunk)
    {
        var offset = chunk.Offset + chunk.RecvSize;
        var length = chunk.Length - chunk.RecvSize;
        // Only a connection that broke while data was arriving counts.
        var retries = chunk.RetryCount;
        if (chunk.State == ChunkState.CHUNK_RECV_DATA)
            retries++;

        if (retries < MAX_RETRY_COUNT)
        {
            m_Retry.Enqueue(Part(skip: 0, length, retries, chunk.XOR));
            return;
        }

        var canScramble = length <= MAX_XOR_SIZE && !chunk.XOR;
        if (canScramble)
        {
            m_Retry.Enqueue(Part(skip: 0, length, retryCount: 0, isScrambled: true));
            return;
        }

        var canSplit = length > SmallestSplit;
        if (canSplit)
        {
            // The halves keep the count: if one breaks again, it is split or scrambled at once.
            var half = length / 2;
            m_Waiting.Enqueue(Part(skip: 0, half, retries, chunk.XOR));
            m_Waiting.Enqueue(Part(skip: half, length - half, retries, chunk.XOR));
            return;
        }

        // The range is already scrambled, and too small to be split: it is just requested again.
        m_Retry.Enqueue(Part(skip: 0, length, retryCount: 0, chunk.XOR));

        DownChunkData Part(int skip, int size, int retryCount, bool isScrambled) =>
            new(m_Download, chunk.File, offset + skip, size) { RetryCount = retryCount, XOR = isScrambled };
    }
}
