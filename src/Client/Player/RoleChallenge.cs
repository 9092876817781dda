using Dorvane.Client.Config;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Player;

/// <summary>
/// The challenges of the fish tables, read from the web site. They begin and end by the web site's clock.
/// </summary>
public sealed class RoleChallenge : RoleManager
{
    private const int UsualReloadSeconds = 300;
    private const float TipSeconds = 3;

    /// <summary>Seconds from the start or the end of a challenge until it is announced.</summary>
    private const int StartDelay = 4;
    private const int EndDelay = 1;

    private List<OneChallenge> m_Challenges = [];
    private TimeSpan m_ServerDiff;

    // A scheduled action or a request ends with the lifetime that it belongs to.
    private Lifetime m_Session = new();
    private Lifetime m_Reload = new();
    private Lifetime m_Signals = new();

    /// <summary>Raised when any cannon at the table has fired, with the cost of the shot.</summary>
    public event Action<ulong>? Fired;

    /// <summary>Raised when the web site has sent the current prize pool of a challenge.</summary>
    public event Action<OneChallenge>? Refreshed;

    /// <summary>The current time by the web site's clock.</summary>
    public DateTime HtmlServerTimeNow => LocalNow + m_ServerDiff;

    private static DateTime LocalNow => RunningClient.Current.Host.Clock.GetLocalNow().DateTime;

    /// <summary>
    /// Returns the configured seconds between two requests. If they are 0, returns the usual ones, to avoid a request
    /// in each frame.
    /// </summary>
    public static int ReloadSeconds(int asked) => asked > 0 ? asked : UsualReloadSeconds;

    /// <summary>Formats a time as hours, minutes and seconds, after the number of days if there are any.</summary>
    public static string GetTimeStrall(TimeSpan left)
    {
        if (left < TimeSpan.Zero)
            left = TimeSpan.Zero;
        var days = left.Days > 0 ? StringTable.Instance.GetString("PriceGame_Days", left.Days) : "";
        return $"{days}{left.Hours:D2}:{left.Minutes:D2}:{left.Seconds:D2}";
    }

    /// <summary>
    /// Requests all challenges now, and again at regular intervals. The old list stays valid until a new one has
    /// arrived.
    /// </summary>
    public void GetAll()
    {
        EndAndRenew(ref m_Reload);
        ReloadAfter(ReloadSeconds(FishConfig.Instance.tagPriceGameConfig.GetAllServerInfoTime));
        WebCall.Ask(m_Session, $"/api/normal/challengeall?Status={1}", TakeAll);
    }

    /// <summary>Requests the current prize pool of one challenge.</summary>
    public void RefreshRoomActive(OneChallenge challenge) =>
        WebCall.Ask(
            m_Session,
            $"/api/normal/getChallenge?TableID={challenge.TableID}&ChallengeID={challenge.ChallengeID}",
            TakeOne
        );

    public void RoleSendBullet(ulong gold) => Fired?.Invoke(gold);

    /// <summary>The challenge that is running in a room; null if there is none.</summary>
    public OneChallenge? GetRoomActive(int room) =>
        m_Challenges.Find(challenge => challenge.TableID == room && challenge.IsInTime(HtmlServerTimeNow));

    public bool IsActiveOpen() => m_Challenges.Exists(challenge => challenge.IsInTime(HtmlServerTimeNow));

    public string GetRoomActiveEndTime(OneChallenge challenge) => GetTimeStrall(challenge.EndTime - HtmlServerTimeNow);

    public override void OnClear()
    {
        EndAndRenew(ref m_Session);
        EndAndRenew(ref m_Reload);
        EndAndRenew(ref m_Signals);
        m_Challenges = [];
    }

    private static bool IsGood(WebAnswer answer) => answer["status"].To(0) != 0;

    private static void EndAndRenew(ref Lifetime life)
    {
        life.End();
        life = new();
    }

    private static void After(TimeSpan time, IOwner owner, Action act) =>
        RunningClient.Current.Stage.Schedule.After((float)time.TotalSeconds, owner, act);

    /// <summary>Returns null if the challenge can't be read.</summary>
    private static OneChallenge? ReadOne(WebAnswer answer, DateTime today)
    {
        try
        {
            return OneChallenge.Read(answer["data"], today);
        }
        catch (Exception fault) when (fault is FormatException or OverflowException)
        {
            return null;
        }
    }

