using Dorvane.Client.Social.Shares;

namespace Dorvane.Client.Lobby;

/// <summary>Reads how often the player has shared today. Broken files and those from another day are deleted.</summary>
public static class ShareCounters
{
    public static void Read(uint userID)
    {
        var windows = GlobalHallUIMgr.Instance;
        Read(
            $"DayShareInfo{userID}.dat",
            static file => (Shared: file.ReadBoolean(), Day: file.ReadString(), Count: file.ReadUInt32()),
            static found => found.Day,
            found =>
            {
                windows.isShareToday = found.Shared;
                windows.dayShareCount = found.Count;
            }
        );
        Read(
            $"GameShareInfo{userID}.dat",
            static file => (Count: file.ReadUInt32(), Day: file.ReadString()),
            static found => found.Day,
            found => windows.gameShareCount = found.Count
        );
    }

    /// <summary>
    /// Reads a file and passes its values to <paramref name="take"/>. They are zero if the file is broken or from
    /// another day; if there is no file, nothing is passed.
    /// </summary>
    private static void Read<T>(string name, Func<BinaryReader, T> read, Func<T, string> dayOf, Action<T> take)
        where T : struct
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
