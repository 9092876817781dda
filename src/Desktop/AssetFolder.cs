using System.Globalization;

namespace Dorvane.Desktop;

/// <summary>
/// Finds the folder of the baked assets: beside the program if it is installed, in the build's output during
/// development.
/// </summary>
public static class AssetFolder
{
    private static readonly EnumerationOptions m_All = new() { RecurseSubdirectories = true };

    /// <summary>
    /// Returns the folder with the game's assets.
    /// Throws a <see cref="MissingException"/> if the assets are missing or incomplete, as when only a part of the
    /// program was copied.
    /// </summary>
    public static string Find()
    {
        var installed = Path.Combine(AppContext.BaseDirectory, "assets");
        if (Directory.Exists(installed) && IsWhole(installed))
            return installed;

        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            var baked = Path.Combine(folder.FullName, "baked");
            if (Directory.Exists(baked))
                return baked;
        }
        throw new MissingException("A part of the game is missing. Please copy its whole folder again.");
    }

    /// <summary>
    /// True if no asset is missing. Publishing writes the number of assets into the file "assets.count" beside the
    /// folder.
    /// </summary>
    private static bool IsWhole(string assets)
    {
        var countFile = assets + ".count";
        if (!File.Exists(countFile))
            return false;
        var text = File.ReadAllText(countFile);
        if (!int.TryParse(text, NumberStyles.AllowTrailingWhite, CultureInfo.InvariantCulture, out var count))
            return false;
        return Directory.EnumerateFiles(assets, "*", m_All).Count() >= count;
    }
}
