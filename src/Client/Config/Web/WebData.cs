using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Dorvane.Client.Config;

/// <summary>
/// A value in a web site's answer, or none. Sites write numbers as texts, repeat keys (the last one counts) and leave out what they like:
/// whoever looks for what isn't there finds an empty value.
/// </summary>
public readonly struct WebData(JsonElement value)
{
    public bool IsThere => value.ValueKind is not (JsonValueKind.Undefined or JsonValueKind.Null);

    /// <summary>Numbers and truths as they are written; empty where there is none.</summary>
    public string Text => value.ValueKind == JsonValueKind.String ? ReadString() : IsThere ? value.GetRawText() : "";

    public WebData this[string name] => value.ValueKind == JsonValueKind.Object && value.TryGetProperty(name, out var found) ? new(found) : default;

    /// <summary>A text that is no JSON holds nothing.</summary>
    public static WebData Parse(string text)
    {
        try
        {
            return new(JsonElement.Parse(text));
        }
        catch (JsonException)
        {
            return default;
        }
    }

    /// <summary>A number or a date, however it is written. Throws where there is none: the entry that needs it is no use.</summary>
    public T To<T>() where T : IParsable<T> => T.Parse(Text, CultureInfo.InvariantCulture);

    public T To<T>(T otherwise) where T : IParsable<T> => T.TryParse(Text, CultureInfo.InvariantCulture, out var read) ? read : otherwise;

    /// <summary>Reads the entries of a list. One that can't be read is left out, the others stay.</summary>
    public List<T> Each<T>(Func<WebData, T> read)
    {
        var entries = new List<T>();
        if (value.ValueKind != JsonValueKind.Array)
            return entries;
        foreach (var entry in value.EnumerateArray())
            try
            {
                entries.Add(read(new(entry)));
            }
            catch (Exception fault) when (fault is FormatException or OverflowException)
            {
                LogMgr.Log($"An entry of a web list is left out: {fault.GetType().Name}.");
            }
        return entries;
    }

    /// <summary>For whoever keeps it; null where this is none.</summary>
    public JsonObject? ToObject()
    {
        if (value.ValueKind != JsonValueKind.Object)
            return null;
        var kept = new JsonObject();
        foreach (var member in value.EnumerateObject())
            kept[member.Name] = JsonValue.Create(new WebData(member.Value) is { IsThere: true } one ? one.Text : null);
        return kept;
    }

    private string ReadString()
    {
        try
        {
            return value.GetString()!;
        }
        catch (InvalidOperationException)
        {
            // Half of a character, escaped.
            return "";
        }
    }
}
