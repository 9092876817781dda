namespace Dorvane.Engine.Hosting;

/// <summary>The built-in files. Paths have "/" and an ending, and are found without regard to case.</summary>
public interface IAssets
{
    /// <summary>Null where there is no such file. Safe on any thread.</summary>
    Stream? Open(string path);

    /// <summary>The paths of the files right in a folder, in alphabetical order.</summary>
    IReadOnlyList<string> List(string folder);
}
