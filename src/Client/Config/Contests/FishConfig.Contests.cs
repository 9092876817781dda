/*
 * Loads the contests from XML into m_MatchInfo. LoadRoleMonstConfig walks through the months, lets
 * ReadContest build the rules of each, and stores the display texts in a second map under the same
 * ID. ReadContest calls AddPurchases and AddPrizes, which spread a row for a range of numbers over
 * single keys, so that later lookups need just one purchase number or rank. ReadRuns supplies the
 * schedules that tagMonthTime evaluates.
 */
using System.Xml.Linq;

namespace Dorvane.Client.Config;

public partial class FishConfig
{
    public tagMonthMap m_MatchInfo = new();

    public void LoadRoleMonstConfig(XElement section)
    {
        // Replaces all contests of an earlier load, so references to the old map no longer see the
        // current settings.
        m_MatchInfo = new() { BeginMonthLevel = section.U8("BeginMonthLevel") };
        foreach (var month in section.Elements("Month"))
        {
            var contest = ReadContest(month);
            m_MatchInfo.m_MonthMap.AddUnique(month, contest.MonthID, contest);
            var texts = new tagMonthStr(
                contest.MonthID, month.Text("MonthName"), month.Text("MonthDec"), month.Text("MonthIcon")
            );
            m_MatchInfo.m_MonthStr.Add(contest.MonthID, texts);
        }
    }

    private static tagMonthConfig ReadContest(XElement month)
    {
        var contest = new tagMonthConfig
        {
            MonthID = month.U8("ID"),
            TypeID = month.U8("TypeID"),
            RankSum = month.U8("RankSum"),
            TableTypeID = month.U8("TableTypeID"),
            MinRateLimit = month.U8("MonthMinRateLimit"),
            SignGlobel = month.U32("SignGlobel"),
            SignMadel = month.U32("SignMedal"),
            SignCurrey = month.U32("SignCurrey"),
            SignItem = new tagItemOnce(month.U32("SignItemID"), month.U32("SignItemSum"), LastMin: 0),
            InitMonthGlobel = month.U32("InitMatchGlobel"),
        };
        foreach (var row in month.Child("Converts").Elements("Convert"))
            AddPurchases(contest, row);
        // The order of the entries counts, as tagMonthConfig picks the first one that is open.
        // Their IDs must not be 0, which stands there for no open entry.
        contest.m_MonthTime.Fill(month.Elements("Time"), ReadRuns, static runs => runs.ID);
        foreach (var reward in month.Child("Rewards").Elements("Reward"))
            AddPrizes(contest, reward);
        // Elements yields nothing if MonthName is missing, so names for channels are optional. A
        // label whose key is 0 is skipped.
        foreach (var name in month.Elements("MonthName").Elements("Name"))
        {
            var channel = ChannelKey(name.Text("ChannelLabel"));
            if (channel != 0)
                contest.m_MonthChannelName.AddUnique(name, channel, name.Text("MonthName"));
        }
        return contest;
    }

    /// <summary>Adds the price that several purchases of contest gold in a row have.</summary>
    private static void AddPurchases(tagMonthConfig contest, XElement row)
    {
        var lastNumber = row.U8("EndSum");
        var purchase = new tagMonthConvert(
            lastNumber,
            row.U32("LostGlobel"),
            row.U32("LostMedal"),
            row.U32("LostCurrey"),
            row.U32("AddMonthGlobel")
        );
        // All numbers of the range share one object. A row from 2 to 4 puts the same price under
        // 2, 3 and 4, with 4 as its ConvertSum.
        foreach (var number in row.Range("BeginSum", "EndSum"))
            contest.m_ConvertMap.AddUnique(row, number, purchase);
        // Purchases are numbered from 1, so the highest number is also how many there can be.
        contest.MaxConvertSum = Math.Max(contest.MaxConvertSum, lastNumber);
    }

    /// <summary>Adds the prize that several ranks in a row have.</summary>
    private static void AddPrizes(tagMonthConfig contest, XElement reward)
    {
        foreach (var place in reward.Range("BeginIndex", "EndIndex"))
        {
            // Unlike a purchase, each rank gets its own record, because the record holds the rank.
            // A row from 4 to 10 gives seven records with the same reward and pool rate.
            var prize = new tagMonthReward(place, reward.U16("RewardID"), reward.U16("RewardPoolRate"));
            contest.m_MonthReward.AddUnique(reward, place, prize);
        }
    }

    /// <summary>
    /// Sign-up and game times are offsets from the start of a run, not times of day. With a start
    /// at 20:00 and a StartTime offset of 10, the game begins at 20:10. If runs last 30 minutes
    /// with a pause of 10, the next game begins at 20:50. RunSum counts only if IsContinue is 1.
    /// </summary>
    private static tagMonthTime ReadRuns(XElement time)
    {
        var sign = time.Child("SignTime");
        var start = time.Child("StartTime");
        return new()
        {
            ID = time.U8("ID"),
            BeginWeek = time.U8("BeginWeek"),
            BeginHour = time.U8("BeginHour"),
            BeginMin = time.U8("BeginMin"),
            AllLastMin = time.U16("MonthLastMin"),
            WriteLastMin = time.U16("WriteNextMin"),
            IsContinue = time.U8("IsContinue") == 1,
            RunSum = time.U16("RunSum"),
            SignWriteMin = sign.U16("BeginWriteMin"),
            SignLastMin = sign.U16("LastMin"),
            StarWriteMin = start.U16("BeginWriteMin"),
            SratLastMin = start.U16("LastMin"),
        };
    }
}
