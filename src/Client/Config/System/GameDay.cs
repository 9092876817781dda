namespace Dorvane.Client.Config;

/// <summary>The day of the game at a moment of its clock. It begins with the daily update, whose first second is the new day's already.</summary>
public readonly record struct GameDay(DateTime Moment, TimeSpan Update)
{
    /// <summary>By the servers' clock and the hour in the tables. It goes in whole seconds, as all moments do that servers tell.</summary>
    public static GameDay Now
    {
        get
        {
            var now = SystemTime.Instance.GetSystemDateTime;
            return At(now.AddTicks(-(now.Ticks % TimeSpan.TicksPerSecond)));
        }
    }

    /// <summary>Its date on the calendar.</summary>
    public DateTime Date => (Moment - Update).Date;

    public DateTime NextRefresh => Date.AddDays(1) + Update;

    public static GameDay At(DateTime moment) => new(moment, TimeSpan.FromSeconds(FishConfig.Instance.GetWriteSec()));

    /// <summary>Whether what happened then, a gift taken say, was today.</summary>
    public bool HasSeen(DateTime moment) => moment >= Date + Update;
}
