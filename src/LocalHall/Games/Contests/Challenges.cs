using System.Globalization;
using System.Net;
using Dorvane.Client.Config;
using Dorvane.LocalHall.Features;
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
            if (!IsRunning(room) || shot.Shooter.Bot is not null)
                return;
            var scores = Current.Scores;
            var id = shot.Shooter.Role.dwUserID;
            scores[id] =
                scores.GetValueOrDefault(id)
                + (uint)(fish.Gold * (shot.Multiple ?? hall.Rooms.Rules.Bullets.BulletRate[shot.Bullet.RateIndex]));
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

    private static byte RoomOf(int hour) => (byte)(hour % Rooms);

    private static int? Find(string? id) =>
        int.TryParse(id, CultureInfo.InvariantCulture, out var number) && number - FirstID is >= 0 and < 24 and var hour
            ? hour
            : null;

    private static string Write(DateTime time) => time.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    private (DateTime Begin, DateTime End) WindowOf(int hour)
    {
        var begin = Now.Date.AddHours(hour).AddMinutes(FirstMinute);
        return (begin, begin.AddMinutes(Minutes));
    }

    private bool IsRunning(TableInfo room) =>
        room.TableTypeID == RoomOf(Now.Hour)
        && WindowOf(Now.Hour) is var window
        && Now > window.Begin
        && Now < window.End
        && !HasEnded(window);

    /// <summary>
    /// Whether a challenge is over before its time: its pool has been paid already, and then the machine's clock was
    /// set back.
    /// </summary>
    private bool HasEnded((DateTime Begin, DateTime End) window) =>
        Now < window.End && State<Record>().Paid.Contains(window.Begin);

    private uint RateOf(int hour) =>
        (uint)Hall.Rooms.Rules.Bullets.BulletRate[Hall.Rooms.Rules.Room(RoomOf(hour))!.MaxRate];

    private ulong PoolOf(int hour, Record record) =>
        RateOf(hour) * FirstShots
        + (
            record.Begin == WindowOf(hour).Begin
                ? record.Shot / (ulong)Math.Max(1, Hall.Config.tagPriceGameConfig.FishGoleRate)
                : 0
        );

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
        return new
        {
            Status = HasEnded((begin, end)) ? 0 : 1,
            BeginTime = Write(begin),
            EndTime = Write(end),
            ChallengeID = FirstID + hour,
            TableID = RoomOf(hour),
            ChallengeRewardGlobel = PoolOf(hour, Current),
        };
    }

    private List<Standing> StandingsOf((DateTime Begin, DateTime End) window, Record record) =>
        [
            .. record
                .Scores.Where(_ => record.Begin == window.Begin)
                .Select(score => (Hall.Accounts.Find(score.Key)?.Role, score.Value))
                .Where(static one => one.Role is not null)
                .Select(static one => new Standing(one.Role!, one.Value, 0))
                .Concat(
                    new Field(
                        FirstID + window.Begin.Hour,
                        window,
                        Rivals,
                        RateOf(window.Begin.Hour) * RivalShots,
                        Hall.Get<Contests>().Crowd
                    ).At(Now)
                )
                .OrderByDescending(static standing => standing.Sum),
        ];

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
            var pool = (uint)
                Math.Min(
                    uint.MaxValue,
                    RateOf(record.Begin.Hour) * FirstShots
                        + record.Shot / (ulong)Math.Max(1, Hall.Config.tagPriceGameConfig.FishGoleRate)
                );
            Hall.Get<MailBox>()
                .Send(
                    player,
                    "Nobody caught more in the last challenge: its whole pool is yours!",
                    "上一场奖池挑战你打得最多，奖池归你了！",
                    Goods.Gold,
                    pool
                );
        }
        record.Scores = [];
        record.Paid = [.. record.Paid.TakeLast(Remembered - 1), record.Begin];
    }

    private string WriteRanks(Question call)
    {
        var hour = Find(call["ChallengeID"]) ?? Now.Hour;
        var rows = string.Concat(
            StandingsOf(WindowOf(hour), Current)
                .Take(Listed)
                .Select(
                    static (one, place) =>
                        $"<tr><td>{place + 1}</td><td>{WebUtility.HtmlEncode(one.Role.NickName)}</td><td>{one.Score:N0}</td></tr>"
                )
        );
        var (title, heads, nobody) = Hall.SpeaksEnglish
            ? (
                "Challenge: the best of the hour",
                "<tr><th>Place</th><th>Player</th><th>Points</th></tr>",
                "Nobody yet. The first place is free!"
            )
            : ("奖池挑战排行", "<tr><th>名次</th><th>玩家</th><th>积分</th></tr>", "还没有人上榜，第一名等着你！");
        return SitePage.Write(title, rows.Length > 0 ? $"<table>{heads}{rows}</table>" : nobody);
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
