namespace Dorvane.Client.Player;

/// <summary>The small binary files in which accounts are remembered. One that can't be read now is still there: nobody replaces it.</summary>
internal static class AccountFile
{
    /// <summary>Of a damaged file it hands over what comes before the damage. False while the file can't be read.</summary>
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
            Keep(name);
        }
        return true;
    }

    /// <summary>More may be found in it than we have read: the next one doesn't replace it.</summary>
    public static void Keep(string name) => RuntimeInfo.Instance.Unread[RuntimeInfo.Instance.GetLocalPath(name)] = true;

    /// <summary>More may stand in it than could be read.</summary>
    public static bool IsUnread(string name) => !TryRead(name, out _) || RuntimeInfo.Instance.Unread.ContainsKey(RuntimeInfo.Instance.GetLocalPath(name));

    /// <summary>False on a full disk, say.</summary>
    public static bool TryWrite(string name, Action<BinaryWriter> write)
    {
        using var image = new MemoryStream();
        using (var writer = new BinaryWriter(image))
            write(writer);
        var data = image.ToArray();
        return TryRead(name, out var known) && (known.AsSpan().SequenceEqual(data) || RuntimeInfo.Instance.SaveLocalFile(name, data));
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
