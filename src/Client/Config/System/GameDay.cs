namespace Dorvane.Client.Config;

/// <summary>
/// The day of the game to which a moment belongs. A day begins with the daily update, not at midnight; Update is the
/// time from midnight until then. The second of the update itself already belongs to the new day.
/// </summary>
public readonly record struct GameDay(DateTime Moment, TimeSpan Update)
{
    /// <summary>
    /// The current day by the server's clock. The moment is cut to whole seconds, like all times that servers send.
    /// </summary>
    public static GameDay Now
    {
        get
        {
            var now = SystemTime.Instance.GetSystemDateTime;
            var ticksOfSecond = now.Ticks % TimeSpan.TicksPerSecond;
            return At(now.AddTicks(-ticksOfSecond));
        }
    }

    /// <summary>The calendar date on which this day began.</summary>
    public DateTime Date => (Moment - Update).Date;

    public DateTime NextRefresh => Date.AddDays(1) + Update;

    public static GameDay At(DateTime moment) => new(moment, TimeSpan.FromSeconds(FishConfig.Instance.GetWriteSec()));

    /// <summary>
    /// True if <paramref name="moment"/> isn't before this day: a gift taken at that moment, for example, was taken
    /// today.
    /// </summary>
    public bool HasSeen(DateTime moment) => moment >= Date + Update;
}
