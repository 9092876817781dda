using System.Runtime.InteropServices;

namespace Dorvane.Bake;

/// <summary>Takes the files of one job, under the paths by which the client asks for them.</summary>
public sealed partial class Output(string folder)
{
    private readonly List<string> m_Files = [];

    public IReadOnlyList<string> Files => m_Files;

    public void Write(string path, ReadOnlySpan<byte> content) => File.WriteAllBytes(Place(path), content);

    /// <summary>The same file under a second name where the disk can do that, else a copy.</summary>
    public void Link(string path, string source)
    {
        var place = Place(path);
        if (!(OperatingSystem.IsWindows() ? CreateHardLink(place, source, 0) : HardLink(source, place) == 0))
            File.Copy(source, place);
    }

    // The old file may be a second name of a source: it must go before a new one is written.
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
