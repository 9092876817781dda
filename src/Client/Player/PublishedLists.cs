using System.Xml;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Player;

/// <summary>Downloads lists that the servers publish as files: the rankings of the day and of contests.</summary>
public sealed class PublishedLists : Singleton<PublishedLists>
{
    private readonly HashSet<string> m_Loading = [];

    public PublishedLists() =>
        DownloadHandler.Instance.On(DownloadType.DOWNLOAD_RANK_INFO, static (file, arrived) =>
            ((Action<byte[]?>)arrived!)(file)
        );

    /// <summary>
    /// Downloads a file and passes its root element to <paramref name="take"/>, or null if the file can't be downloaded
    /// or read. If the same file is already being downloaded, returns false and never calls <paramref name="take"/>.
    /// </summary>
    /// <param name="isFinal">The file won't change any more: a copy is stored on the device and used from then
    /// on.</param>
    public bool Fetch(string name, Action<XElement?> take, bool isFinal = false)
    {
        var stored = isFinal ? Read(RuntimeInfo.Instance.GetLocalFile(name)) : null;
        if (stored is not null)
        {
            take(stored);
            return true;
        }
        if (!m_Loading.Add(name))
            return false;

        Download(name, OnArrived);
        return true;

        void OnArrived(byte[]? file)
        {
            m_Loading.Remove(name);
            var root = Read(file);
            if (isFinal && root is not null)
                RuntimeInfo.Instance.SaveLocalFile(name, file);
            take(root);
        }
    }

    /// <summary>
    /// Downloads a file and passes it to <paramref name="arrived"/>; null if that fails. If the download can't even
    /// begin, this happens before the method returns.
    /// </summary>
    private static void Download(string name, Action<byte[]?> arrived)
    {
        // The download stores the delegate. When it ends, the handler in the constructor gets both and calls it.
        var path = ServerSetting.Instance.RT_XML_DIR + name;
        var download = FTPClient.Instance.AddDownload(DownloadType.DOWNLOAD_RANK_INFO, path, arrived);
        if (download is null)
            arrived(null);
    }

    private static XElement? Read(byte[]? file)
    {
        try
        {
            return file is { Length: > 0 } ? TableXml.Parse(file) : null;
        }
        catch (XmlException fault)
        {
            LogMgr.Log("A published list can't be read: " + fault.Message);
            return null;
        }
    }
}
