namespace Dorvane.Engine.Hosting;

/// <summary>Small settings, by key, that are kept when the program ends.</summary>
public interface IPreferences
{
    string? Get(string key);

    /// <summary>
    /// Changes a setting; null removes it. Returns false if it can't be saved now: the change is lost when the program
    /// ends, unless a later call succeeds.
    /// </summary>
    bool Set(string key, string? value);
}
