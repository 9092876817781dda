namespace Dorvane.Engine.Hosting;

/// <summary>Small settings, by key, that are kept when the program ends.</summary>
public interface IPreferences
{
    string? Get(string key);

    /// <summary>Changes a setting; null removes it. Returns false if it can't be saved: it then only lasts until the program ends.</summary>
    bool Set(string key, string? value);
}
