namespace Dorvane.Client.Config;

public sealed class tagFishHongBaoConfig
{
    public uint GlobelEachMedal;

    /// <summary>Medal amounts are divided by this before players see them.</summary>
    public float ShowMedalRate = 100;

    public Dictionary<uint, tagFishHongBaoInfo> HongBaoInfoMap = [];
}
