namespace Dorvane.Desktop;

/// <summary>Finds the baked assets: beside the program where it is installed, in the build's output where it is being worked on.</summary>
public static class AssetFolder
{
    public static string? Find()
    {
        var installed = Path.Combine(AppContext.BaseDirectory, "assets");
        if (Directory.Exists(installed))
            return installed;

        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (Path.Combine(folder.FullName, "baked") is var baked && Directory.Exists(baked))
                return baked;
        return null;
    }
}
