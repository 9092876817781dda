using System.Globalization;

namespace Dorvane.Desktop;

/// <summary>Finds the baked assets: beside the program where it is installed, in the build's output where it is being worked on.</summary>
public static class AssetFolder
{
    private static readonly EnumerationOptions m_All = new() { RecurseSubdirectories = true };

    /// <summary>Throws a MissingException where somebody has copied only a part of the program.</summary>
    public static string Find()
    {
        var installed = Path.Combine(AppContext.BaseDirectory, "assets");
        if (Directory.Exists(installed) && IsWhole(installed))
            return installed;

        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (Path.Combine(folder.FullName, "baked") is var baked && Directory.Exists(baked))
                return baked;
        throw new MissingException("A part of the game is missing. Please copy its whole folder again.");
    }

    /// <summary>Publishing writes their number beside them.</summary>
    private static bool IsWhole(string assets) =>
        File.Exists(assets + ".count") && int.TryParse(File.ReadAllText(assets + ".count"), NumberStyles.AllowTrailingWhite, CultureInfo.InvariantCulture, out var all)
        && Directory.EnumerateFiles(assets, "*", m_All).Count() >= all;
}
