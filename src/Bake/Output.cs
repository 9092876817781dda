using System.Runtime.InteropServices;

namespace Dorvane.Bake;

/// <summary>Writes the files of one job, under the paths that the client uses.</summary>
public sealed partial class Output(string folder)
{
    private readonly List<string> m_Files = [];

    public IReadOnlyList<string> Files => m_Files;

    public void Write(string path, ReadOnlySpan<byte> content)
    {
        var target = MakeRoom(path);
        File.WriteAllBytes(target, content);
    }

    /// <summary>
    /// Adds a source file without changes: as a hard link if the disk supports it, otherwise as a copy.
    /// </summary>
    public void Link(string path, string source)
    {
        var target = MakeRoom(path);
        if (!TryLink(target, source))
            File.Copy(source, target);
    }

    private static bool TryLink(string target, string source)
    {
        if (OperatingSystem.IsWindows())
            return CreateHardLink(target, source, security: 0);

        // On other systems, 0 means success.
        return HardLink(source, target) == 0;
    }

    // Returns the full path for a new file. Deletes the old file there, which may be a hard link to a source: writing
    // into it would change the source.
    private string MakeRoom(string path)
    {
        var target = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(target)!);
        File.Delete(target);
        m_Files.Add(path);
        return target;
    }

    [LibraryImport("libc", EntryPoint = "link", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int HardLink(string source, string target);

    [LibraryImport("kernel32", EntryPoint = "CreateHardLinkW", StringMarshalling = StringMarshalling.Utf16)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool CreateHardLink(string target, string source, nint security);
}
