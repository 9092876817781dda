namespace Dorvane.Client.Config;

/// <summary>Rewards for sharing.</summary>
public sealed class tagShareConfig
{
    public uint ShareReward;
    public uint GameShareSumEachDay;
    public List<tagShareGold> shareRewardList = [];

    /// <summary>Packages whose players share once before they trade for things.</summary>
    public Dictionary<string, bool> PackageMap = [];
}
