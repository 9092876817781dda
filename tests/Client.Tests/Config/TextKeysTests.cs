/*
 * Compares the text keys used in the client's code and layouts with the entries of the baked
 * English table. Keys searches a source folder with a regular expression and returns the first
 * group of each match. InCode finds literal keys passed to the text and message methods, and
 * InLayouts finds attribute values that begin with "key:".
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Dorvane.Client.Tests.Config;

public partial class TextKeysTests
{
    private static readonly string m_Root = Path.Combine(TestClient.Artifacts, "..");

    /// <summary>
    /// Finds the keys in the code and the layouts, so that no new one can be forgotten. Checks only English, since all
    /// languages have the same keys.
    /// </summary>
    [Fact]
    public void There_is_a_text_for_every_key_that_the_game_asks_for()
    {
        var texts = XElement
            .Load(Path.Combine(TestClient.Artifacts, "baked/GlobalRes/ServerSetting/InnerStringTable_English.xml"))
            .Elements()
            .Select(entry => entry.Name.LocalName)
            .ToHashSet();
        var code = Keys("src/Client", "*.cs", InCode());
        var layouts = Keys("assets", "*.xml", InLayouts());
        // If the pattern stopped matching, for example after a method was renamed, the list would
        // be empty and the next check would pass without testing anything.
        Assert.InRange(code.Count, 10, int.MaxValue);
        Assert.Empty(code.Concat(layouts).Where(key => !texts.Contains(key)).Distinct());
    }

    private static List<string> Keys(string folder, string files, Regex pattern) =>
        [
            .. Directory
                .EnumerateFiles(Path.Combine(m_Root, folder), files, SearchOption.AllDirectories)
                .SelectMany(file => pattern.Matches(File.ReadAllText(file)))
                .Select(match => match.Groups[1].Value),
        ];

    /// <summary>
    /// Allows one simple argument before the key. The key must be a plain literal followed by a
    /// comma or a bracket, so keys that are put together at run time aren't checked.
    /// </summary>
    [GeneratedRegex("""(?:GetString|GetStringShowTime|ShowMsg|ShowMsgAndExit|TextOr)\((?:[\w.]+, )?"([^"]+)"[,)]""")]
    private static partial Regex InCode();

    [GeneratedRegex("\"key:([^\"]+)\"")]
    private static partial Regex InLayouts();
}
