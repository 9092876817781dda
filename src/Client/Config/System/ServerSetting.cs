using System.Text.Json.Nodes;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Config;

/// <summary>
/// What the client knows about its servers: at first from the built-in version file, later from the servers themselves.
/// </summary>
public sealed partial class ServerSetting : Singleton<ServerSetting>
{
    private readonly Random m_Chance = new((int)RunningClient.Current.Host.Clock.GetTimestamp());

    /// <summary>The log-on servers.</summary>
    public List<ServerIPData> ServerList = [];

    public string ResFtp = "";
    public ushort ResFtpPort = 45045;

    /// <summary>
    /// The folder on the download server that contains the version file, pictures and lists: ftp://host/folder.
    /// </summary>
    public string RunFtp = "";

    public string HallServerIP = "";
    public ushort HallServerPort;

    /// <summary>
    /// The hall's own address as a number. The client connects to a gateway, <see cref="HallServerIP"/>, and tells it
    /// this address.
    /// </summary>
    public uint NewIP;

    public ushort NewPort;
    public string RT_IMAGE_DIR = "";
    public string RT_XML_DIR = "";

    /// <summary>The web page to which a distribution channel's payment service confirms payments.</summary>
    public string CALLBACK_URL = "";

    public string SERVICES_URL = "";
    public bool IS_TEST = true;

    /// <summary>
    /// True if the server uses an older protocol: the client then asks for a seat with another command, and logs off
    /// when the player leaves a table. Nothing sets it.
    /// </summary>
    public bool IsUserOldServer;

    /// <summary>The folder of the version file, below <see cref="RunFtp"/>.</summary>
    public string VERSION_DIR = "";

    public uint ResVersion;

    /// <summary>The web page from which players download a new client.</summary>
    public string Download = "";

    /// <summary>
    /// Selects the log-on server: its index in <see cref="ServerList"/> is the remainder of this number divided by the
    /// length of the list.
    /// </summary>
    public int ConnectServerIdx = -1;

    /// <summary>
    /// The root address of the web site. <see cref="BestProxy"/> may replace its host name with an address;
    /// Website_Original stays as it is in the version file.
    /// </summary>
    public string Website = "";
    public string Website_Original = "";

    public List<string> ProxyServers = [];

    /// <summary>
    /// The settings that the web site sends. Those in gameConfig take precedence over the ones in ServerConfig.
    /// </summary>
    public JsonObject? ServerConfig;
    public JsonObject? gameConfig;

    public string webToken = "";

    public uint AppVersion
    {
        get => RuntimeInfo.Instance.AppVersion;
        set => RuntimeInfo.Instance.AppVersion = value;
    }

    public ushort RunFtpPort
    {
        get => FTPClient.Instance.RunFtpPort;
        set => FTPClient.Instance.RunFtpPort = value;
    }

    /// <summary>The server to which the client reports exceptions.</summary>
    public string ReporterIP
    {
        get => ReportException.Instance.ReporterIP;
        set => ReportException.Instance.ReporterIP = value;
    }

    public ushort ReporterPort
    {
        get => ReportException.Instance.ReporterPort;
        set => ReportException.Instance.ReporterPort = value;
    }

    private ServerIPData Chosen => ServerList[ConnectServerIdx % ServerList.Count];

    /// <summary>Starts to read the game tables. False if FishConfig or ErrorString is missing.</summary>
    public bool Init()
    {
        // Begins with a random server, so that the clients spread over all of them.
        ConnectServerIdx = m_Chance.Next(ServerList.Count);
        StartUpJobs.Instance.Run("ServerSetting", OnNewInit());

        if (LoadText("FishConfig") is not { } tables)
            return false;
        if (LoadText("ErrorString") is not { } words)
            return false;
        StartUpJobs.Instance.Run("FishConfig", FishConfig.Instance.LoadFishConfig(tables, words, StringTable.Instance));
        return true;
    }

    /// <summary>
    /// The next log-on server that hasn't failed, or a random one if all have failed; null if there are none. The
    /// returned server counts as failed until <see cref="SetLogonServerState"/> reports that it works.
    /// </summary>
    public ServerIPData? GetLogonServer()
    {
        for (var tried = 0; tried < ServerList.Count; tried++)
        {
            ConnectServerIdx++;
            var hasFailed = !Chosen.Connected;
            if (hasFailed)
                continue;
            Chosen.Connected = false;
            return Chosen;
        }
        ConnectServerIdx = m_Chance.Next(ServerList.Count);
        return ServerList.Count == 0 ? null : Chosen;
    }

    /// <summary>
    /// Sets whether the log-on server chosen last works, so that <see cref="GetLogonServer"/> may choose it again.
    /// </summary>
    public void SetLogonServerState(bool bok) => Chosen.Connected = bok;

    public void SetResAndRunFTP(string resFTP, string runFTP)
    {
        ResFtp = resFTP;
        SetRunFTP(runFTP);
    }

    public void SetRunFTP(string runFTP)
    {
        RunFtp = runFTP;
        RT_IMAGE_DIR = runFTP + "/Images/";
        RT_XML_DIR = runFTP + "/XML/";
    }

    public void SetCallbckUrl(string ip)
    {
        var page = RuntimeInfo.Instance.SdkType switch
        {
            SdkType.SDK_SELF => "pay_callback_self.zorm",
            SdkType.SDK_CHANNEL => "pay_callback_lj.zorm?",
            SdkType.SDK_DERIVED => "pay_callback_derived.zorm?",
            _ => null,
        };
        if (page is not null)
            CALLBACK_URL = $"http://{ip}:1680/{page}";
    }

    private static TextAsset? LoadText(string name) =>
        ResManager.Instance.LoadObject<TextAsset>(name, "GlobalRes/ServerSetting/", ResType.GlobalRes);
}
