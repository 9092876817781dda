namespace Dorvane.LocalHall;

/// <summary>
/// A record for each day. The machine's clock may be turned: who comes back to a day finds what he has used up of it, and who was a year ahead has a new one
/// tomorrow.
/// </summary>
internal sealed class Daily<T> where T : class, new()
{
    private const int MostOthers = 10, MostDropped = 100;

    /// <summary>The day that was asked for last.</summary>
    public int Day { get; set; }

    public T Value { get; set; } = new();

    public Dictionary<int, T> Others { get; set; } = [];

    /// <summary>The numbers of days whose records are dropped: a bit for each, by 64 of them. Dozens of years, or of half hours a good season.</summary>
    public Dictionary<int, ulong> Dropped { get; set; } = [];

    /// <param name="day">Any number that grows with the time.</param>
    public T On(int day)
    {
        // Whoever goes back to a dropped one finds the oldest that is left, and nothing new.
        if ((Dropped.GetValueOrDefault(day / 64) >> day & 1) != 0)
            day = Math.Min(Day, Others.Keys.Min());
        if (day == Day)
            return Value;
        if (Day != 0)
            Others[Day] = Value;
        (Day, Value) = (day, Others.Remove(day, out var known) ? known : new());
        if (Others.Count > MostOthers)
            Drop(Others.Keys.Min());
        return Value;
    }

    private void Drop(int day)
    {
        Others.Remove(day);
        Dropped[day / 64] = Dropped.GetValueOrDefault(day / 64) | 1UL << day;
        if (Dropped.Count > MostDropped)
            Dropped.Remove(Dropped.Keys.Min());
    }
}
