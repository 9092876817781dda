using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>
/// A prize game at the tables of one room, at the same time each day. Every shot fired there adds to its prize pool.
/// </summary>
public sealed class OneChallenge
{
    public int TableID { get; init; }

    public int ChallengeID { get; init; }

    public ulong ChallengeRewardGlobel { get; set; }

    public DateTime BeginTime { get; init; }

    public DateTime EndTime { get; init; }

    /// <summary>
    /// Reads a challenge from the web site's reply. Only the time of day of its begin and end counts; the date is
    /// <paramref name="today"/>.
    /// </summary>
    public static OneChallenge Read(WebData entry, DateTime today) =>
        new()
        {
            TableID = entry["TableID"].To<int>(),
            ChallengeID = entry["ChallengeID"].To<int>(),
            ChallengeRewardGlobel = entry["ChallengeRewardGlobel"].To<ulong>(),
            BeginTime = today + entry["BeginTime"].To<DateTime>().TimeOfDay,
            EndTime = today + entry["EndTime"].To<DateTime>().TimeOfDay,
        };

    public bool IsInTime(DateTime now) => BeginTime < now && now < EndTime;

    public bool IsSame(OneChallenge other) => TableID == other.TableID && ChallengeID == other.ChallengeID;
}
