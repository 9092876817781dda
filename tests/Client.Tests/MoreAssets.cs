/*
 * Looks a path up in the dictionary first and asks the wrapped assets only for the rest; List
 * shows theirs alone.
 */
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Tests;

/// <summary>Assets with some files added or replaced.</summary>
internal sealed class MoreAssets(IAssets all, Dictionary<string, byte[]> more) : IAssets
{
    public Stream? Open(string path) =>
        more.TryGetValue(path, out var bytes) ? new MemoryStream(bytes) : all.Open(path);

    public IReadOnlyList<string> List(string folder) => all.List(folder);
}
