namespace Dorvane.Client.Config;

/// <summary>Configuration of the fish pool. Amounts are in gold, times in seconds.</summary>
public sealed class tagTamselConfig
{
    /// <summary>
    /// The VIP level needed for feeding a fish. Players of this level or higher may also have to bind a phone before
    /// they can enter.
    /// </summary>
    public byte JoinVip;

    public uint RankUpdate;

    /// <summary>
    /// How many times a day a player may steal from pools and clean them, counted together. ActionTime is how long he
    /// must wait in between.
    /// </summary>
    public byte ActionCount;
    public uint ActionTime;

    /// <summary>A pool can only be stolen from while it holds more than this.</summary>
    public uint CanStealingNum;

    /// <summary>The gold that a player's pool holds at first. He can never sell it.</summary>
    public uint FirstGold;

    public uint SellMiniNum;
    public uint SellMaxNum;

    /// <summary>The gold that corresponds to a gram of fish. FeedRate is the price of a unit of feed.</summary>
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
