namespace Dorvane.Client.Config;

/// <summary>When the game's day changes, and how often lists are fetched again.</summary>
public sealed class FishUpdateInfo
{
    public byte UpdateHour;
    public byte UpdateMin;

    /// <summary>In seconds, whatever it is called.</summary>
    public uint ClientRankUpdateIntervalMin;

    /// <summary>Seconds in the background after which the game starts over with the version check.</summary>
    public uint ReUpdateTime = 800;

    /// <summary>How players read it.</summary>
    public uint RankMinutes => Math.Max(1, ClientRankUpdateIntervalMin / 60);
}
