using System.Text;
using System.Xml.Linq;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Resources;
using Dorvane.Client.Resources.Packs;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Config;

/// <summary>
/// The version file that the client downloads first at every start: the newest versions, the addresses of the servers,
/// and the published resource packs.
/// </summary>
public sealed class ServerVersionFile
{
    private const int Channel = 3;

    /// <summary>
    /// The features that <see cref="Write"/> turns on: those before <see cref="GameSystem.CDKey"/>, but not
    /// <see cref="GameSystem.BindPhoneTipsTamsel"/>, so that the fish pool is open to players without a phone number.
    /// </summary>
    private const long DefaultFeatures =
        ((1L << (int)GameSystem.CDKey) - 1) & ~(1L << (int)GameSystem.BindPhoneTipsTamsel);

    private readonly XElement m_Root;
    private readonly XElement m_Net;
    private readonly XElement m_Client;
    private readonly string m_ResFtp;

    /// <summary>
    /// Throws an XmlException or a ConfigFault if something is missing or invalid. Members that read further entries
    /// throw a ConfigFault, too.
    /// </summary>
    public ServerVersionFile(byte[] xml)
    {
        m_Root = TableXml.Parse(xml);
        m_Net = m_Root.Child("Net");
        m_Client = m_Root.Child("Client");
        m_ResFtp = m_Net.Text("resftp");
        ResServers = [.. m_Net.Elements("FTP").Select(ReadResServer)];
        // An empty attribute counts as a missing one.
        var empty = m_Client.Attributes().Where(attribute => attribute.Value.Length == 0);
        empty.Remove();
        Version = ReadVersion(m_Client.Value);
    }

    /// <summary>The version of the newest client.</summary>
    public uint Version { get; }

    public string VersionText => m_Client.Value.Trim().Replace('_', '.');

    /// <summary>The oldest version that can still be used. Players with an older client must replace it.</summary>
    public uint MinVersion => m_Client.Attribute("minver") is { } oldest ? ReadVersion(oldest.Value) : Version;

    /// <summary>The version of the newest resources; 0 if there are only the built-in ones.</summary>
    public uint ResVersion => m_Client.U32("resver", 0);

    /// <summary>
    /// The servers from which the resource packs of sub-games are downloaded. If there are none, these packs come from
    /// the same server as all others.
    /// </summary>
    public IReadOnlyList<ServerIPData> ResServers { get; }

    /// <summary>Makes the client use the servers and switches in this file.</summary>
    public void Apply()
    {
        var setting = ServerSetting.Instance;
        var page = m_Net.Text("download");
        var isAddress = WebAddress.TryRead(page, out _);
        setting.Download = isAddress ? $"{page}?channelID={Channel}" : "";
        setting.RunFtpPort = m_Net.U16("ftpport", setting.RunFtpPort);
        setting.SetRunFTP(m_Net.Text("runftp"));
        setting.ServerList = [.. m_Net.Elements("IP").Select(InnerVersionFile.ReadServer)];
        setting.SERVICES_URL = "";
        if (m_Root.Element("Reporter") is { } element)
        {
            var reporter = InnerVersionFile.ReadServer(element);
            setting.ReporterIP = reporter.IP;
            setting.ReporterPort = reporter.Port;
        }
        // The entries in Share have no names of their own: the fourth one is the link that players share.
        var shares = m_Root.Element("Share")?.Elements();
        if (shares?.ElementAtOrDefault(3) is { } share)
            ApplyShare(setting, share);
        ApplyDownloads(FTPClient.Instance);
        setting.ShowGame = ReadBits("showgame") ?? setting.ShowGame;
        setting.ShowSystem = ReadBits("showsystem") ?? setting.ShowSystem;
    }

    private static void ApplyShare(ServerSetting setting, XElement share)
    {
        // Reads all before it sets any: a missing one throws, and the old link stays as it is.
        var address = share.Text("weburl");
        var text = share.Text("txt");
        var picture = share.Text("imgurl");
        setting.ShareWebUrl = address;
        setting.ShareTxt = text;
        setting.ShareImgUrl = picture;
    }

