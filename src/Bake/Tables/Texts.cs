using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Bake.Tables;

/// <summary>
/// All texts that players read. People edit one file for each feature, with the languages side by side; the client
/// loads one table for each language. The name of an element is the key of its text. An element "text" has no key: it
/// translates a text from the game's tables, which are written in the first language.
/// </summary>
public static class Texts
{
    public const string Folder = "Texts/";

    private const string Keyless = "text";

    // To add a language, add a row here. Every text must then have it.
    private static readonly (string Mark, string Name)[] m_Languages = [("zh", "ChineseSimplified"), ("en", "English")];

    // Matches placeholders, colour codes and "@", which must be the same in all languages. The regex isn't generated at
    // compile time: that would change this program with each build, and everything would be baked again.
    private static readonly Regex m_Placeholder = new(@"\{[^}]*\}|\[(?:[0-9A-Fa-f]{6}|-)\]|@");

    /// <param name="Seconds">How long the text is shown as a tip; null if the table doesn't say.</param>
    /// <param name="In">The text in each of <see cref="m_Languages"/>.</param>
    private sealed record Text(string File, string Key, string? Seconds, string[] In);

    public static IEnumerable<Job> Jobs(string assets)
    {
        var faults = new List<string>();
        var texts = new List<Text>();
        foreach (var (path, root) in Files(assets, Folder))
            foreach (var entry in root.Elements())
                texts.Add(Read(path, entry, faults));

        var keyed = texts.Where(text => text.Key != Keyless).ToList();
        var repeated = keyed.GroupBy(text => text.Key).Where(sameKey => sameKey.Count() > 1);
        foreach (var sameKey in repeated)
        {
            var files = sameKey.Select(text => text.File);
            faults.Add($"{sameKey.Key} stands in {string.Join(" and in ", files)}");
        }
        var ofTables = TranslateTables(assets, texts, faults).ToList();
        if (faults.Count > 0)
            throw new InvalidDataException(string.Join('\n', faults));

        for (var i = 0; i < m_Languages.Length; i++)
        {
            var table = TableOf(keyed, ofTables, language: i);
            var content = Encoding.UTF8.GetBytes(table);
            var path = $"GlobalRes/ServerSetting/InnerStringTable_{m_Languages[i].Name}.xml";

            // The job has no source files: the finished table is its setting, so it runs again when a text changes.
            yield return new(path, [], output => output.Write(path, content))
            {
                Settings = table,
            };
        }
    }

    /// <summary>
    /// Translates the texts in a picture: returns a copy of the scene for each language. Attribute values that begin
    /// with "key:" name a text, and {0} in the file name is replaced by the language. A scene without such texts is
    /// returned as it is.
    /// </summary>
    public static IEnumerable<XElement> Speak(string assets, XElement scene)
    {
        const string prefix = "key:";
        if (!AttributesWithKeys(scene).Any())
            return [scene];

        var texts = Files(assets, Folder)
            .SelectMany(file => file.Root.Elements())
            .ToLookup(text => text.Name.LocalName);
        return m_Languages.Select(language => Translate(language.Mark));

        static IEnumerable<XAttribute> AttributesWithKeys(XElement scene) =>
            scene
                .Descendants()
                .Attributes()
                .Where(attribute => attribute.Value.StartsWith(prefix, StringComparison.Ordinal));

        XElement Translate(string language)
        {
            var translated = new XElement(scene);
            foreach (var attribute in AttributesWithKeys(translated))
            {
                var key = attribute.Value[prefix.Length..];
                var text = texts[key].Single();
                attribute.Value = text.Attribute(language)!.Value;
            }

            var file = scene.Text("file").Replace("{0}", language);
            translated.SetAttributeValue("file", file);
            return translated;
        }
    }

