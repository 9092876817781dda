namespace Dorvane.Client.Config;

/// <summary>The fish pool. Sums are gold, times seconds.</summary>
public sealed class tagTamselConfig
{
    /// <summary>VIP level for feeding.</summary>
    public byte JoinVip;

    public uint RankUpdate;

    /// <summary>Thefts and cleanings in each ActionTime.</summary>
    public byte ActionCount;
    public uint ActionTime;

    /// <summary>A box must hold more than this to be stolen from.</summary>
    public uint CanStealingNum;

    /// <summary>What each pool begins with. It is never sold.</summary>
    public uint FirstGold;

    public uint SellMiniNum;
    public uint SellMaxNum;

    /// <summary>What a gram of fish weighs in gold, and what a unit of feed costs.</summary>
    public uint FishRate;
    public uint FeedRate;

    public uint FeedMinNum;
    public uint FeedMaxNum;
    public ulong FishMaxWeight;
    public uint RefreshPoolInfoTime;
    public OrderedDictionary<byte, tagTamsel_Weight> Tamsel_WeightDict = [];
    public Dictionary<byte, tagTamsel_FeedShop> Tamsel_FeedShopDict = [];
    public Dictionary<byte, tagTamsel_SellFish> Tamsel_SellFishDict = [];
}
