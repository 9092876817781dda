namespace Dorvane.Client.Core;

/// <summary>
/// Reads and writes whole files. A crash or a full disk never leaves a file half written: the old one stays.
/// </summary>
public static class LocalFile
{
    /// <param name="keepsOld">True to keep the previous file under another name, as <see cref="MoveAside"/>
    /// does.</param>
    public static void Write(string path, ReadOnlySpan<byte> data, bool keepsOld = false)
    {
        var fresh = path + ".new";
        using (var file = Create(fresh))
        {
            file.Write(data);
            file.Flush(flushToDisk: true);
        }
        if (keepsOld)
            MoveAside(path);
        File.Move(fresh, path, overwrite: true);
    }

    /// <summary>
    /// Renames a file or folder to NAME.broken or, if that exists, to NAME.broken2 and so on. So a damaged file makes
    /// room for a new one, and can still be repaired.
    /// </summary>
    /// <param name="companions">Suffixes of further files that belong to this one, such as "-wal" for NAME-wal. They
    /// are renamed as well.</param>
    public static void MoveAside(string path, params IEnumerable<string> companions)
    {
        var aside = path + ".broken";
        // Never replaces an earlier one: the first may hold years of play, and the next only an evening.
        for (var number = 2; Path.Exists(aside); number++)
            aside = $"{path}.broken{number}";

        // The file's new name is free. That of a companion may be taken by an old one whose main file is gone: only
        // this is overwritten.
        foreach (var suffix in companions.Prepend(""))
            if (Directory.Exists(path + suffix))
                Directory.Move(path + suffix, aside + suffix);
            else if (File.Exists(path + suffix))
                File.Move(path + suffix, aside + suffix, overwrite: true);
    }

    /// <summary>
    /// Writes a file that the game can do without: if that fails, for example because the disk is full, logs the reason
    /// and returns false. A previous file that <see cref="TryRead"/> couldn't read is kept under another name.
    /// </summary>
    public static bool TryWrite(string path, ReadOnlySpan<byte> data, bool keepsOld = false)
    {
        try
        {
            var keepsPrevious = keepsOld || RuntimeInfo.Instance.Unread.ContainsKey(path);
            Write(path, data, keepsPrevious);
            RuntimeInfo.Instance.Unread.TryRemove(path, out _);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogMgr.Log($"{Path.GetFileName(path)} can't be written: {fault.Message}");
            RuntimeInfo.Instance.HasUnsaved = true;
            return false;
        }
    }

    /// <summary>
    /// The file's content; null if it is missing or empty. Throws an IOException or UnauthorizedAccessException if it
    /// exists but can't be read.
    /// </summary>
    public static byte[]? Read(string path)
    {
        try
        {
            var data = File.ReadAllBytes(path);
            return data.Length > 0 ? data : null;
        }
        catch (Exception fault) when (fault is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
    }

    /// <summary>
    /// Reads a file that the game can do without: if it exists but can't be read, logs the reason and returns null.
    /// </summary>
    public static byte[]? TryRead(string path)
    {
        try
        {
            return Read(path);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogMgr.Log($"{Path.GetFileName(path)} can't be read and is left out: {fault.Message}");
            RuntimeInfo.Instance.Unread[path] = true;
            return null;
        }
    }

    /// <summary>Deletes a file. If that fails, logs the reason.</summary>
    public static void TryDelete(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogMgr.Log($"{Path.GetFileName(path)} stays: {fault.Message}");
        }
    }

    /// <summary>
    /// Creates a file that only its owner can read (on Windows, the folder's permissions apply). Others may have access
    /// to the folder, and with some of these files they could log on to the player's account.
    /// </summary>
    public static FileStream Create(string path)
    {
        // Other programs may read or move the file while it is written, as on systems that don't lock open files.
        var options = new FileStreamOptions
        {
            Mode = FileMode.Create,
            Access = FileAccess.Write,
            Share = FileShare.Read | FileShare.Delete,
        };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new(path, options);
    }

    /// <summary>
    /// Creates a folder, and its parents if necessary. Only their owner has access to them, except on Windows.
    /// </summary>
    public static void MakeFolder(string path)
    {
        if (Directory.Exists(path))
            return;
        if (Path.GetDirectoryName(path) is { Length: > 0 } parent)
            MakeFolder(parent);
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(path);
        else
            Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }
}
