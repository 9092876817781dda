using Dorvane.Client.Player;

namespace Dorvane.Client.Social.Shares;

/// <summary>
/// The most gold that the player has won in one visit to a fish room this week. The week runs from Sunday to Saturday.
/// </summary>
public static class WeeklyBest
{
    /// <summary>The file consists of three numbers: the best win, the day of the week and the time.</summary>
    private const int FileLength = 3 * sizeof(uint);

    private static string FileName => RuntimeInfo.Instance.GameShareMaxWin(PlayerRole.Instance.RoleMe.GetUserID());

    /// <summary>Returns the best win of this week, including the given one, which is saved if it is the best.</summary>
    public static uint With(uint win)
    {
        var now = RunningClient.Current.Host.Clock.GetLocalNow().DateTime;
        var best = ReadBest(now);
        if (best >= win)
            return best;
        var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(win);
        writer.Write((uint)now.DayOfWeek);
        writer.Write(SystemTime.Instance.GetTimeTotalSecond(now));
        RuntimeInfo.Instance.SaveLocalFile(FileName, file.ToArray());
        return win;
    }

    private static uint ReadBest(DateTime now)
    {
        var file = RuntimeInfo.Instance.GetLocalFile(FileName);
        if (file is null || file.Length != FileLength)
            return 0;
        var best = BitConverter.ToUInt32(file);
        var day = BitConverter.ToUInt32(file, 4);
        var time = BitConverter.ToUInt32(file, 8);
        bool isFromThisWeek;
        // Older files contain no date, only the day of the week.
        if (time == uint.MaxValue)
        {
            isFromThisWeek = day <= (uint)now.DayOfWeek;
        }
        else
        {
            var savedAt = SystemTime.Instance.GetDateTimeByTotalSec(time);
            isFromThisWeek = SundayOf(savedAt) == SundayOf(now);
        }
        return isFromThisWeek ? best : 0;
    }

    private static DateTime SundayOf(DateTime time) => time.Date.AddDays(-(int)time.DayOfWeek);
}
