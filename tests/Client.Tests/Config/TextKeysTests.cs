using System.Text.RegularExpressions;
using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.Config;

public partial class TextKeysTests
{
    private static readonly string m_Root = Path.Combine(TestClient.Artifacts, "..");

    public static TheoryData<string> Languages => [.. Directory.GetFiles(Path.Combine(m_Root, "assets/GlobalRes/ServerSetting"), "InnerStringTable_*.xml").Select(file => Path.GetFileName(file))];

    /// <summary>Finds the keys in the source itself, so that no new one can be forgotten.</summary>
    [Theory, MemberData(nameof(Languages))]
    public void A_language_has_a_text_for_every_key_that_the_game_asks_for(string table)
    {
        var texts = XDocument.Load(Path.Combine(m_Root, "assets/GlobalRes/ServerSetting", table)).Root!.Elements().Select(entry => entry.Name.LocalName).ToHashSet();
        var code = Keys("src/Client", "*.cs", InCode());
        var layouts = Keys("assets", "*.xml", InLayouts());
        Assert.InRange(code.Count, 10, int.MaxValue);
        Assert.Empty(code.Concat(layouts).Where(key => !texts.Contains(key)).Distinct());
    }

    private static List<string> Keys(string folder, string files, Regex pattern) =>
        [.. Directory.EnumerateFiles(Path.Combine(m_Root, folder), files, SearchOption.AllDirectories)
            .SelectMany(file => pattern.Matches(File.ReadAllText(file)))
            .Select(match => match.Groups[1].Value)];

    [GeneratedRegex("""(?:GetString|GetStringShowTime|ShowMsg|ShowMsgAndExit|TextOr)\((?:[\w.]+, )?"([^"]+)"[,)]""")]
    private static partial Regex InCode();

    [GeneratedRegex("\"key:([^\"]+)\"")]
    private static partial Regex InLayouts();
}
