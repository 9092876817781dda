using System.Text.Json.Nodes;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Config;

/// <summary>What the client knows about its servers: from the built-in version file first, then from the servers themselves.</summary>
public sealed partial class ServerSetting : Singleton<ServerSetting>
{
    private readonly Random m_Chance = new((int)RunningClient.Current.Host.Clock.GetTimestamp());

    /// <summary>The log-on servers.</summary>
    public List<ServerIPData> ServerList = [];

    public string ResFtp = "";
    public ushort ResFtpPort = 45045;

    /// <summary>Where files are fetched from while the game runs: ftp://host/folder.</summary>
    public string RunFtp = "";

    public string HallServerIP = "";
    public ushort HallServerPort;

    /// <summary>The game server's address, as the hall wants to hear it.</summary>
    public uint NewIP;

    public ushort NewPort;
    public string RT_IMAGE_DIR = "";
    public string RT_XML_DIR = "";

    /// <summary>Where payments are confirmed.</summary>
    public string CALLBACK_URL = "";

    public string SERVICES_URL = "";
    public bool IS_TEST = true;

    /// <summary>Whether the player is an old one of this server. Expected by others; nothing sets it.</summary>
    public bool IsUserOldServer;

    /// <summary>The version file's folder below RunFtp.</summary>
    public string VERSION_DIR = "";

    public uint ResVersion;

    /// <summary>The page from which a new client is fetched.</summary>
    public string Download = "";

    /// <summary>The log-on server that was chosen last. It counts on over the end of the list.</summary>
    public int ConnectServerIdx = -1;

    /// <summary>The web site's root. The original is what the version file says; the other may become a nearer one.</summary>
    public string Website = "";
    public string Website_Original = "";

    public List<string> ProxyServers = [];

    /// <summary>All that the web site pushes, and its settings of single games.</summary>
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

    /// <summary>Where exceptions are reported.</summary>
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

    /// <summary>Starts to read the tables. False where there are none.</summary>
    public bool Init()
    {
        // Not all clients should begin with the same server.
        ConnectServerIdx = m_Chance.Next(ServerList.Count);
        StartUpJobs.Instance.Run("ServerSetting", OnNewInit());

        if (LoadText("FishConfig") is not { } tables || LoadText("ErrorString") is not { } words)
            return false;
        StartUpJobs.Instance.Run("FishConfig", FishConfig.Instance.LoadFishConfig(tables, words, StringTable.Instance));
        return true;
    }

    /// <summary>The next log-on server that has not been tried in vain, else any; null where there is none.</summary>
    public ServerIPData? GetLogonServer()
    {
        for (var tried = 0; tried < ServerList.Count; tried++)
        {
            ConnectServerIdx++;
            if (!Chosen.Connected)
                continue;
            Chosen.Connected = false;
            return Chosen;
        }
        ConnectServerIdx = m_Chance.Next(ServerList.Count);
        return ServerList.Count == 0 ? null : Chosen;
    }

    /// <summary>Whether the chosen log-on server may be chosen again.</summary>
    public void SetLogonServerState(bool bok) => Chosen.Connected = bok;

    public void SetResAndRunFTP(string resFTP, string runFTP)
    {
        ResFtp = resFTP;
        SetRunFTP(runFTP);
    }

    public void SetRunFTP(string runFTP) => (RunFtp, RT_IMAGE_DIR, RT_XML_DIR) = (runFTP, runFTP + "/Images/", runFTP + "/XML/");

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

    private static TextAsset? LoadText(string name) => ResManager.Instance.LoadObject<TextAsset>(name, "GlobalRes/ServerSetting/", ResType.GlobalRes);
}
