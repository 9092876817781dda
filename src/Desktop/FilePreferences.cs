using System.Text.Json;
using Dorvane.Engine.Hosting;

namespace Dorvane.Desktop;

/// <summary>Small choices in one readable file. One that can't be read is put aside, and all choices begin anew.</summary>
public sealed class FilePreferences : IPreferences
{
    private readonly string m_File;
    private SortedDictionary<string, string> m_Values = [];

    public FilePreferences(string file)
    {
        m_File = file;
        try
        {
            if (File.Exists(file) || Directory.Exists(file))
                m_Values = JsonSerializer.Deserialize<SortedDictionary<string, string>>(File.ReadAllText(file)) ?? [];
        }
        catch (Exception fault) when (fault is JsonException or IOException or UnauthorizedAccessException)
        {
            IsLost = true;
            PutAside();
        }
    }

    /// <summary>There were choices, and they could not be read.</summary>
    public bool IsLost { get; }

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

    /// <summary>Somebody may still want to mend it.</summary>
    private void PutAside()
    {
        var aside = m_File + ".broken";
        try
        {
            if (Directory.Exists(m_File))
                Directory.Move(m_File, aside);
            else
                File.Move(m_File, aside, overwrite: true);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // It stays where it is, and this time nothing is remembered.
        }
    }
}
