namespace Dorvane.Bake;

/// <summary>Assets that the client reads without conversion.</summary>
public static class PlainFiles
{
    // The only files below Look that the client reads as they are; all others are sources.
    private static readonly string[] m_PlainInLook = ["Look/Fonts/", "Look/Parts/", "Look/Gallery.xml"];

    public static IEnumerable<Job> Jobs(string assets) =>
        from file in Directory.EnumerateFiles(assets, "*", SearchOption.AllDirectories)
        let path = Path.GetRelativePath(assets, file).Replace('\\', '/')
        where IsPlain(path)
        select new Job(path, [file], output => output.Link(path, file));

    private static bool IsPlain(string path)
    {
        if (Tables.GameTables.IsSource(path) || path.StartsWith(Tables.Texts.Folder, StringComparison.Ordinal))
            return false;

        var isInLook = path.StartsWith("Look/", StringComparison.Ordinal);
        return !isInLook || m_PlainInLook.Any(plain => path.StartsWith(plain, StringComparison.Ordinal));
    }
}
