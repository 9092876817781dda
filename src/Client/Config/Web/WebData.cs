using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Dorvane.Client.Config;

/// <summary>
/// A value in a web site's JSON reply. Web sites write numbers as strings, repeat keys (the last one counts) and leave
/// out values, so looking up a missing value returns an empty one instead of failing.
/// </summary>
public readonly struct WebData(JsonElement value)
{
    public bool IsThere => value.ValueKind is not (JsonValueKind.Undefined or JsonValueKind.Null);

    /// <summary>
    /// The value as text: numbers and booleans as they are written in the reply. Empty if there is no value.
    /// </summary>
    public string Text
    {
        get
        {
            if (value.ValueKind == JsonValueKind.String)
                return ReadString();
            return IsThere ? value.GetRawText() : "";
        }
    }

    public WebData this[string name]
    {
        get
        {
            if (value.ValueKind != JsonValueKind.Object)
                return default;
            return value.TryGetProperty(name, out var found) ? new(found) : default;
        }
    }

    /// <summary>Reads a JSON text. The result is an empty value if the text isn't JSON.</summary>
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

    /// <summary>
    /// Reads a number or date, whether the web site wrote it as a string or not. Throws an exception if that fails, so
    /// that <c>Each</c> leaves out the entry that needs the value.
    /// </summary>
    public T To<T>()
        where T : IParsable<T> => T.Parse(Text, CultureInfo.InvariantCulture);

    public T To<T>(T otherwise)
        where T : IParsable<T> => T.TryParse(Text, CultureInfo.InvariantCulture, out var read) ? read : otherwise;

    /// <summary>Reads the entries of a list. Entries that can't be read are left out.</summary>
    public List<T> Each<T>(Func<WebData, T> read)
    {
        var entries = new List<T>();
        if (value.ValueKind != JsonValueKind.Array)
            return entries;
        foreach (var entry in value.EnumerateArray())
            try
            {
                var row = read(new(entry));
                entries.Add(row);
            }
            catch (Exception fault) when (fault is FormatException or OverflowException)
            {
                LogMgr.Log($"An entry of a web list is left out: {fault.GetType().Name}.");
            }
        return entries;
    }

    /// <summary>
    /// Converts the value to a JSON object that the caller can keep. All its members are texts or null. Returns null if
    /// the value isn't an object.
    /// </summary>
    public JsonObject? ToObject()
    {
        if (value.ValueKind != JsonValueKind.Object)
            return null;
        var kept = new JsonObject();
        foreach (var member in value.EnumerateObject())
        {
            var data = new WebData(member.Value);
            var text = data.IsThere ? data.Text : null;
            kept[member.Name] = JsonValue.Create(text);
        }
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
            // The string has an escaped half of a surrogate pair.
            return "";
        }
    }
}