    private void ApplyDownloads(FTPClient downloads)
    {
        downloads.USE_NEW_FTP = m_Client.U8("ftp_newftp", downloads.USE_NEW_FTP);
        downloads.MAX_CHUNK_COUNT = m_Client.U8("ftp_chunkcount", downloads.MAX_CHUNK_COUNT);
        if (m_Client.Attribute("ftp_chunksize") is not null)
            downloads.CHUNK_SIZE = m_Client.I32("ftp_chunksize");
    }

    /// <summary>
    /// The published resource packs that differ from the installed ones, from the first type up to
    /// <paramref name="last"/>. Packs that are too large are left out.
    /// </summary>
    public IEnumerable<DownResData> NewPacks(ResType last)
    {
        for (var type = ResType.GlobalRes; type <= last; type++)
        {
            if (m_Root.Element(type.ToString()) is not { } pack)
            {
                LogMgr.Log($"{type} is not exists, update skip");
                continue;
            }
            var crc = pack.U32("crc");
            var unzippedSize = pack.U32("unzipsize");
            var size = pack.U32("size");
            if (Math.Max(size, unzippedSize) > ResPackFile.MostBytes)
            {
                LogMgr.Log($"{type} is too large, update skip");
                continue;
            }
            // CheckVerAndCrc is true if the published pack differs from the installed one.
            var isNew = crc != 0 && ResManager.Instance.VersionManager.CheckVerAndCrc(type, crc, unzippedSize);
            if (!isNew)
                continue;
            yield return new()
            {
                ResType = type,
                ResUrl = m_ResFtp + pack.Text("url"),
                ResCrc = crc,
                ResSize = size,
                ResUnzipSize = unzippedSize,
            };
        }
    }

    /// <summary>Writes a version file that offers these packs to the clients of a build.</summary>
    public static byte[] Write(InnerVersionFile build, uint resVersion, IEnumerable<DownResData> packs)
    {
        var servers = build.LogonServers.Select(server => new XElement(
            "IP",
            new XAttribute("port", server.Port),
            server.IP
        ));
        var net = new XElement(
            "Net",
            new XAttribute("resftp", build.ResFtp),
            new XAttribute("runftp", build.RunFtp),
            new XAttribute("download", build.Website),
            servers
        );
        var client = new XElement(
            "Client",
            new XAttribute("resver", resVersion),
            new XAttribute("showsystem", Convert.ToString(DefaultFeatures, 2)),
            build.Version
        );
        var offers = packs.Select(static pack => new XElement(
            pack.ResType.ToString(),
            new XAttribute("crc", pack.ResCrc),
            new XAttribute("size", pack.ResSize),
            new XAttribute("unzipsize", pack.ResUnzipSize),
            new XAttribute("url", pack.ResUrl)
        ));
        var file = new XElement("Version", net, client, offers);
        return Encoding.UTF8.GetBytes(file.ToString());
    }

    private static ServerIPData ReadResServer(XElement element)
    {
        var server = InnerVersionFile.ReadServer(element);
        server.ISP = element.U8("dx");
        return server;
    }

    private static uint ReadVersion(string text)
    {
        try
        {
            return Utility.VersionToUint(text.Trim());
        }
        catch (Exception fault) when (fault is FormatException or OverflowException or IndexOutOfRangeException)
        {
            throw new ConfigFault($"\"{text}\" is no version.");
        }
    }

    /// <summary>Reads an attribute with a binary number, whose last digit is bit 0; null if it is missing.</summary>
    private long? ReadBits(string name)
    {
        if (m_Client.Attribute(name) is not { Value: var text })
            return null;
        try
        {
            return Convert.ToInt64(text, 2);
        }
        catch (Exception fault) when (fault is FormatException or OverflowException)
        {
            throw new ConfigFault($"{name}=\"{text}\" is no row of 0 and 1.");
        }
    }
}
