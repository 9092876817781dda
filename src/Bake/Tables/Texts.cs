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
    private static readonly Regex m_Place = new(@"\{[^}]*\}|\[(?:[0-9A-Fa-f]{6}|-)\]|@");

    private sealed record Text(string File, string Key, string? Seconds, string[] In);

    public static IEnumerable<Job> Jobs(string assets)
    {
        var faults = new List<string>();
        var texts = Files(assets, Folder)
            .SelectMany(file => file.Root.Elements().Select(entry => Read(file.Path, entry, faults)))
            .ToList();
        var keyed = texts.Where(text => text.Key != Keyless).ToList();
        faults.AddRange(
            from twice in keyed.GroupBy(text => text.Key)
            where twice.Count() > 1
            select $"{twice.Key} stands in {string.Join(" and in ", twice.Select(text => text.File))}"
        );
        var shown = OfTables(assets, texts, faults).ToList();
        if (faults.Count > 0)
            throw new InvalidDataException(string.Join('\n', faults));

        for (var i = 0; i < m_Languages.Length; i++)
        {
            var table = new XElement(
                "Strings",
                keyed.Select(text => new XElement(
                    text.Key,
                    text.Seconds is null ? null : new XAttribute("IsShow", text.Seconds),
                    text.In[i]
                )),
                shown
                    .Where(text => text.In[i] != text.In[0])
                    .Select(text => new XElement(Keyless, new XAttribute("of", text.In[0]), text.In[i]))
            ).ToString();
            var path = $"GlobalRes/ServerSetting/InnerStringTable_{m_Languages[i].Name}.xml";
            yield return new(path, [], output => output.Write(path, Encoding.UTF8.GetBytes(table)))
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
        const string key = "key:";
        if (
            !scene
                .Descendants()
                .Attributes()
                .Any(attribute => attribute.Value.StartsWith(key, StringComparison.Ordinal))
        )
            return [scene];
        var texts = Files(assets, Folder)
            .SelectMany(file => file.Root.Elements())
            .ToLookup(text => text.Name.LocalName);
        return m_Languages.Select(language =>
        {
            var spoken = new XElement(scene);
            foreach (
                var attribute in spoken
                    .Descendants()
                    .Attributes()
                    .Where(attribute => attribute.Value.StartsWith(key, StringComparison.Ordinal))
            )
                attribute.Value = texts[attribute.Value[key.Length..]].Single().Attribute(language.Mark)!.Value;
            spoken.SetAttributeValue("file", scene.Text("file").Replace("{0}", language.Mark));
            return spoken;
        });
    }

    private static Text Read(string file, XElement entry, List<string> faults)
    {
        var text = new Text(
            file,
            entry.Name.LocalName,
            entry.Attribute("IsShow")?.Value,
            [.. m_Languages.Select(language => entry.Attribute(language.Mark)?.Value ?? "")]
        );
        var name = text.Key == Keyless ? text.In[0] : text.Key;
        for (var i = 0; i < m_Languages.Length; i++)
            if (text.In[i].Length == 0)
                faults.Add($"{file}: {name} has no {m_Languages[i].Mark}");
            else if (!Places(text.In[i]).SetEquals(Places(text.In[0])))
                faults.Add(
                    $"{file}: {name} has other places to fill in, or other colours, in {m_Languages[i].Mark} than in {m_Languages[0].Mark}"
                );
        if (text.Seconds is not null && !byte.TryParse(text.Seconds, out _))
            faults.Add($"{file}: {name} has IsShow=\"{text.Seconds}\", which is no number of seconds");
        return text;
    }

    /// <summary>
    /// Returns the translation of each text in the game's tables. If no "text" element translates it, that of a key
    /// with the same text is used. A missing or ambiguous translation is added to <paramref name="faults"/>.
    /// </summary>
    private static IEnumerable<Text> OfTables(string assets, List<Text> texts, List<string> faults)
    {
        var known = texts.ToLookup(text => text.In[0]);
        var asked =
            from file in Files(assets, "GlobalRes/")
            from attribute in file.Root.DescendantsAndSelf().Attributes()
            where attribute.Value.Any(letter => letter > '\u2E80')
            group file.Path by attribute.Value;
        foreach (var text in asked)
        {
            var own = known[text.Key].Where(one => one.Key == Keyless).ToList();
            var all = (own.Count > 0 ? own : known[text.Key]).DistinctBy(one => string.Join('\n', one.In)).ToList();
            if (all is [var only])
                yield return only;
            else
                faults.Add(
                    all.Count == 0
                        ? $"{text.First()}: {text.Key} stands in no file of {Folder}"
                        : $"{text.First()}: {text.Key} is translated differently in {string.Join(" and in ", all.Select(one => one.File))}"
                );
        }
    }

    private static IEnumerable<(string Path, XElement Root)> Files(string assets, string folder) =>
        from file in Directory
            .EnumerateFiles(Path.Combine(assets, folder), "*.xml", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal)
        select (Path.GetRelativePath(assets, file).Replace('\\', '/'), GameTables.Read(file));

    private static HashSet<string> Places(string text) => [.. m_Place.Matches(text).Select(match => match.Value)];
}
