using System.Globalization;
using System.Net;
using Dorvane.Client.Config;
using Dorvane.Client.Scene;
using Dorvane.LocalHall.Features;
using Dorvane.LocalHall.Games.Fishing;
using Dorvane.LocalHall.Web;

namespace Dorvane.LocalHall.Games.Contests;

/// <summary>
/// Challenges at the fish tables: one an hour, each time in another room. Every shot there adds to a pool of gold. The
/// player who has caught the most at the end gets it by mail, unless a bot was better.
/// </summary>
internal sealed class Challenges : Feature
{
    private const int Rooms = 4;

    /// <summary>The minute of the hour at which a challenge begins, and how long it lasts.</summary>
    private const int BeginMinute = 10;
    private const int LengthMinutes = 40;

    /// <summary>The ID of the challenge that begins in the first hour of a day.</summary>
    private const int FirstID = 101;

    /// <summary>
    /// The number of bots in a challenge, and the gold that each starts with, as a number of shots at the room's
    /// highest rate.
    /// </summary>
    private const int Rivals = 12;
    private const int RivalShots = 400;

    private const int ListedRanks = 20;

    /// <summary>The pool's gold at the start, as a number of shots at the room's highest rate.</summary>
    private const int ShotsInPoolAtStart = 50;

    private const int RememberedPaid = 10;

    /// <summary>
    /// Gold that has been shot but isn't in the record yet. With four cannons firing, storing each shot would take too
    /// many writes.
    /// </summary>
    private ulong m_UnstoredGold;

    public Challenges(Hall hall)
        : base(hall)
    {
        OnPage("/api/normal/challengeall", _ => WriteAll());
        OnPage("/api/normal/getChallenge", WriteOne);
        OnPage("/wechat/challenge/lists", WriteRanks);
        hall.Rooms.Launched += OnLaunched;
        hall.Rooms.Landed += OnLanded;
        Every(TimeSpan.FromSeconds(1), Finish);
    }

    private DateTime Now => Hall.LocalTime;

    /// <summary>
    /// The record of this hour's challenge, or of an earlier one whose pool is still unpaid. Reading it first starts a
    /// new hour's record, and adds <see cref="m_UnstoredGold"/>.
    /// </summary>
    private Record Current
    {
        get
        {
            var record = State<Record>();
            var begin = WindowOf(Now.Hour).Begin;
            var isPaid = record.Scores.Count == 0;
            if (record.Begin != begin && isPaid)
            {
                record.Begin = begin;
                record.Shot = 0;
            }
            record.Shot += m_UnstoredGold;
            m_UnstoredGold = 0;
            return record;
        }
    }

    private void OnLaunched(TableInfo room, uint gold)
    {
        if (IsRunning(room))
            m_UnstoredGold += gold;
    }

    private void OnLanded(TableInfo room, Shot shot, Fish fish)
    {
        if (!IsRunning(room) || shot.Shooter.Bot is not null)
            return;
        var scores = Current.Scores;
        var userID = shot.Shooter.Role.dwUserID;
        var rates = Hall.Rooms.Rules.Bullets.BulletRate;
        var multiple = shot.Multiple ?? rates[shot.Bullet.RateIndex];
        var worth = (uint)(fish.Gold * multiple);
        scores[userID] = scores.GetValueOrDefault(userID) + worth;
    }

    /// <summary>The ID of the room in which the challenge of an hour takes place. The rooms take turns.</summary>
    private static byte RoomOf(int hour) => (byte)(hour % Rooms);

    /// <summary>The hour of the challenge with this ID; null if there is none.</summary>
    private static int? HourOf(string? id)
    {
        if (!int.TryParse(id, CultureInfo.InvariantCulture, out var number))
            return null;
        var hour = number - FirstID;
        return hour is >= 0 and < 24 ? hour : null;
    }

    private static string FormatTime(DateTime time) =>
        time.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    private (DateTime Begin, DateTime End) WindowOf(int hour)
    {
        var begin = Now.Date.AddHours(hour).AddMinutes(BeginMinute);
        return (begin, begin.AddMinutes(LengthMinutes));
    }

    private bool IsRunning(TableInfo room)
    {
        if (room.TableTypeID != RoomOf(Now.Hour))
            return false;
        var window = WindowOf(Now.Hour);
        return Now > window.Begin && Now < window.End && !HasEnded(window);
    }

    /// <summary>
    /// Whether a challenge is over before its time: its pool has been paid already, and then the machine's clock was
    /// set back.
    /// </summary>
    private bool HasEnded((DateTime Begin, DateTime End) window) =>
        Now < window.End && State<Record>().Paid.Contains(window.Begin);

    /// <summary>The highest bullet rate in the room of a challenge.</summary>
    private uint HighestRateOf(int hour)
    {
        var rules = Hall.Rooms.Rules;
        var room = rules.Room(RoomOf(hour))!;
        return rules.Bullets.BulletRate[room.MaxRate];
    }

