namespace Dorvane.LocalHall;

/// <summary>
/// A separate record for each day, or for each week or other period. The latest ones are kept, since the machine's
/// clock may be changed: a player who sets it back to an earlier day finds what he has used up on that day, and one
/// whose clock was a year ahead still gets a new record tomorrow.
/// </summary>
internal sealed class Daily<T>
    where T : class, new()
{
    private const int MostOthers = 10;
    private const int MostDropped = 100;

    /// <summary>The day of <see cref="Value"/>, which is the one last asked for.</summary>
    public int Day { get; set; }

    public T Value { get; set; } = new();

    /// <summary>The records of all other days that are kept, by day.</summary>
    public Dictionary<int, T> Others { get; set; } = [];

    /// <summary>
    /// Days whose records were deleted, as bits: the key is the day / 64, the bit the remainder. Large enough for 17
    /// years of days, or four months of half hours.
    /// </summary>
    public Dictionary<int, ulong> Dropped { get; set; } = [];

    /// <summary>Returns the record of a day, and creates it if there is none.</summary>
    /// <param name="day">The number of the day, or of any other period that is counted upwards.</param>
    public T On(int day)
    {
        // A deleted record is replaced by the oldest one that is left: with a new one the player could use up the day
        // again.
        var usedDay = IsDropped(day) ? OldestDay() : day;
        if (usedDay != Day)
            MakeCurrent(usedDay);
        return Value;
    }

    /// <summary>
    /// Puts the record of this day, or a new one, into <see cref="Value"/>, and the one that was there into
    /// <see cref="Others"/>.
    /// </summary>
    private void MakeCurrent(int day)
    {
        var isFirstCall = Day == 0;
        if (!isFirstCall)
            Others[Day] = Value;

        Day = day;
        Others.Remove(day, out var known);
        Value = known ?? new();
        if (Others.Count > MostOthers)
            DeleteRecord(Others.Keys.Min());
    }

    private int OldestDay() => Math.Min(Day, Others.Keys.Min());

    private void DeleteRecord(int day)
    {
        Others.Remove(day);

        var key = day / 64;
        var bits = Dropped.GetValueOrDefault(key);
        Dropped[key] = bits | BitOf(day);
        if (Dropped.Count > MostDropped)
            Dropped.Remove(Dropped.Keys.Min());
    }

    /// <summary>Whether the record of this day was deleted.</summary>
    private bool IsDropped(int day) => (Dropped.GetValueOrDefault(day / 64) & BitOf(day)) != 0;

    /// <summary>The bit that stands for a day in its value of <see cref="Dropped"/>.</summary>
    private static ulong BitOf(int day) => 1UL << (day % 64);
}
