namespace Dorvane.Bake;

/// <summary>What the client reads as it is.</summary>
public static class PlainFiles
{
    public static IEnumerable<Job> Jobs(string assets) =>
        from file in Directory.EnumerateFiles(assets, "*", SearchOption.AllDirectories)
        let path = Path.GetRelativePath(assets, file).Replace('\\', '/')
        where !IsSource(path)
        select new Job(path, [file], output => output.Link(path, file));

    private static bool IsSource(string path) =>
        Tables.GameTables.IsSource(path) ||
        path.StartsWith("Look/Sound/", StringComparison.Ordinal) ||
        path.StartsWith("Look/Paths/", StringComparison.Ordinal) ||
        path.StartsWith("Look/", StringComparison.Ordinal) && (path.EndsWith(".svg", StringComparison.Ordinal) || path is Look.Pictures.Table or Look.Creatures.Table || path.StartsWith(Look.Scenes.Folder, StringComparison.Ordinal));
}
