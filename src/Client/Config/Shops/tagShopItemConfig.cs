namespace Dorvane.Client.Config;

/// <summary>An item that a shop sells.</summary>
public sealed class tagShopItemConfig
{
    public byte ItemInde;
    public tagItemOnce ItemInfo;
    public uint PriceGlobel;
    public uint PriceMabel;
    public uint PriceCurrey;
    public ShopItemType ShopType;

    /// <summary>True for a limited offer. Not used: no window marks such items.</summary>
    public bool IsLimit;

    /// <summary>True if a player can buy more than one at once.</summary>
    public bool IsCanPile;

    public string? Background;
    public bool IsBagShow;

    /// <summary>The most that a player can buy at once.</summary>
    public uint MaxShopNum;

    public uint VipLevel;

    /// <summary>True if the shop's news highlight purchases of this item.</summary>
    public bool IsShowLogLight;

    /// <summary>The periods in which the item is on sale; empty if it always is.</summary>
    public IReadOnlyList<tagShopItemTimeConfig> TimeVec = [];

    /// <summary>
    /// True if the player can pay the item's price in all three currencies, <paramref name="sum"/> times. Calculated in
    /// 64 bits, so that a large total can't overflow and seem small.
    /// </summary>
    public bool IsAffordable(uint sum, uint gold, uint medals, uint diamonds) =>
        (ulong)sum * PriceGlobel <= gold && (ulong)sum * PriceMabel <= medals && (ulong)sum * PriceCurrey <= diamonds;

    public bool IsInTime() =>
        TimeVec.Count == 0 || TimeVec.Any(static time => time.Holds(SystemTime.Instance.GetSystemDateTime));
}
