using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Net;

namespace Dorvane.Client.Config;

/// <summary>What a build knows about itself and its servers before any of them has spoken.</summary>
public sealed class InnerVersionFile
{
    private readonly XElement m_Params;
    private readonly XElement m_Server;
    private readonly XElement m_Root;

    /// <summary>Throws where it is no XML, or lacks something.</summary>
    public InnerVersionFile(byte[] xml)
    {
        m_Root = TableXml.Parse(xml);
        m_Params = m_Root.Child("Params");
        IsEditor = Number("Editor") == 1;
        IsTest = Number("Test") != 0;
        m_Server = m_Root.Child("Server").Child(IsEditor ? "Editor" : IsTest ? "Test" : "Publish");
    }

    public bool IsEditor { get; }

    public bool IsTest { get; }

    /// <summary>Of the program, such as 1_2_3.</summary>
    public string Version => Text("Version");

    /// <summary>Of the built-in resources.</summary>
    public string Resource => Text("Resource");

    public bool ShowsPing => Number("Ping") != 0;

    public string TalkingData => Text("TalkingData_AppID");

    public string Wechat => Text("APP_ID");

    public SdkType Sdk => IsEditor ? SdkType.SDK_SELF : (SdkType)Number("Sdk");

    /// <summary>Whose repairs may run in this build: a public key, Base64. Empty for nobody's.</summary>
    public string HotFixKey => m_Params.Element("HotFixKey")?.Value ?? "";

    public string VersionFolder => m_Server.Text("verdir");

    public string ResFtp => m_Server.Text("resftp");

    public string RunFtp => m_Server.Text("runftp");

    public string Website => m_Server.Text("website");

    public IEnumerable<ServerIPData> LogonServers => m_Server.Elements("IP").Select(Server);

    public IEnumerable<string> Proxies => m_Server.Elements("Proxy").Select(proxy => proxy.Value);

    public ServerIPData? Reporter => m_Root.Element("Reporter") is { } reporter ? Server(reporter) : null;

    public string Services => m_Root.Child("Services").Value;

    /// <summary>An element with a host and its port.</summary>
    internal static ServerIPData Server(XElement element) => new() { IP = element.Value, Port = element.U16("port") };

    private string Text(string name) => m_Params.Child(name).Value;

    private int Number(string name) => int.Parse(Text(name), CultureInfo.InvariantCulture);
}
