namespace Dorvane.LocalHall;

/// <summary>
/// A record for each day. The machine's clock may be turned: who comes back to a day finds what he has used up of it, and who was a year ahead has a new one
/// tomorrow.
/// </summary>
internal sealed class Daily<T> where T : class, new()
{
    private const int MostOthers = 10;

    /// <summary>The day that was asked for last.</summary>
    public int Day { get; set; }

    public T Value { get; set; } = new();

    public Dictionary<int, T> Others { get; set; } = [];

    /// <param name="day">Any number that grows with the time.</param>
    public T On(int day)
    {
        // Days before the oldest may be forgotten: whoever goes back so far finds the oldest, and nothing new.
        if (Others.Count == MostOthers)
            day = Math.Max(day, Math.Min(Day, Others.Keys.Min()));
        if (day == Day)
            return Value;
        if (Day != 0)
            Others[Day] = Value;
        (Day, Value) = (day, Others.Remove(day, out var known) ? known : new());
        if (Others.Count > MostOthers)
            Others.Remove(Others.Keys.Min());
        return Value;
    }
}
