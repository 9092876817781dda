using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Contests;

/// <summary>Who has signed up for a game that is not over yet.</summary>
internal sealed class ContestBook
{
    public List<Entry> Entries { get; set; } = [];
}

internal sealed class Entry
{
    public uint UserID { get; set; }

    public byte MonthID { get; set; }

    public DateTime End { get; set; }

    /// <summary>His gold and score; null until he enters.</summary>
    public tagRoleMonthInfo? Purse { get; set; }
}
