using System.Text;
using System.Xml;
using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Bake.Tables;

/// <summary>
/// Encrypts the game's tables for the client. People edit one file for each section of FishConfig; the client gets
/// these as one document, and ServerSetting as another.
/// </summary>
public static class GameTables
{
    private const string SectionsFolder = "GlobalRes/FishConfig";
    private const string SettingsFolder = "GlobalRes/ServerSetting";

    public static IEnumerable<Job> Jobs(string assets)
    {
        var sections = Directory.GetFiles(Path.Combine(assets, SectionsFolder), "*.xml");
        Array.Sort(sections, StringComparer.Ordinal);
        yield return EncryptionJob("FishConfig", sections, JoinSections);

        var balance = Path.Combine(assets, SettingsFolder, "ServerSetting.xml");
        yield return EncryptionJob("ServerSetting", [balance], () => Read(balance));

        XElement JoinSections() => new("FishConfig", sections.Select(Read));
    }

    /// <summary>
    /// Whether a file is only a source of the encrypted tables, and isn't copied to the client itself.
    /// </summary>
    public static bool IsSource(string path) =>
        path.StartsWith(SectionsFolder + "/", StringComparison.Ordinal)
        || path == $"{SettingsFolder}/ServerSetting.xml";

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

    private static Job EncryptionJob(string name, string[] sources, Func<XElement> read)
    {
        return new($"{SettingsFolder}/{name}", sources, Encrypt)
        {
            // The tables must be encrypted again if the key changes: the client couldn't read them otherwise.
            Settings = $"{PublisherSettings.AssetKey}\n{PublisherSettings.AssetVector}",
        };

        void Encrypt(Output output)
        {
            var text = read().ToString(SaveOptions.DisableFormatting);
            var encrypted = AssetCipher.OfBuild.Encrypt(Encoding.UTF8.GetBytes(text));
            output.Write($"{SettingsFolder}/{name}.bytes", encrypted);
        }
    }
}
