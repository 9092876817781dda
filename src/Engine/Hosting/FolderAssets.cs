namespace Dorvane.Engine.Hosting;

/// <summary>
/// Assets in a folder, whose files are listed only once, at the start. If the folder is null, there are no assets.
/// </summary>
public sealed class FolderAssets : IAssets
{
    private readonly Dictionary<string, string> m_Files = new(StringComparer.OrdinalIgnoreCase);
    private readonly ILookup<string, string> m_Folders;

    public FolderAssets(string? folder)
    {
        if (folder is not null)
            foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            {
                var path = Path.GetRelativePath(folder, file).Replace('\\', '/');
                m_Files[path] = file;
            }

        m_Folders = m_Files
            .Keys.Order(StringComparer.OrdinalIgnoreCase)
            .ToLookup(FolderOf, StringComparer.OrdinalIgnoreCase);
    }

    public Stream? Open(string path) => m_Files.TryGetValue(path, out var file) ? File.OpenRead(file) : null;

    public IReadOnlyList<string> List(string folder) => [.. m_Folders[folder.TrimEnd('/')]];

    private static string FolderOf(string path) => path[..Math.Max(0, path.LastIndexOf('/'))];
}
