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
    private const int FirstMinute = 10;
    private const int Minutes = 40;
    private const int FirstID = 101;
    private const int Rivals = 12;
    private const int RivalShots = 400;
    private const int Listed = 20;

    /// <summary>The pool's gold at the start, as a number of shots at the room's highest rate.</summary>
    private const int FirstShots = 50;

    private const int Remembered = 10;

    /// <summary>
    /// Gold that has been shot but isn't in the record yet. With four cannons firing, storing each shot would take too
    /// many writes.
    /// </summary>
    private ulong m_Shot;

    public Challenges(Hall hall)
        : base(hall)
    {
        OnPage("/api/normal/challengeall", _ => Answer(Enumerable.Range(0, 24).Select(Describe)));
        OnPage("/api/normal/getChallenge", call =>
            Find(call["ChallengeID"]) is { } hour ? Answer(Describe(hour)) : SiteAnswer.Write(new { status = 0 })
        );
        OnPage("/wechat/challenge/lists", WriteRanks);
        hall.Rooms.Launched += (room, gold) =>
        {
            if (IsRunning(room))
                m_Shot += gold;
        };
        hall.Rooms.Landed += (room, shot, fish) =>
        {
            if (IsRunning(room) && shot.Shooter.Bot is null)
                CountCatch(shot, fish);
        };
        Every(TimeSpan.FromSeconds(1), Finish);
    }

    private DateTime Now => Hall.LocalTime;

    /// <summary>The record of this hour's challenge, or of an earlier one whose pool is still unpaid.</summary>
    private Record Current
    {
        get
        {
            var record = State<Record>();
            if (record.Begin != WindowOf(Now.Hour).Begin && record.Scores.Count == 0)
            {
                record.Begin = WindowOf(Now.Hour).Begin;
                record.Shot = 0;
            }
            record.Shot += m_Shot;
            m_Shot = 0;
            return record;
        }
    }

    private void CountCatch(Shot shot, Fish fish)
    {
        var scores = Current.Scores;
        var userID = shot.Shooter.Role.dwUserID;
        var multiple = shot.Multiple ?? Hall.Rooms.Rules.Bullets.BulletRate[shot.Bullet.RateIndex];
        scores[userID] = scores.GetValueOrDefault(userID) + (uint)(fish.Gold * multiple);
    }

    private static byte RoomOf(int hour) => (byte)(hour % Rooms);

    /// <summary>The hour of the challenge with this ID; null if there is none.</summary>
    private static int? Find(string? id)
    {
        if (!int.TryParse(id, CultureInfo.InvariantCulture, out var number))
            return null;
        var hour = number - FirstID;
        return hour is >= 0 and < 24 ? hour : null;
    }

    private static string Write(DateTime time) => time.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    private (DateTime Begin, DateTime End) WindowOf(int hour)
    {
        var begin = Now.Date.AddHours(hour).AddMinutes(FirstMinute);
        return (begin, begin.AddMinutes(Minutes));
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
    private uint RateOf(int hour)
    {
        var rules = Hall.Rooms.Rules;
        var room = rules.Room(RoomOf(hour))!;
        return rules.Bullets.BulletRate[room.MaxRate];
    }

    /// <param name="shot">The gold that has been shot in the challenge. Only a part of it goes into the pool.</param>
    private ulong PoolOf(int hour, ulong shot)
    {
        var part = (ulong)Math.Max(1, Hall.Config.tagPriceGameConfig.FishGoleRate);
        return (RateOf(hour) * FirstShots) + (shot / part);
    }

    private string Answer(object data) =>
        SiteAnswer.Write(
            new
            {
                status = 1,
                Time = Write(Now),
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
            BeginTime = Write(begin),
            EndTime = Write(end),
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
        var gold = RateOf(hour) * RivalShots;
        var rivals = new Field(FirstID + hour, window, Rivals, gold, Hall.Get<Contests>().Crowd);
        standings.AddRange(rivals.At(Now));
        return [.. standings.OrderByDescending(static standing => standing.Sum)];
    }

    /// <summary>
    /// Pays the pool of a challenge that is over, unless a bot was the best. A record with scores is one whose pool is
    /// still unpaid.
    /// </summary>
    private void Finish()
    {
        var record = Current;
        var window = (record.Begin, End: record.Begin.AddMinutes(Minutes));
        // Drops a challenge that lies in the future since the machine's clock was set back: it would block all others
        // until then.
        if (Now < window.Begin)
            record.Scores = [];
        if (record.Scores.Count == 0 || Now < window.End)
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
        record.Paid = [.. record.Paid.TakeLast(Remembered - 1), record.Begin];
    }

    private string WriteRanks(Question call)
    {
        var hour = Find(call["ChallengeID"]) ?? Now.Hour;
        var rows = "";
        foreach (var (index, standing) in StandingsOf(WindowOf(hour), Current).Take(Listed).Index())
        {
            var name = WebUtility.HtmlEncode(standing.Role.NickName);
            rows += $"<tr><td>{index + 1}</td><td>{name}</td><td>{standing.Score:N0}</td></tr>";
        }

        var isEnglish = Hall.SpeaksEnglish;
        var title = isEnglish ? "Challenge: the best of the hour" : "奖池挑战排行";
        if (rows.Length == 0)
            return SitePage.Write(title, isEnglish ? "Nobody yet. The first place is free!" : "还没有人上榜，第一名等着你！");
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
