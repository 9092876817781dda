namespace Dorvane.Engine.Hosting;

/// <summary>Small choices that outlive the program, by key.</summary>
public interface IPreferences
{
    string? Get(string key);

    /// <summary>Null forgets the key. False where the choice can't be kept: then it holds until the program ends.</summary>
    bool Set(string key, string? value);
}
