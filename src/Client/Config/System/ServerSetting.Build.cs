using System.Xml;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Config;

/// <summary>What the build knows.</summary>
public partial class ServerSetting
{
    /// <summary>Whose repairs may run in this build; empty for nobody's.</summary>
    public string HotFixKey { get; private set; } = "";

    /// <summary>Reads the built-in version file. Runs again on each return to the update: what the servers said since is forgotten.</summary>
    public void GlobalInit()
    {
        var asset = ResManager.Instance.LoadObject<TextAsset>("Version", "InnerRes/", ResType.MAX) ?? throw new FileNotFoundException("InnerRes/Version");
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
            (ReporterIP, ReporterPort) = (reporter.IP, reporter.Port);
        SetResAndRunFTP(file.ResFtp, file.RunFtp);
        SERVICES_URL = file.Services;
        ServerList = [.. file.LogonServers];
        ProxyServers = [.. file.Proxies];
        Website = Website_Original = file.Website;
        HotFixKey = file.HotFixKey;
    }
}
