using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Contests;

/// <summary>
/// The hall's record of the contests: who has signed up, results that players may not have received yet, and the secret
/// behind the bots' scores.
/// </summary>
internal sealed class ContestBook
{
    public List<Entry> Entries { get; set; } = [];

    /// <summary>Results that players may not have received yet.</summary>
    public List<Ending> Endings { get; set; } = [];

    /// <summary>Seed for what the bots do in each game.</summary>
    public byte[] Secret { get; set; } = [];
}

internal sealed class Entry
{
    public uint UserID { get; set; }

    public byte MonthID { get; set; }

    public DateTime End { get; set; }

    /// <summary>The player's contest gold and score; null until he enters.</summary>
    public tagRoleMonthInfo? Purse { get; set; }
}

/// <summary>A player's result in a contest that is over.</summary>
internal sealed class Ending
{
    public uint UserID { get; set; }

    public byte MonthID { get; set; }

    /// <summary>The player's rank, from 1.</summary>
    public uint Place { get; set; }

    public uint Score { get; set; }

    public uint VipScore { get; set; }

    /// <summary>
    /// The connection on which the result was sent last; null if it wasn't sent yet. Internal, so it isn't stored.
    /// </summary>
    internal Session? SentOn { get; set; }

    /// <summary>When the result was sent last, in seconds since 1970. Internal, so it isn't stored.</summary>
    internal long SentAt { get; set; }
}