    private static Text Read(string file, XElement entry, List<string> faults)
    {
        string[] translations = [.. m_Languages.Select(TextIn)];
        var original = translations[0];
        var placeholders = Placeholders(original);
        var first = m_Languages[0].Mark;
        var key = entry.Name.LocalName;
        var name = key == Keyless ? original : key;
        for (var i = 0; i < m_Languages.Length; i++)
        {
            var mark = m_Languages[i].Mark;
            if (translations[i].Length == 0)
                faults.Add($"{file}: {name} has no {mark}");
            else if (!placeholders.SetEquals(Placeholders(translations[i])))
                faults.Add($"{file}: {name} has other places to fill in, or other colours, in {mark} than in {first}");
        }

        var seconds = entry.Attribute("IsShow")?.Value;
        if (seconds is not null && !byte.TryParse(seconds, out _))
            faults.Add($"{file}: {name} has IsShow=\"{seconds}\", which is no number of seconds");
        return new Text(file, key, seconds, translations);

        string TextIn((string Mark, string Name) language) => entry.Attribute(language.Mark)?.Value ?? "";
    }

    /// <summary>
    /// Returns the client's table for one language: first the texts with keys, then those translations of the game's
    /// tables that differ from the original.
    /// </summary>
    /// <param name="language">Index in <see cref="m_Languages"/>.</param>
    private static string TableOf(List<Text> keyed, List<Text> ofTables, int language)
    {
        var table = new XElement("Strings");
        foreach (var text in keyed)
        {
            var row = new XElement(text.Key, text.In[language]);
            if (text.Seconds is not null)
                row.SetAttributeValue("IsShow", text.Seconds);
            table.Add(row);
        }
        foreach (var text in ofTables)
        {
            var original = text.In[0];
            var translation = text.In[language];
            if (translation == original)
                continue;

            var row = new XElement(Keyless, translation);
            row.SetAttributeValue("of", original);
            table.Add(row);
        }
        return table.ToString();
    }

    /// <summary>
    /// Returns the translation of each text in the game's tables. If no "text" element translates it, that of a key
    /// with the same text is used. A missing or ambiguous translation is added to <paramref name="faults"/>.
    /// </summary>
    private static IEnumerable<Text> TranslateTables(string assets, List<Text> texts, List<string> faults)
    {
        // By the Chinese original, which is the first language.
        var translations = texts.ToLookup(text => text.In[0]);
        foreach (var (original, file) in ChineseTexts(assets))
        {
            var candidates = translations[original];
            var keyless = candidates.Where(text => text.Key == Keyless).ToList();
            var preferred = keyless.Count > 0 ? keyless : candidates;

            // Several texts may have the same translation.
            var different = preferred.DistinctBy(text => string.Join('\n', text.In)).ToList();
            if (different is [var only])
            {
                yield return only;
                continue;
            }

            var sources = string.Join(" and in ", different.Select(text => text.File));
            var fault = different.Count == 0
                ? $"stands in no file of {Folder}"
                : $"is translated differently in {sources}";
            faults.Add($"{file}: {original} {fault}");
        }
    }

    /// <summary>
    /// Returns each Chinese text in the game's tables, in the order of the tables, with the first file that contains
    /// it.
    /// </summary>
    private static OrderedDictionary<string, string> ChineseTexts(string assets)
    {
        var texts = new OrderedDictionary<string, string>();
        foreach (var (path, root) in Files(assets, "GlobalRes/"))
            foreach (var attribute in root.DescendantsAndSelf().Attributes())
                if (IsChinese(attribute.Value))
                    texts.TryAdd(attribute.Value, path);
        return texts;

        // Chinese letters come after U+2E80.
        static bool IsChinese(string text) => text.Any(letter => letter > '\u2E80');
    }

    private static IEnumerable<(string Path, XElement Root)> Files(string assets, string folder)
    {
        var files = Directory.GetFiles(Path.Combine(assets, folder), "*.xml", SearchOption.AllDirectories);
        Array.Sort(files, StringComparer.Ordinal);
        foreach (var file in files)
        {
            var path = Path.GetRelativePath(assets, file).Replace('\\', '/');
            yield return (path, GameTables.Read(file));
        }
    }

    private static HashSet<string> Placeholders(string text) =>
        [.. m_Placeholder.Matches(text).Select(match => match.Value)];
}
