using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Resources;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Text;

namespace Dorvane.Client.Config;

/// <summary>The game's texts by key, in the player's language.</summary>
public sealed class StringTable : Singleton<StringTable>
{
    /// <summary>The language for players whose own language has no string table.</summary>
    public const string DefaultLanguage = "ChineseSimplified";

    private const string ChosenLanguageKey = "customlanguage";

    // Prefix of the keys for texts in game tables. The rest of such a key is the text as it is written in the table,
    // and its value is the translation.
    private const string TableTextPrefix = "=";

    private Dictionary<string, StringTableOnce> m_StringList = [];
    private byte[] m_LoadedBytes = [];

    /// <summary>The language that the player has picked but not yet confirmed.</summary>
    public string LanguageSwitchNext { get; set; } = "";

    /// <summary>
    /// Reads another string table, independent of the player's language. It is empty if the file can't be read.
    /// </summary>
    public static StringTable Of(TextAsset asset) => new() { m_StringList = ReadTexts(asset) ?? [] };

    /// <summary>
    /// Loads the string table of the current language. If that fails, returns false and keeps the texts loaded before.
    /// </summary>
    public bool GlobalInit()
    {
        ResManager.Instance.Layouts.Words = GetString;
        var asset = LoadTable(GetLanguage()) ?? LoadTable(DefaultLanguage);
        if (asset is null)
            return false;
        // Keeps the table if it is loaded already: several steps of the start call this.
        if (asset.Bytes.AsSpan().SequenceEqual(m_LoadedBytes))
            return true;
        if (ReadTexts(asset) is not { } texts)
            return false;
        m_StringList = texts;
        m_LoadedBytes = asset.Bytes;
        return true;
    }

    /// <summary>The text for a key; empty if the key is unknown.</summary>
    public string GetString(string name) => m_StringList.GetValueOrDefault(name).ShowInfo ?? "";

    /// <summary>
    /// Translates the texts in a game table, since game tables are written in one language only. Attributes for which
    /// the string table has no translation stay as they are.
    /// </summary>
    public XElement Translate(XElement table)
    {
        foreach (var shown in table.DescendantsAndSelf().Attributes())
            if (m_StringList.TryGetValue(TableTextPrefix + shown.Value, out var text))
                shown.Value = text.ShowInfo;
        return table;
    }

    /// <summary>
    /// Translates a single text from a game table that a server sent, such as an item's name. Returns the text itself
    /// if there is no translation.
    /// </summary>
    public string GetTableString(string text) =>
        m_StringList.GetValueOrDefault(TableTextPrefix + text).ShowInfo ?? text;

    /// <summary>The text for a key, with the arguments filled in.</summary>
    public string GetString(string name, params ReadOnlySpan<object?> args) => Format(GetString(name), args);

    /// <summary>
    /// The text for a key in another language, for players who may not be able to read the current one. Falls back to
    /// the current language.
    /// </summary>
    public string GetStringIn(string language, string name)
    {
        var texts = ReadTexts(LoadTable(language));
        var text = texts?.GetValueOrDefault(name).ShowInfo;
        return text ?? GetString(name);
    }

    /// <summary>Returns for how many seconds a tip with this text is shown; 0 if it isn't shown at all.</summary>
    public byte GetStringShowTime(string name, out string info)
    {
        var once = m_StringList.GetValueOrDefault(name);
        info = once.ShowInfo ?? "";
        return once.ShowTime;
    }

    public bool HasStringTable(string language) => LoadTable(language) is not null;

    /// <summary>The language that the player has chosen, otherwise that of the device.</summary>
    public string GetLanguage() => LanguageOf(RunningClient.Current.Host);

    public static string LanguageOf(IHost host) => host.Preferences.Get(ChosenLanguageKey) ?? host.Device.Language;

    public void SetLanguage(string lang) => RunningClient.Current.Host.Preferences.Set(ChosenLanguageKey, lang);

    /// <summary>
    /// Fills the arguments into a text. If the text has a stray brace or needs more arguments, returns it unchanged:
    /// that is better than showing nothing.
    /// </summary>
    public static string Format(string text, params ReadOnlySpan<object?> args)
    {
        if (args.IsEmpty)
            return text;
        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, WithoutColours(args));
        }
        catch (FormatException)
        {
            return text;
        }
    }

    /// <summary>
    /// Removes colour marks from the arguments. Players write some of them, such as their names, and only the text
    /// itself may set colours.
    /// </summary>
    private static object?[] WithoutColours(ReadOnlySpan<object?> args)
    {
        object?[] plain = [.. args];
        for (var i = 0; i < plain.Length; i++)
            if (plain[i] is string text)
                plain[i] = StripAll(text);
        return plain;

        // Repeats until nothing changes: removing a mark can join the parts of another one around it.
        static string StripAll(string marked)
        {
            while (true)
            {
                var stripped = ColourMarks.Strip(marked);
                if (stripped == marked)
                    return stripped;
                marked = stripped;
            }
        }
    }

    private static TextAsset? LoadTable(string language)
    {
        if (language.Length == 0)
            return null;
        var name = "InnerStringTable_" + language;
        return ResManager.Instance.LoadObject<TextAsset>(name, "GlobalRes/ServerSetting/", ResType.GlobalRes);
    }

    /// <summary>Reads the texts of a string table; null if the file is missing or damaged.</summary>
    private static Dictionary<string, StringTableOnce>? ReadTexts(TextAsset? asset)
    {
        if (asset is null)
            return null;
        var table = new Dictionary<string, StringTableOnce>();
        try
        {
            foreach (var entry in TableXml.Parse(asset.Bytes).Elements())
            {
                var seconds = SecondsOf(entry);
                // A text that is shown for 0 seconds is never shown, so it isn't kept.
                var text = seconds == 0 ? "" : entry.Value.Replace("\\n", "\n", StringComparison.Ordinal);
                table.Add(KeyOf(entry), new(text, seconds));
            }
            return table;
        }
        catch (Exception fault)
            when (fault is System.Xml.XmlException or FormatException or OverflowException or ArgumentException)
        {
            LogMgr.Log($"{asset.Name} is broken and left out: {fault.Message}");
            return null;
        }
    }

    /// <summary>For how many seconds a tip shows a text.</summary>
    private static byte SecondsOf(XElement entry)
    {
        if (entry.Attribute("IsShow") is not { } seconds)
            return 1;
        return byte.Parse(seconds.Value, CultureInfo.InvariantCulture);
    }

    private static string KeyOf(XElement entry)
    {
        if (entry.Attribute("of") is { } original)
            return TableTextPrefix + original.Value;
        return entry.Name.LocalName;
    }
}
