namespace Dorvane.Bake;

/// <summary>What the client reads as it is.</summary>
public static class PlainFiles
{
    // All else below Look is made into something first.
    private static readonly string[] m_Look = ["Look/Fonts/", "Look/Parts/", "Look/Gallery.xml"];

    public static IEnumerable<Job> Jobs(string assets) =>
        from file in Directory.EnumerateFiles(assets, "*", SearchOption.AllDirectories)
        let path = Path.GetRelativePath(assets, file).Replace('\\', '/')
        where !Tables.GameTables.IsSource(path) && !path.StartsWith(Tables.Texts.Folder, StringComparison.Ordinal)
        where !path.StartsWith("Look/", StringComparison.Ordinal) || m_Look.Any(kept => path.StartsWith(kept, StringComparison.Ordinal))
        select new Job(path, [file], output => output.Link(path, file));
}
