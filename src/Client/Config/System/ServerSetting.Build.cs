using System.Xml;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Config;

/// <summary>The settings from the version file that is built into the program.</summary>
public partial class ServerSetting
{
    /// <summary>
    /// The public key of the publisher, whose signed hot fixes this build may run; empty if it runs none.
    /// </summary>
    public string HotFixKey { get; private set; } = "";

    /// <summary>
    /// Reads the built-in version file. Runs again whenever the client returns to the version check, and then replaces
    /// the addresses that servers have sent since.
    /// </summary>
    public void GlobalInit()
    {
        var asset = ResManager.Instance.LoadObject<TextAsset>("Version", "InnerRes/", ResType.MAX)
            ?? throw new FileNotFoundException("InnerRes/Version");
        try
        {
            Apply(new(asset.Bytes));
        }
        catch (XmlException fault)
        {
            LogMgr.Log(fault.Message);
        }
    }

    private void Apply(InnerVersionFile file)
    {
        SHOW_PING = file.ShowsPing;
        ResVersion = Utility.VersionToUint(file.Resource);
        AppVersion = Utility.VersionToUint(file.Version);
        TalkingData_AppID = file.TalkingData;
        Wechat_AppID = file.Wechat;
        IS_TEST = file.IsTest;
        RuntimeInfo.Instance.SdkType = file.Sdk;
        VERSION_DIR = file.VersionFolder;
        if (file.Reporter is { } reporter)
        {
            ReporterIP = reporter.IP;
            ReporterPort = reporter.Port;
        }
        SetResAndRunFTP(file.ResFtp, file.RunFtp);
        SERVICES_URL = file.Services;
        ServerList = [.. file.LogonServers];
        ProxyServers = [.. file.Proxies];
        Website_Original = file.Website;
        Website = Website_Original;
        HotFixKey = file.HotFixKey;
    }
}
