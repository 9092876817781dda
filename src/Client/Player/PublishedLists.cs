using System.Xml;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Player;

/// <summary>Lists that the servers publish as files beside the game: the ranks of the day and of contests.</summary>
public sealed class PublishedLists : Singleton<PublishedLists>
{
    private readonly HashSet<string> m_Loading = [];

    public PublishedLists() => DownloadHandler.Instance.On(DownloadType.DOWNLOAD_RANK_INFO, static (file, take) => ((Action<byte[]?>)take!)(file));

    /// <summary>
    /// Hands over the root of a file, or null when it can't be had or read. A file is fetched once at a time: false, and nothing follows, while it is on its way.
    /// </summary>
    /// <param name="isFinal">It never changes any more: a copy is kept, and found the next time.</param>
    public bool Fetch(string name, Action<XElement?> take, bool isFinal = false)
    {
        if (isFinal && Read(RuntimeInfo.Instance.GetLocalFile(name)) is { } known)
        {
            take(known);
            return true;
        }
        if (!m_Loading.Add(name))
            return false;
        Action<byte[]?> arrived = file =>
        {
            m_Loading.Remove(name);
            var root = Read(file);
            if (isFinal && root is not null)
                RuntimeInfo.Instance.SaveLocalFile(name, file);
            take(root);
        };
        if (FTPClient.Instance.AddDownload(DownloadType.DOWNLOAD_RANK_INFO, ServerSetting.Instance.RT_XML_DIR + name, arrived) is null)
            arrived(null);
        return true;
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
