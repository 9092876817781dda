using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>The times of the contests, and the rankings of their last games.</summary>
public sealed partial class RoleMonth
{
    /// <summary>Minutes from the end of a game until its ranking is published.</summary>
    public const uint MinutesToRank = 10;

    private readonly tagMonthRankMap m_MonthRankMap = new();

    private static DateTime Now => SystemTime.Instance.GetSystemDateTime;

    /// <summary>Name of the file with the ranking of the game that ended at <paramref name="end"/>.</summary>
    public static string GetMonthRankFileName(byte monthID, DateTime end) =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"Month_{monthID}_{end.Year}_{end.Month}_{end.Day}_{end.Hour}_{end.Minute}.xml"
        );

    /// <summary>Whether a rank, counted from 1, wins a reward.</summary>
    public static bool HasReward(byte month, uint place) =>
        place <= byte.MaxValue
        && Contests.m_MonthMap.GetValueOrDefault(month)?.m_MonthReward.ContainsKey((byte)place) == true;

    public bool MonthIsInSignUp(byte month) => Find(month)?.NowIsInSignTime(Now) > 0;

    public bool MonthIsInStar(byte month) => Find(month)?.NowIsInStartTime(Now) > 0;

    public bool MonthIsBeginStar(byte month) => Find(month)?.NowIsBeginStar(Now) == true;

    public bool MonthIsStop(byte month) => Find(month) is not null && !MonthIsInSignUp(month) && !MonthIsInStar(month);

    /// <summary>
    /// Begin and end of the open sign-up or, if none is open, of the next one. Both are default if there is none.
    /// </summary>
    public (DateTime Begin, DateTime End) GetMonthNowOrNextSignTime(byte month) =>
        Find(month)?.GetSignWindow(Now) ?? default;

    /// <summary>
    /// Begin and end of the running game or, if none is running, of the next one. Both are default if there is none.
    /// </summary>
    public (DateTime Begin, DateTime End) GetMonthNowOrNextStarTime(byte month) =>
        Find(month)?.GetStarWindow(Now) ?? default;

    /// <summary>When the running game ends; default if none is running.</summary>
    public DateTime GetMonthGameEndTime(byte monthID) =>
        MonthIsInStar(monthID) ? GetMonthNowOrNextStarTime(monthID).End : default;

    /// <summary>Begin and end of the last game whose ranking is published. Both are default if there is none.</summary>
    public (DateTime Begin, DateTime End) GetMonthRankTime(byte monthID) =>
        Find(monthID)?.GetMaxNearEndMonthStarTime(Now, MinutesToRank) ?? default;

    /// <summary>
    /// The ranking of a contest's last game; null while it is being downloaded. If the file can't be downloaded or
    /// read, the result has no ranks, and the file isn't requested again.
    /// </summary>
    public tagMonthRankOnce? GetMonthRankInfo(byte monthID)
    {
        var name = GetMonthRankFileName(monthID, GetMonthRankTime(monthID).End);
        if (FindRanking() is { } known)
            return known;

        // If the file is stored on the device, Fetch calls OnArrived before it returns, and the caller gets the ranking
        // at once. Only a ranking that arrives later is announced.
        var hasFetchReturned = false;
        PublishedLists.Instance.Fetch(name, OnArrived, isFinal: true);
        hasFetchReturned = true;
        return FindRanking();

        tagMonthRankOnce? FindRanking()
        {
            var latest = m_MonthRankMap.m_RankInfo.GetValueOrDefault(monthID);
            return latest?.FileName == name ? latest : null;
        }

        void OnArrived(XElement? file)
        {
            m_MonthRankMap.m_RankInfo[monthID] = new()
            {
                MonthID = monthID,
                FileName = name,
                m_RankInfo = ReadRanks(file, monthID),
            };
            if (hasFetchReturned)
                Raise(new tagMonthRankXmlChangeEvent(monthID));
        }
    }

    private static tagMonthConfig? Find(byte month) => Contests.m_MonthMap.GetValueOrDefault(month);

    private static OrderedDictionary<byte, tagMonthRank>? ReadRanks(XElement? file, byte month)
    {
        if (file is null)
            return null;
        try
        {
            if (file.U8("MonthID") != month)
                return null;
            var ranks = new OrderedDictionary<byte, tagMonthRank>();
            ranks.Fill(file.Elements("RoleInfo"), ReadRank, static rank => rank.Index);
            return ranks;
        }
        catch (ConfigFault fault)
        {
            LogMgr.Log($"The list of contest {month} can't be read: {fault.Message}");
            return null;
        }
    }

    private static tagMonthRank ReadRank(XElement row) =>
        new(
            row.U8("Index"),
            row.U32("UserID"),
            row.U32("FaceID"),
            row.Text("NickName"),
            row.U32("Socre"),
            row.U32("VipSocre")
        );
}
