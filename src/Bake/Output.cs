using System.Runtime.InteropServices;

namespace Dorvane.Bake;

/// <summary>Writes the files of one job, under the paths that the client uses.</summary>
public sealed partial class Output(string folder)
{
    private readonly List<string> m_Files = [];

    public IReadOnlyList<string> Files => m_Files;

    public void Write(string path, ReadOnlySpan<byte> content) => File.WriteAllBytes(Place(path), content);

    /// <summary>
    /// Adds a source file without changes: as a hard link if the disk supports it, otherwise as a copy.
    /// </summary>
    public void Link(string path, string source)
    {
        var place = Place(path);
        var isLinked = OperatingSystem.IsWindows() ? CreateHardLink(place, source, 0) : HardLink(source, place) == 0;
        if (!isLinked)
            File.Copy(source, place);
    }

    // Returns the full path for a new file. Deletes the old file there, which may be a hard link to a source: writing
    // into it would change the source.
    private string Place(string path)
    {
        var place = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(place)!);
        File.Delete(place);
        m_Files.Add(path);
        return place;
    }

    [LibraryImport("libc", EntryPoint = "link", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int HardLink(string source, string place);

    [LibraryImport("kernel32", EntryPoint = "CreateHardLinkW", StringMarshalling = StringMarshalling.Utf16)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool CreateHardLink(string place, string source, nint security);
}
