namespace Dorvane.LocalHall.Downloads;

/// <summary>Files below one folder, found without regard to case. Only names that are really there are followed, so no path leads out of it.</summary>
internal sealed class FileTree(string root)
{
    public string? Find(string path)
    {
        var place = root;
        foreach (var name in path.Split('/'))
        {
            if (!Directory.Exists(place))
                return null;
            place = Directory.EnumerateFileSystemEntries(place)
                .FirstOrDefault(entry => Path.GetFileName(entry).Equals(name, StringComparison.OrdinalIgnoreCase));
            if (place is null)
                return null;
        }
        return File.Exists(place) ? place : null;
    }
}
