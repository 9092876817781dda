namespace Dorvane.Engine.Hosting;

/// <summary>Small choices that outlive the program, by key.</summary>
public interface IPreferences
{
    string? Get(string key);

    /// <summary>Null forgets the key.</summary>
    void Set(string key, string? value);
}
