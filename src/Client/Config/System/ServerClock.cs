namespace Dorvane.Client.Config;

/// <summary>Extends the server's clock with what depends on the game's configuration.</summary>
public static class ServerClock
{
    extension(SystemTime clock)
    {
        /// <summary>
        /// The next daily update after <paramref name="curtime"/>. At the very moment of an update, that is the one of
        /// the next day.
        /// </summary>
        public DateTime GetRefreshEndTime(DateTime curtime) => GameDay.At(curtime).NextRefresh;
    }
}
