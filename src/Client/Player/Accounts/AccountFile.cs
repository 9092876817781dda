namespace Dorvane.Client.Player;

/// <summary>
/// Reads and writes the small binary files that remember accounts. A file that can't be read now is never overwritten.
/// </summary>
internal static class AccountFile
{
    /// <summary>
    /// Passes the file's content to <paramref name="read"/>, but doesn't call it for a missing or empty file. Of a
    /// damaged file it gets what comes before the damage. Returns false if the file can't be read now.
    /// </summary>
    public static bool TryRead(string name, Action<BinaryReader> read)
    {
        if (!TryRead(name, out var bytes))
            return false;
        try
        {
            using var reader = new BinaryReader(new MemoryStream(bytes));
            if (bytes.Length > 0)
                read(reader);
        }
        catch (Exception fault) when (fault is IOException or FormatException or ArgumentException)
        {
            LogMgr.Log($"{name} is damaged: {fault.Message}");
            MarkAsNotFullyRead(name);
        }
        return true;
    }

    /// <summary>
    /// Marks the file as not fully read. The next write then keeps it under another name instead of replacing it.
    /// </summary>
    public static void MarkAsNotFullyRead(string name) =>
        RuntimeInfo.Instance.Unread[RuntimeInfo.Instance.GetLocalPath(name)] = true;

    /// <summary>True if the file can't be read now, or if it may contain more than could be read.</summary>
    public static bool IsUnread(string name) =>
        !TryRead(name, out _) || RuntimeInfo.Instance.Unread.ContainsKey(RuntimeInfo.Instance.GetLocalPath(name));

    /// <summary>
    /// Writes the file, unless it has this content already. Returns false if it can't be written, for example because
    /// the disk is full.
    /// </summary>
    public static bool TryWrite(string name, Action<BinaryWriter> write)
    {
        using var image = new MemoryStream();
        using (var writer = new BinaryWriter(image))
            write(writer);
        var data = image.ToArray();
        // A missing file reads as empty, so it doesn't prevent the write.
        if (!TryRead(name, out var known))
            return false;
        if (known.AsSpan().SequenceEqual(data))
            return true;
        return RuntimeInfo.Instance.SaveLocalFile(name, data);
    }

    private static bool TryRead(string name, out byte[] bytes)
    {
        try
        {
            bytes = LocalFile.Read(RuntimeInfo.Instance.GetLocalPath(name)) ?? [];
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogMgr.Log($"{name} can't be read: {fault.Message}");
            bytes = [];
            return false;
        }
    }
}
