using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Net;

namespace Dorvane.Client.Config;

/// <summary>
/// The version file built into the program: what the program knows about itself and its servers before it has reached
/// any of them.
/// </summary>
public sealed class InnerVersionFile
{
    private readonly XElement m_Params;
    private readonly XElement m_Server;
    private readonly XElement m_Root;

    /// <summary>
    /// Throws an exception if the file isn't valid XML or lacks a required entry. Some entries are only checked by the
    /// properties that read them.
    /// </summary>
    public InnerVersionFile(byte[] xml)
    {
        m_Root = TableXml.Parse(xml);
        m_Params = m_Root.Child("Params");
        IsEditor = Number("Editor") == 1;
        IsTest = Number("Test") != 0;
        var section = IsTest ? "Test" : "Publish";
        if (IsEditor)
            section = "Editor";
        m_Server = m_Root.Child("Server").Child(section);
    }

    public bool IsEditor { get; }

    public bool IsTest { get; }

    /// <summary>The program's version, such as 1_2_3.</summary>
    public string Version => Text("Version");

    /// <summary>The version of the built-in resources.</summary>
    public string Resource => Text("Resource");

    public bool ShowsPing => Number("Ping") != 0;

    public string TalkingData => Text("TalkingData_AppID");

    public string Wechat => Text("APP_ID");

    public SdkType Sdk => IsEditor ? SdkType.SDK_SELF : (SdkType)Number("Sdk");

    /// <summary>
    /// The Base64 public key of the publisher, whose signed hot fixes this build may run; empty if it runs none.
    /// </summary>
    public string HotFixKey => m_Params.Element("HotFixKey")?.Value ?? "";

    public string VersionFolder => m_Server.Text("verdir");

    public string ResFtp => m_Server.Text("resftp");

    public string RunFtp => m_Server.Text("runftp");

    public string Website => m_Server.Text("website");

    public IEnumerable<ServerIPData> LogonServers => m_Server.Elements("IP").Select(ReadServer);

    public IEnumerable<string> Proxies => m_Server.Elements("Proxy").Select(proxy => proxy.Value);

    public ServerIPData? Reporter => m_Root.Element("Reporter") is { } reporter ? ReadServer(reporter) : null;

    public string Services => m_Root.Child("Services").Value;

    /// <summary>
    /// Reads a server's address from an element with the host as its text and the port as an attribute.
    /// </summary>
    internal static ServerIPData ReadServer(XElement element) =>
        new() { IP = element.Value, Port = element.U16("port") };

    private string Text(string name) => m_Params.Child(name).Value;

    private int Number(string name) => int.Parse(Text(name), CultureInfo.InvariantCulture);
}
