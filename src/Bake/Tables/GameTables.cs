using System.Text;
using System.Xml;
using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Bake.Tables;

/// <summary>The game's tables: one file a section for people, one encrypted document for the client.</summary>
public static class GameTables
{
    private const string Sections = "GlobalRes/FishConfig", Folder = "GlobalRes/ServerSetting";

    public static IEnumerable<Job> Jobs(string assets)
    {
        string[] sections = [.. Directory.GetFiles(Path.Combine(assets, Sections), "*.xml").Order(StringComparer.Ordinal)];
        yield return Lock("FishConfig", sections, () => new("FishConfig", sections.Select(Read)));

        var balance = Path.Combine(assets, Folder, "ServerSetting.xml");
        yield return Lock("ServerSetting", [balance], () => Read(balance));
    }

    /// <summary>These files go nowhere as they are.</summary>
    public static bool IsSource(string path) => path.StartsWith(Sections + "/", StringComparison.Ordinal) || path == $"{Folder}/ServerSetting.xml";

    public static XElement Read(string file)
    {
        try
        {
            return TableXml.Parse(File.ReadAllBytes(file));
        }
        catch (XmlException fault)
        {
            throw new InvalidDataException($"{file}: {fault.Message}", fault);
        }
    }

    private static Job Lock(string name, string[] sources, Func<XElement> read) =>
        new($"{Folder}/{name}", sources, output =>
            output.Write($"{Folder}/{name}.bytes", AssetCipher.OfBuild.Encrypt(Encoding.UTF8.GetBytes(read().ToString(SaveOptions.DisableFormatting)))))
        {
            // A client with another key couldn't read what this one's has locked.
            Settings = $"{PublisherSettings.AssetKey}\n{PublisherSettings.AssetVector}",
        };
}
