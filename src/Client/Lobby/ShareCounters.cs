using Dorvane.Client.Social.Shares;

namespace Dorvane.Client.Lobby;

/// <summary>Reads how often the player has shared today. Broken files and those from another day are deleted.</summary>
public static class ShareCounters
{
    public static void Read(uint userID)
    {
        var windows = GlobalHallUIMgr.Instance;
        if (Read($"DayShareInfo{userID}.dat", ReadDay) is { } day)
        {
            windows.isShareToday = day.HasShared;
            windows.dayShareCount = day.Count;
        }
        if (Read($"GameShareInfo{userID}.dat", ReadGames) is { } games)
            windows.gameShareCount = games.Count;
    }

    /// <summary>
    /// Reads a file. The result is null if there is none, and zero if the file is broken or from another day.
    /// </summary>
    private static Shares? Read(string name, Func<BinaryReader, Shares> read)
    {
        if (RuntimeInfo.Instance.GetLocalFile(name) is not { } data)
            return null;
        // Stays without a date if the file is broken, and is then treated like one from another day.
        Shares found = default;
        try
        {
            using var file = new BinaryReader(new MemoryStream(data));
            found = read(file);
        }
        catch (Exception fault) when (fault is IOException or FormatException)
        {
            LogMgr.Log($"{name} is broken: {fault.Message}");
        }
        if (found.Date == Sharing.Today)
            return found;
        RuntimeInfo.Instance.DeleteLocalFile(name);
        return default(Shares);
    }

    private static Shares ReadDay(BinaryReader file)
    {
        var hasShared = file.ReadBoolean();
        var date = file.ReadString();
        return new(date, file.ReadUInt32(), hasShared);
    }

    private static Shares ReadGames(BinaryReader file)
    {
        var count = file.ReadUInt32();
        return new(file.ReadString(), count);
    }

    private readonly record struct Shares(string Date, uint Count, bool HasShared = false);
}
