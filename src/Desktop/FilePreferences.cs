using System.Text.Json;
using Dorvane.Engine.Hosting;

namespace Dorvane.Desktop;

/// <summary>
/// Stores the player's settings in a readable JSON file, which all his open clients share. If the file can't be read,
/// the next change moves it aside and starts a new one.
/// </summary>
public sealed class FilePreferences : IPreferences
{
    private readonly string m_File;
    private readonly Action<string> m_Log;
    private readonly SortedDictionary<string, string> m_Values = [];

    /// <summary>Changes that couldn't be written yet. Null for a removed value.</summary>
    private readonly Dictionary<string, string?> m_Unsaved = [];

    public FilePreferences(string folder, Action<string> log)
    {
        m_File = Path.Combine(folder, "preferences.json");
        m_Log = log;
        var read = Read();
        m_Values = read ?? [];
        IsLost = read is null;
    }

    /// <summary>True if there was a file but it couldn't be read.</summary>
    public bool IsLost { get; }

    public string? Get(string key) => m_Values.GetValueOrDefault(key);

    public bool Set(string key, string? value)
    {
        Put(m_Values, key, value);
        m_Unsaved[key] = value;

        // Reads the file again, since another client may have changed it in the meantime.
        var read = Read();
        var isUnreadable = read is null;
        var values = read ?? new(m_Values);
        foreach (var (name, unsaved) in m_Unsaved)
            Put(values, name, unsaved);
        var file = JsonSerializer.SerializeToUtf8Bytes(values);
        // An unreadable file is kept under another name.
        if (!LocalFile.TryWrite(m_File, file, keepsOld: isUnreadable))
            return false;
        m_Unsaved.Clear();
        return true;
    }

    private static void Put(SortedDictionary<string, string> values, string key, string? value)
    {
        if (value is null)
            values.Remove(key);
        else
            values[key] = value;
    }

    /// <summary>Returns the file's values, those in memory if there is no file, or null if it can't be read.</summary>
    private SortedDictionary<string, string>? Read()
    {
        try
        {
            var file = LocalFile.Read(m_File);
            if (file is null)
                return new(m_Values);
            return JsonSerializer.Deserialize<SortedDictionary<string, string>>(new MemoryStream(file));
        }
        catch (Exception fault) when (fault is JsonException or IOException or UnauthorizedAccessException)
        {
            m_Log($"{Path.GetFileName(m_File)} can't be read: {fault.Message}");
            return null;
        }
    }
}
