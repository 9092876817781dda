using Dorvane.Client.Social.Shares;

namespace Dorvane.Client.Lobby;

/// <summary>How often the player has shared today. The files of another day are thrown away.</summary>
public static class ShareCounters
{
    public static void Read(uint userID)
    {
        var windows = GlobalHallUIMgr.Instance;
        Read($"DayShareInfo{userID}.dat", static file => (Shared: file.ReadBoolean(), Day: file.ReadString(), Count: file.ReadUInt32()), static found => found.Day,
            found => (windows.isShareToday, windows.dayShareCount) = (found.Shared, found.Count));
        Read($"GameShareInfo{userID}.dat", static file => (Count: file.ReadUInt32(), Day: file.ReadString()), static found => found.Day,
            found => windows.gameShareCount = found.Count);
    }

    /// <summary>Without a file nothing changes; an old or broken one counts as nothing.</summary>
    private static void Read<T>(string name, Func<BinaryReader, T> read, Func<T, string> dayOf, Action<T> take) where T : struct
    {
        if (RuntimeInfo.Instance.GetLocalFile(name) is not { } data)
            return;
        T found = default;
        try
        {
            found = read(new(new MemoryStream(data)));
        }
        catch (Exception fault) when (fault is IOException or FormatException)
        {
            LogMgr.Log($"{name} is broken: {fault.Message}");
        }
        if (dayOf(found) != Sharing.Today)
        {
            RuntimeInfo.Instance.DeleteLocalFile(name);
            found = default;
        }
        take(found);
    }
}
