using System.Text;
using System.Xml.Linq;
using Dorvane.Engine.Hosting;

namespace Dorvane.LocalHall;

/// <summary>
/// The build's assets, but with a version file that names the ports on which the local servers were opened.
/// </summary>
internal sealed class VersionFileOnPorts : IAssets
{
    private const string Path = "InnerRes/Version.xml";

    private readonly IAssets m_Assets;

    public VersionFileOnPorts(IAssets assets, ushort logOnPort, ushort sitePort, ushort reportPort)
    {
        m_Assets = assets;
        var original = new MemoryStream(Read(assets)!);
        var file = XElement.Load(original);
        foreach (var server in file.Descendants("IP"))
            server.SetAttributeValue("port", logOnPort);
        foreach (var website in file.Descendants().Attributes("website"))
        {
            var address = new UriBuilder(website.Value) { Port = sitePort };
            website.Value = address.Uri.AbsoluteUri.TrimEnd('/');
        }
        file.Element("Reporter")?.SetAttributeValue("port", reportPort);
        Bytes = Encoding.UTF8.GetBytes(file.ToString());
    }

    public byte[] Bytes { get; }

    /// <summary>Reads the version file; null if the build has none.</summary>
    public static byte[]? Read(IAssets assets)
    {
        using var file = assets.Open(Path);
        if (file is null)
            return null;
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return bytes;
    }

    public Stream? Open(string path) =>
        path.Equals(Path, StringComparison.OrdinalIgnoreCase) ? new MemoryStream(Bytes) : m_Assets.Open(path);

    public IReadOnlyList<string> List(string folder) => m_Assets.List(folder);
}
