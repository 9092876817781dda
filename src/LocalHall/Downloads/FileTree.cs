namespace Dorvane.LocalHall.Downloads;

/// <summary>
/// Finds files below one folder, ignoring case. Each part of a path must match an existing entry, so that ".." can't
/// lead out of the folder.
/// </summary>
internal sealed class FileTree(string root)
{
    public string? Find(string path)
    {
        var place = root;
        foreach (var name in path.Split('/'))
        {
            if (!Directory.Exists(place))
                return null;
            var entries = Directory.EnumerateFileSystemEntries(place);
            place = entries.FirstOrDefault(entry =>
                Path.GetFileName(entry).Equals(name, StringComparison.OrdinalIgnoreCase)
            );
            if (place is null)
                return null;
        }
        return File.Exists(place) ? place : null;
    }
}
