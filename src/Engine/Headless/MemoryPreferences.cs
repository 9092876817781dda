/*
 * Keeps preferences in a dictionary that lives only as long as the object; setting null removes
 * the key, so Get returns null.
 */
using Dorvane.Engine.Hosting;

namespace Dorvane.Engine.Headless;

public sealed class MemoryPreferences : IPreferences
{
    private readonly Dictionary<string, string> m_Values = [];

    public string? Get(string key) => m_Values.GetValueOrDefault(key);

    public bool Set(string key, string? value)
    {
        if (value is null)
            m_Values.Remove(key);
        else
            m_Values[key] = value;
        return true;
    }
}
