namespace Dorvane.Client.Config;

/// <summary>What the servers' clock can tell with the tables' help.</summary>
public static class ServerClock
{
    extension(SystemTime clock)
    {
        /// <summary>The next daily reset. Right at a reset, that is the next day's.</summary>
        public DateTime GetRefreshEndTime(DateTime curtime) => GameDay.At(curtime).NextRefresh;
    }
}
