namespace Dorvane.Client.Player;

/// <summary>The small binary files in which accounts are remembered.</summary>
internal static class AccountFile
{
    /// <summary>False for a file that is missing or ends too early.</summary>
    public static bool Read(string name, Action<BinaryReader> read)
    {
        if (RuntimeInfo.Instance.GetLocalFile(name) is not { } bytes)
            return false;
        try
        {
            using var reader = new BinaryReader(new MemoryStream(bytes));
            read(reader);
            return true;
        }
        catch (Exception fault) when (fault is IOException or FormatException)
        {
            LogMgr.Log($"{name} is damaged and left out: {fault.Message}");
            return false;
        }
    }

    /// <summary>A full disk costs the memory, not the log-on.</summary>
    public static void Write(string name, Action<BinaryWriter> write)
    {
        using var image = new MemoryStream();
        using (var writer = new BinaryWriter(image))
            write(writer);
        if (!LocalFile.TryWrite(RuntimeInfo.Instance.GetLocalPath(name), image.ToArray()))
            LogMgr.Log(name + " could not be saved.");
    }
}
