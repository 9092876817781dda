/*
 * Loads the XML tables from the assets folder, either as plain elements or as a filled FishConfig.
 * For the latter, it joins all sections under one root, encrypts the text and hands it to the
 * client's own loader. The files are read again on each call, so a test may alter an element
 * without affecting others.
 */
using System.Text;
using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.Config;

/// <summary>The game's tables as people edit them, before the build encrypts them.</summary>
internal static class ShippedTables
{
    private static readonly string m_Folder = Path.Combine(TestClient.Artifacts, "../assets/GlobalRes");

    public static IEnumerable<XElement> Sections =>
        Directory.EnumerateFiles(Path.Combine(m_Folder, "FishConfig"), "*.xml").Select(XElement.Load);

    /// <summary>All sections, read in the same way as in the client.</summary>
    public static FishConfig FishConfig()
    {
        var tables = new XElement("Tables", Sections);
        var locked = new TextAsset(
            "FishConfig",
            AssetCipher.OfBuild.Encrypt(Encoding.UTF8.GetBytes(tables.ToString()))
        );
        var words = new TextAsset(
            "ErrorString",
            File.ReadAllBytes(Path.Combine(m_Folder, "ServerSetting", "ErrorString.txt"))
        );

        var config = new FishConfig();
        // The loader must report each section except those named Hall..., which the tests read
        // directly as XML. A section that it skips thus fails each test that asks for this config.
        Assert.Equal(
            tables.Elements().Count(static section => !section.Name.LocalName.StartsWith("Hall")),
            config.LoadFishConfig(locked, words).Count()
        );
        return config;
    }

    public static XElement Section(string name) => XElement.Load(Path.Combine(m_Folder, "FishConfig", name + ".xml"));

    public static XElement Balance() => XElement.Load(Path.Combine(m_Folder, "ServerSetting", "ServerSetting.xml"));
}
