namespace Dorvane.Engine.Hosting;

/// <summary>The game's built-in files. Paths use "/", include the file extension, and ignore case.</summary>
public interface IAssets
{
    /// <summary>Opens a file; null if there is none. Safe on any thread.</summary>
    Stream? Open(string path);

    /// <summary>Returns the paths of the files directly in a folder, in alphabetical order.</summary>
    IReadOnlyList<string> List(string folder);
}
