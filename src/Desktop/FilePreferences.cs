using System.Text.Json;
using Dorvane.Client.App;
using Dorvane.Engine.Hosting;

namespace Dorvane.Desktop;

/// <summary>Small choices in one readable file. A broken file starts anew.</summary>
public sealed class FilePreferences : IPreferences
{
    private readonly string m_File;
    private readonly SortedDictionary<string, string> m_Values = [];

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
        if (value is null)
            m_Values.Remove(key);
        else
            m_Values[key] = value;
        LocalFile.Write(m_File, JsonSerializer.SerializeToUtf8Bytes(m_Values));
    }
}
