namespace Dorvane.Client.Config;

/// <summary>
/// The time of the daily update, at which a new day of the game begins, and how often the client refreshes what it has
/// loaded.
/// </summary>
public sealed class FishUpdateInfo
{
    public byte UpdateHour;
    public byte UpdateMin;

    /// <summary>Seconds (despite the name) after which the client loads a ranking again.</summary>
    public uint ClientRankUpdateIntervalMin;

    /// <summary>
    /// If the game was in the background for at least this many seconds, it starts again with the version check.
    /// </summary>
    public uint ReUpdateTime = 800;

    /// <summary>
    /// The interval at which rankings are refreshed, in whole minutes (at least 1), for texts that players read.
    /// </summary>
    public uint RankMinutes => Math.Max(1, ClientRankUpdateIntervalMin / 60);
}
