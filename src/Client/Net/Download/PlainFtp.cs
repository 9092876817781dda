using System.Net;

namespace Dorvane.Client.Net.Download;

/// <summary>
/// Downloads files by plain FTP, each as a whole and one after the other. This is the older method, which the version
/// file can select.
/// </summary>
internal sealed class PlainFtp(DownloadData download, WaitHandle ended)
{
    private const int Tries = 3;
    private const int Patience = 30_000;

    private static readonly TimeSpan m_Pause = TimeSpan.FromMilliseconds(500);

    private readonly byte[] m_Buff = new byte[65536];

    private bool IsComplete => download.Files.RecvCount == download.Files.FileList.Count;

    /// <summary>
    /// Tries each file up to three times on a server before it moves on to the next server. True if all files are
    /// complete.
    /// </summary>
    public bool Run()
    {
        var files = download.Files;
        foreach (var server in files.FTPIPList)
        {
            LogMgr.Log($"<{NetworkOf(server)}FTP:{server.IP}>");
            var failures = 0;
            while (!download.IsCancelled)
            {
                if (IsComplete)
                    return true;

                // The files are downloaded in order, so the number of complete ones is also the index of the next.
                var nextFile = files.FileList[files.RecvCount];
                if (TryFetch(server, nextFile))
                {
                    failures = 0;
                    continue;
                }
                failures++;
                if (failures == Tries)
                    break;

                // Pauses before the next attempt. The client may close in the meantime.
                var isClosing = ended.WaitOne(m_Pause);
                if (isClosing)
                    return false;
            }
        }
        return IsComplete;
    }

    private static string NetworkOf(ServerIPData server) =>
        server.ISP switch
        {
            0 => "电信",
            1 => "联通",
            _ => "移动",
        };

    private bool TryFetch(ServerIPData server, DownResData drd)
    {
        var before = download.DownloadBytes;
        try
        {
            // Only the files of a multi-file download have a known size.
            var isKnown = download.Type == DownloadType.DOWNLOAD_MULTI_FILE;
            var mostBytes = isKnown ? drd.ResSize : DownChunkData.MostBytes;
            var data = Fetch($"ftp://{server.IP}/{drd.ResUrl}", mostBytes);
            if (isKnown && data.Length != drd.ResSize)
                throw new InvalidDataException($"{data.Length} bytes instead of {drd.ResSize}");
            download.Files.Add(new MultiFileOK(drd, data));
            return true;
        }
        catch (Exception fault)
            when (fault is WebException or IOException or InvalidDataException or UriFormatException)
        {
            download.DownloadBytes = before;
            LogMgr.Log("OLD_FTP下载失败:" + fault.Message);
            return false;
        }
    }

    private byte[] Fetch(string address, long mostBytes)
    {
#pragma warning disable SYSLIB0014 // .NET has no newer class that supports FTP.
        var request = (FtpWebRequest)WebRequest.Create(new Uri(address));
#pragma warning restore SYSLIB0014
        request.Method = WebRequestMethods.Ftp.DownloadFile;
        request.UseBinary = true;
        request.KeepAlive = false;
        request.Timeout = Patience;
        request.ReadWriteTimeout = Patience;

        using var response = request.GetResponse();
        using var stream = response.GetResponseStream();
        var data = new MemoryStream();
        while (!download.IsCancelled)
        {
            var read = stream.Read(m_Buff);
            if (read <= 0)
                break;
            data.Write(m_Buff, 0, read);
            download.DownloadBytes += (uint)read;
            if (data.Length > mostBytes)
                throw new InvalidDataException($"more than {mostBytes} bytes");
        }
        return data.ToArray();
    }
}
