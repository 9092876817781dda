namespace Dorvane.Client.Core;

/// <summary>Whole files that are never half written: a crash or a full disk leaves the old one.</summary>
public static class LocalFile
{
    public static void Write(string path, ReadOnlySpan<byte> data)
    {
        var fresh = path + ".new";
        using (var file = File.Create(fresh))
        {
            file.Write(data);
            file.Flush(flushToDisk: true);
        }
        File.Move(fresh, path, overwrite: true);
    }

    /// <summary>For what the game can do without: false on a full disk.</summary>
    public static bool TryWrite(string path, ReadOnlySpan<byte> data)
    {
        try
        {
            Write(path, data);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Null where the file is missing or empty.</summary>
    public static byte[]? Read(string path) => File.Exists(path) && File.ReadAllBytes(path) is { Length: > 0 } data ? data : null;

    /// <summary>For its owner's eyes only, where the system knows such a thing.</summary>
    public static void MakeFolder(string path)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(path);
        else
            Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }
}
