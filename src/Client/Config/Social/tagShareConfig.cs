namespace Dorvane.Client.Config;

/// <summary>Rewards for sharing.</summary>
public sealed class tagShareConfig
{
    public uint ShareReward;
    public uint GameShareSumEachDay;
    public List<tagShareGold> shareRewardList = [];

    /// <summary>
    /// Package names under which the game is published. Players of these must share the game once before they can trade
    /// for real prizes or phone credit.
    /// </summary>
    public Dictionary<string, bool> PackageMap = [];
}
