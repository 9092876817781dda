namespace Dorvane.Client.Config;

/// <summary>When the game's day changes, and how often lists are fetched again.</summary>
public sealed class FishUpdateInfo
{
    public byte UpdateHour;
    public byte UpdateMin;
    public uint ClientRankUpdateIntervalMin;

    /// <summary>Seconds in the background after which the game starts over with the version check.</summary>
    public uint ReUpdateTime = 800;
}
