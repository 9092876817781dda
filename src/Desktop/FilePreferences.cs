using System.Text.Json;
using Dorvane.Client.Scene;
using Dorvane.Engine.Hosting;

namespace Dorvane.Desktop;

/// <summary>Small choices in one readable file. A broken file starts anew.</summary>
public sealed class FilePreferences : IPreferences
{
    private readonly string m_File;
    private SortedDictionary<string, string> m_Values = [];

    public FilePreferences(string file)
    {
        m_File = file;
        try
        {
            if (File.Exists(file))
                m_Values = JsonSerializer.Deserialize<SortedDictionary<string, string>>(File.ReadAllText(file)) ?? [];
        }
        catch (JsonException)
        {
        }
    }

    public string? Get(string key) => m_Values.GetValueOrDefault(key);

    public void Set(string key, string? value)
    {
        var values = new SortedDictionary<string, string>(m_Values);
        if (value is null)
            values.Remove(key);
        else
            values[key] = value;
        // What cannot be kept does not count: tomorrow it would be another.
        LocalFile.Write(m_File, JsonSerializer.SerializeToUtf8Bytes(values));
        m_Values = values;
    }
}
