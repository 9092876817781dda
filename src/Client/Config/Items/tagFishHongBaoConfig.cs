namespace Dorvane.Client.Config;

public sealed class tagFishHongBaoConfig
{
    public uint GlobelEachMedal;

    /// <summary>Medals are shown divided by this.</summary>
    public float ShowMedalRate = 100;

    public Dictionary<uint, tagFishHongBaoInfo> HongBaoInfoMap = [];
}
