namespace Dorvane.LocalHall.Downloads;

/// <summary>
/// Finds files below one folder, ignoring case. Each part of a path must match an existing entry, so that ".." can't
/// lead out of the folder.
/// </summary>
internal sealed class FileTree(string root)
{
    public string? Find(string path)
    {
        var found = root;
        foreach (var name in path.Split('/'))
        {
            if (!Directory.Exists(found))
                return null;
            var entries = Directory.EnumerateFileSystemEntries(found);
            found = entries.FirstOrDefault(entry =>
                Path.GetFileName(entry).Equals(name, StringComparison.OrdinalIgnoreCase)
            );
            if (found is null)
                return null;
        }
        return File.Exists(found) ? found : null;
    }
}
