using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Contests;

/// <summary>Who has signed up for a game that is not over yet, and how the others do in it.</summary>
internal sealed class ContestBook
{
    public List<Entry> Entries { get; set; } = [];

    /// <summary>What players have not surely heard yet.</summary>
    public List<Ending> Endings { get; set; } = [];

    /// <summary>What the crowd does in each game follows from it.</summary>
    public byte[] Secret { get; set; } = [];
}

internal sealed class Entry
{
    public uint UserID { get; set; }

    public byte MonthID { get; set; }

    public DateTime End { get; set; }

    /// <summary>His gold and score; null until he enters.</summary>
    public tagRoleMonthInfo? Purse { get; set; }
}

/// <summary>How somebody's contest ended.</summary>
internal sealed class Ending
{
    public uint UserID { get; set; }

    public byte MonthID { get; set; }

    /// <summary>Counted from 1.</summary>
    public uint Place { get; set; }

    public uint Score { get; set; }

    public uint VipScore { get; set; }

    /// <summary>Over which link he was told, and when. No part of the book.</summary>
    internal (Session Link, long At)? Told { get; set; }
}
