using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Resources;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Text;

namespace Dorvane.Client.Config;

/// <summary>Every text that the player sees, by key, in his language.</summary>
public sealed class StringTable : Singleton<StringTable>
{
    /// <summary>The language of players whose own has no table.</summary>
    public const string DefaultLanguage = "ChineseSimplified";

    private const string Choice = "customlanguage";

    // No key begins so. Behind it stands the text as the game's tables have it.
    private const string OfTables = "=";

    private Dictionary<string, StringTableOnce> m_StringList = [];
    private byte[] m_Source = [];

    /// <summary>The language that the player picked and has yet to confirm.</summary>
    public string LanguageSwitchNext { get; set; } = "";

    /// <summary>Another language, beside that of the player.</summary>
    public static StringTable Of(TextAsset asset) => new() { m_StringList = Read(asset) ?? [] };

    /// <summary>Loads the table of the current language. Where that fails, the texts of before stay.</summary>
    public bool GlobalInit()
    {
        ResManager.Instance.Layouts.Words = GetString;
        var asset = Find(GetLanguage()) ?? Find(DefaultLanguage);
        // Asked for at several steps of the start.
        if (asset is not null && asset.Bytes.AsSpan().SequenceEqual(m_Source))
            return true;
        if (Read(asset) is not { } texts)
            return false;
        (m_StringList, m_Source) = (texts, asset!.Bytes);
        return true;
    }

    /// <summary>Empty where the key is unknown.</summary>
    public string GetString(string name) => m_StringList.GetValueOrDefault(name).ShowInfo ?? "";

    /// <summary>A table of the game knows one language only. Whatever it shows that this one has a text for is put into this one.</summary>
    public XElement Translate(XElement table)
    {
        foreach (var shown in table.DescendantsAndSelf().Attributes())
            if (m_StringList.TryGetValue(OfTables + shown.Value, out var text))
                shown.Value = text.ShowInfo;
        return table;
    }

    /// <summary>The same for one such text, which somebody tells as the tables have it.</summary>
    public string GetTableString(string text) => m_StringList.GetValueOrDefault(OfTables + text).ShowInfo ?? text;

    /// <summary>With the arguments in their places.</summary>
    public string GetString(string name, params ReadOnlySpan<object?> args) => Format(GetString(name), args);

    /// <summary>For somebody who may not read the current language.</summary>
    public string GetStringIn(string language, string name) => Read(Find(language))?.GetValueOrDefault(name).ShowInfo ?? GetString(name);

    /// <summary>How many seconds a tip with this text stays; 0 means that it is not shown.</summary>
    public byte GetStringShowTime(string name, out string info)
    {
        var once = m_StringList.GetValueOrDefault(name);
        info = once.ShowInfo ?? "";
        return once.ShowTime;
    }

    public bool HasStringTable(string language) => Find(language) is not null;

    /// <summary>The player's choice, else the device's language.</summary>
    public string GetLanguage() => LanguageOf(RunningClient.Current.Host);

    public static string LanguageOf(IHost host) => host.Preferences.Get(Choice) ?? host.Device.Language;

    public void SetLanguage(string lang) => RunningClient.Current.Host.Preferences.Set(Choice, lang);

    /// <summary>A text with a stray brace or too few arguments is shown as it is: better raw than none.</summary>
    public static string Format(string text, params ReadOnlySpan<object?> args)
    {
        try
        {
            return args.IsEmpty ? text : string.Format(CultureInfo.InvariantCulture, text, Plain(args));
        }
        catch (FormatException)
        {
            return text;
        }
    }

    /// <summary>Players write some of what is filled in, such as their names. The colours are the text's own.</summary>
    private static object?[] Plain(ReadOnlySpan<object?> args)
    {
        object?[] plain = [.. args];
        for (var i = 0; i < plain.Length; i++)
            // Within a mark that goes there may be another one.
            while (plain[i] is string words && ColourMarks.Strip(words) is var stripped && stripped != words)
                plain[i] = stripped;
        return plain;
    }

    private static TextAsset? Find(string language) => language.Length == 0 ? null :
        ResManager.Instance.LoadObject<TextAsset>("InnerStringTable_" + language, "GlobalRes/ServerSetting/", ResType.GlobalRes);

    /// <summary>Null where there is no table, or a broken one.</summary>
    private static Dictionary<string, StringTableOnce>? Read(TextAsset? asset)
    {
        if (asset is null)
            return null;
        var table = new Dictionary<string, StringTableOnce>();
        try
        {
            foreach (var entry in TableXml.Parse(asset.Bytes).Elements())
            {
                var time = entry.Attribute("IsShow") is { } show ? byte.Parse(show.Value, CultureInfo.InvariantCulture) : (byte)1;
                var text = time == 0 ? "" : entry.Value.Replace("\\n", "\n", StringComparison.Ordinal);
                table.Add(entry.Attribute("of") is { } shown ? OfTables + shown.Value : entry.Name.LocalName, new(text, time));
            }
            return table;
        }
        catch (Exception fault) when (fault is System.Xml.XmlException or FormatException or OverflowException or ArgumentException)
        {
            LogMgr.Log($"{asset.Name} is broken and left out: {fault.Message}");
            return null;
        }
    }
}
