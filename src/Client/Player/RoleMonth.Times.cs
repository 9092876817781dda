using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>When contests run, and how their last games ended.</summary>
public sealed partial class RoleMonth
{
    /// <summary>Minutes after a game's end until its list is there.</summary>
    public const uint MinutesToRank = 10;

    private readonly tagMonthRankMap m_MonthRankMap = new();

    private static DateTime Now => SystemTime.Instance.GetSystemDateTime;

    /// <summary>How the list of a game is called that ended then.</summary>
    public static string GetMonthRankFileName(byte monthID, DateTime end) =>
        string.Create(CultureInfo.InvariantCulture, $"Month_{monthID}_{end.Year}_{end.Month}_{end.Day}_{end.Hour}_{end.Minute}.xml");

    /// <summary>Whether a place, counted from 1, wins something.</summary>
    public static bool HasReward(byte month, uint place) =>
        place <= byte.MaxValue && Contests.m_MonthMap.GetValueOrDefault(month)?.m_MonthReward.ContainsKey((byte)place) == true;

    public bool MonthIsInSignUp(byte month) => Find(month)?.NowIsInSignTime(Now) > 0;

    public bool MonthIsInStar(byte month) => Find(month)?.NowIsInStartTime(Now) > 0;

    public bool MonthIsBeginStar(byte month) => Find(month)?.NowIsBeginStar(Now) == true;

    public bool MonthIsStop(byte month) => Find(month) is not null && !MonthIsInSignUp(month) && !MonthIsInStar(month);

    /// <summary>The open sign-up, or else the next; zero times for a contest that there is not.</summary>
    public (DateTime Begin, DateTime End) GetMonthNowOrNextSignTime(byte month) => Find(month)?.GetSignWindow(Now) ?? default;

    /// <summary>The running game, or else the next.</summary>
    public (DateTime Begin, DateTime End) GetMonthNowOrNextStarTime(byte month) => Find(month)?.GetStarWindow(Now) ?? default;

    /// <summary>When the running game ends; the zero time while there is none.</summary>
    public DateTime GetMonthGameEndTime(byte monthID) => MonthIsInStar(monthID) ? GetMonthNowOrNextStarTime(monthID).End : default;

    /// <summary>The game that the list of ranks is about.</summary>
    public (DateTime Begin, DateTime End) GetMonthRankTime(byte monthID) => Find(monthID)?.GetMaxNearEndMonthStarTime(Now, MinutesToRank) ?? default;

    /// <summary>Null while it is on its way. One that can't be had or read is without ranks, and is not asked for again.</summary>
    public tagMonthRankOnce? GetMonthRankInfo(byte monthID)
    {
        var name = GetMonthRankFileName(monthID, GetMonthRankTime(monthID).End);
        if (Known() is { } known)
            return known;
        var isLate = false;
        PublishedLists.Instance.Fetch(name, file =>
        {
            m_MonthRankMap.m_RankInfo[monthID] = new() { MonthID = monthID, FileName = name, m_RankInfo = ReadRanks(file, monthID) };
            if (isLate)
                Raise(new tagMonthRankXmlChangeEvent(monthID));
        }, isFinal: true);
        isLate = true;
        return Known();

        tagMonthRankOnce? Known() => m_MonthRankMap.m_RankInfo.GetValueOrDefault(monthID) is { } list && list.FileName == name ? list : null;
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
            ranks.Fill(file.Elements("RoleInfo"), static row => new tagMonthRank(
                row.U8("Index"), row.U32("UserID"), row.U32("FaceID"), row.Text("NickName"), row.U32("Socre"), row.U32("VipSocre")), static rank => rank.Index);
            return ranks;
        }
        catch (ConfigFault fault)
        {
            LogMgr.Log($"The list of contest {month} can't be read: {fault.Message}");
            return null;
        }
    }
}
