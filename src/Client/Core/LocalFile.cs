namespace Dorvane.Client.Core;

/// <summary>Whole files that are never half written: a crash or a full disk leaves the old one.</summary>
public static class LocalFile
{
    /// <param name="keepsOld">What lay there moves aside.</param>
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

    /// <summary>Somebody may still want to mend it: a file, or what has its name, becomes NAME.broken, and the next one NAME.broken2.</summary>
    /// <param name="companions">How the names of files go on that belong to it.</param>
    public static void MoveAside(string path, params IEnumerable<string> companions)
    {
        var aside = path + ".broken";
        // The first one may hold years, and the next only an evening.
        for (var next = 2; Path.Exists(aside); next++)
            aside = $"{path}.broken{next}";
        foreach (var part in companions.Prepend(""))
            if (Directory.Exists(path + part))
                Directory.Move(path + part, aside + part);
            else if (File.Exists(path + part))
                File.Move(path + part, aside + part, overwrite: true);
    }

    /// <summary>For what the game can do without: false, and a line in the log, on a full disk. What could not be read before is kept as well.</summary>
    public static bool TryWrite(string path, ReadOnlySpan<byte> data, bool keepsOld = false)
    {
        try
        {
            Write(path, data, keepsOld || RuntimeInfo.Instance.Unread.ContainsKey(path));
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

    /// <summary>Null where the file is missing or empty. Throws an IOException or UnauthorizedAccessException where it is there and can't be read.</summary>
    public static byte[]? Read(string path)
    {
        try
        {
            return File.ReadAllBytes(path) is { Length: > 0 } data ? data : null;
        }
        catch (Exception fault) when (fault is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
    }

    /// <summary>For what the game can do without: null, and a line in the log, where it can't be read.</summary>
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

    /// <summary>What can't be deleted stays, and the log says why.</summary>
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

    /// <summary>For its owner's eyes only: the folder may be one that others read, and what stands here opens his account.</summary>
    public static FileStream Create(string path)
    {
        // Whoever reads or moves it meanwhile may, as on systems that never ask.
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.Read | FileShare.Delete };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new(path, options);
    }

    /// <summary>For its owner's eyes only, where the system knows such a thing. So are the folders that are made on the way.</summary>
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