    /// <param name="shot">The gold that has been shot in the challenge. Only a part of it goes into the pool.</param>
    private ulong PoolOf(int hour, ulong shot)
    {
        var goldAtStart = HighestRateOf(hour) * ShotsInPoolAtStart;
        var shotPerGoldInPool = (ulong)Math.Max(1, Hall.Config.tagPriceGameConfig.FishGoleRate);
        return goldAtStart + (shot / shotPerGoldInPool);
    }

    private string WriteAll()
    {
        var challenges = Enumerable.Range(0, 24).Select(Describe);
        return WriteAnswer(challenges);
    }

    private string WriteOne(Question call)
    {
        if (HourOf(call["ChallengeID"]) is not { } hour)
            return SiteAnswer.Write(new { status = 0 });
        return WriteAnswer(Describe(hour));
    }

    private string WriteAnswer(object data) =>
        SiteAnswer.Write(
            new
            {
                status = 1,
                Time = FormatTime(Now),
                data,
            }
        );

    private object Describe(int hour)
    {
        var (begin, end) = WindowOf(hour);
        var record = Current;
        var shot = record.Begin == begin ? record.Shot : 0;
        return new
        {
            Status = HasEnded((begin, end)) ? 0 : 1,
            BeginTime = FormatTime(begin),
            EndTime = FormatTime(end),
            ChallengeID = FirstID + hour,
            TableID = RoomOf(hour),
            ChallengeRewardGlobel = PoolOf(hour, shot),
        };
    }

    /// <summary>The ranking of a challenge's players and bots at this moment, the best first.</summary>
    private List<Standing> StandingsOf((DateTime Begin, DateTime End) window, Record record)
    {
        var standings = new List<Standing>();
        if (record.Begin == window.Begin)
            foreach (var (userID, score) in record.Scores)
                if (Hall.Accounts.Find(userID)?.Role is { } role)
                    standings.Add(new(role, score, VipScore: 0));

        var hour = window.Begin.Hour;
        var gold = HighestRateOf(hour) * RivalShots;
        var rivals = new Field(FirstID + hour, window, Rivals, gold, Hall.Get<Contests>().Crowd);
        standings.AddRange(rivals.StandingsAt(Now));
        return [.. standings.OrderByDescending(static standing => standing.Sum)];
    }

    /// <summary>
    /// Pays the pool of a challenge that is over, unless a bot was the best. A record with scores is one whose pool is
    /// still unpaid.
    /// </summary>
    private void Finish()
    {
        var record = Current;
        var window = (record.Begin, End: record.Begin.AddMinutes(LengthMinutes));
        // Drops a challenge that lies in the future since the machine's clock was set back: it would block all others
        // until then.
        if (Now < window.Begin)
            record.Scores = [];
        var isPaid = record.Scores.Count == 0;
        if (isPaid || Now < window.End)
            return;

        var best = StandingsOf(window, record)[0];
        if (Hall.Accounts.Find(best.Role.dwUserID) is { } player)
        {
            const string english = "Nobody caught more in the last challenge: its whole pool is yours!";
            const string chinese = "上一场奖池挑战你打得最多，奖池归你了！";
            var pool = Math.Min(uint.MaxValue, PoolOf(record.Begin.Hour, record.Shot));
            Hall.Get<MailBox>().Send(player, english, chinese, Goods.Gold, (uint)pool);
        }
        record.Scores = [];
        record.Paid = [.. record.Paid.TakeLast(RememberedPaid - 1), record.Begin];
    }

    private string WriteRanks(Question call)
    {
        var hour = HourOf(call["ChallengeID"]) ?? Now.Hour;
        var standings = StandingsOf(WindowOf(hour), Current);
        var listed = standings.Take(ListedRanks);
        var rows = "";
        foreach (var (index, standing) in listed.Index())
        {
            var name = WebUtility.HtmlEncode(standing.Role.NickName);
            rows += $"<tr><td>{index + 1}</td><td>{name}</td><td>{standing.Score:N0}</td></tr>";
        }

        var isEnglish = Hall.SpeaksEnglish;
        var title = isEnglish ? "Challenge: the best of the hour" : "奖池挑战排行";
        if (rows.Length == 0)
        {
            var nobody = isEnglish ? "Nobody yet. The first place is free!" : "还没有人上榜，第一名等着你！";
            return SitePage.Write(title, nobody);
        }
        var heads = isEnglish
            ? "<tr><th>Place</th><th>Player</th><th>Points</th></tr>"
            : "<tr><th>名次</th><th>玩家</th><th>积分</th></tr>";
        return SitePage.Write(title, $"<table>{heads}{rows}</table>");
    }

    internal sealed class Record
    {
        public DateTime Begin { get; set; }

        /// <summary>
        /// Gold that everybody has shot in this challenge. Rapid fire counts its multiple, as clients count it, too.
        /// </summary>
        public ulong Shot { get; set; }

        public Dictionary<uint, uint> Scores { get; set; } = [];

        /// <summary>Start times of the last challenges whose pools have been paid, or were won by a bot.</summary>
        public List<DateTime> Paid { get; set; } = [];
    }
}