    /// <summary>
    /// Sets <see cref="HtmlServerTimeNow"/> to the web site's time in a reply. Returns false, without any change, if
    /// the reply contains no time, or one in the year of <see cref="DateTime.MaxValue"/>: adding to it could fail.
    /// </summary>
    /// <param name="today">The date of that time, which all challenges refer to.</param>
    private bool TrySetClock(WebAnswer answer, out DateTime today)
    {
        var time = answer["Time"].To(default(DateTime));
        today = time.Date;
        if (time == default || time.Year == DateTime.MaxValue.Year)
            return false;
        m_ServerDiff = time - LocalNow;
        return true;
    }

    private void ReloadAfter(double seconds) => After(TimeSpan.FromSeconds(seconds), m_Reload, GetAll);

    /// <summary>Stores the current prize pool of one challenge.</summary>
    private void TakeOne(WebAnswer answer)
    {
        if (!IsGood(answer))
            return;
        if (!TrySetClock(answer, out var today))
            return;
        if (ReadOne(answer, today) is not { } fresh)
            return;
        if (m_Challenges.Find(fresh.IsSame) is { } known)
            known.ChallengeRewardGlobel = fresh.ChallengeRewardGlobel;
        else
            m_Challenges.Add(fresh);
        Refreshed?.Invoke(fresh);
    }

    /// <summary>
    /// Reads the challenges that aren't switched off. If the reply contains the same challenge several times, the last
    /// one counts.
    /// </summary>
    private static List<OneChallenge> ReadAll(WebAnswer answer, DateTime today)
    {
        var fresh = new List<OneChallenge>();
        var entries = answer["data"].Each(ReadEntry);
        foreach (var (status, challenge) in entries)
        {
            var isOff = status == "0";
            if (isOff)
                continue;
            var index = fresh.FindIndex(challenge.IsSame);
            if (index >= 0)
                fresh[index] = challenge;
            else
                fresh.Add(challenge);
        }
        return fresh;

        (string Status, OneChallenge Challenge) ReadEntry(WebData entry) =>
            (entry["Status"].Text, OneChallenge.Read(entry, today));
    }

    /// <summary>Replaces the list of challenges, and schedules their announcements.</summary>
    private void TakeAll(WebAnswer answer)
    {
        if (!IsGood(answer))
            return;
        if (!TrySetClock(answer, out var today))
            return;
        var fresh = ReadAll(answer, today);
        EndAndRenew(ref m_Signals);
        foreach (var challenge in fresh)
        {
            var isKnown = m_Challenges.Exists(challenge.IsSame);
            Announce(challenge, isKnown);
        }
        m_Challenges = fresh;

        // The challenges' times are those of today, so the list is requested again when the next day begins.
        var timeToTomorrow = today.AddDays(1) - HtmlServerTimeNow;
        ReloadAfter(timeToTomorrow.TotalSeconds + 1);
        News.Instance.Tell(new ChallengeChange(ChallengeChange.AllRooms));
    }

    /// <summary>
    /// Schedules the announcements of a challenge's start and end. They reach players in the lobby and at fish tables.
    /// </summary>
    /// <param name="isKnown">
    /// True if the challenge was also in the previous list, whose scheduled announcements have been cancelled.
    /// </param>
    private void Announce(OneChallenge challenge, bool isKnown)
    {
        var now = HtmlServerTimeNow;
        // A challenge that doesn't end after its beginning never runs, so its start isn't announced.
        var everRuns = challenge.EndTime > challenge.BeginTime;
        if (everRuns)
            Signal(challenge.BeginTime, StartDelay, isStart: true);
        Signal(challenge.EndTime, EndDelay, isStart: false);

        void Signal(DateTime moment, int delay, bool isStart)
        {
            // A new challenge's past start or end is no news. That of a known one may have passed just now, so that it
            // is still to be announced after the delay.
            if (!isKnown && moment < now)
                return;
            var tellTime = moment.AddSeconds(delay);
            if (tellTime > now)
                After(tellTime - now, m_Signals, () => Tell(challenge, isStart));
        }
    }

    private static void Tell(OneChallenge challenge, bool isStart)
    {
        if (LogicManager.Instance.ActiveLogicType is not (LogicType.LOGIC_HALL or LogicType.LOGIC_SCENE))
            return;
        var room = FishConfig.Instance.m_TableInfo.m_TableConfig.GetValueOrDefault((byte)challenge.TableID);
        if (isStart && room is not null)
        {
            var text = StringTable.Instance.GetString("PriceGameTimeTips3", room.TableName);
            GlobalHallUIMgr.Instance.ShowSystemTipsUIOneByOne(text, TipSeconds, true);
        }
        News.Instance.Tell(new ChallengeChange(challenge.TableID));
    }
}
