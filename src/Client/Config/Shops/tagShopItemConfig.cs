namespace Dorvane.Client.Config;

/// <summary>One good of a shop.</summary>
public sealed class tagShopItemConfig
{
    public byte ItemInde;
    public tagItemOnce ItemInfo;
    public uint PriceGlobel;
    public uint PriceMabel;
    public uint PriceCurrey;
    public ShopItemType ShopType;

    /// <summary>Carries the mark of a limited offer.</summary>
    public bool IsLimit;

    /// <summary>More than one can be bought at once.</summary>
    public bool IsCanPile;

    public string? Background;
    public bool IsBagShow;

    /// <summary>The most that one purchase buys.</summary>
    public uint MaxShopNum;

    public uint VipLevel;

    /// <summary>Purchases stand out in the shop's news.</summary>
    public bool IsShowLogLight;

    /// <summary>When it is on sale; always where there is none.</summary>
    public IReadOnlyList<tagShopItemTimeConfig> TimeVec = [];

    /// <summary>All three prices count, and none that is too large for its number seems small.</summary>
    public bool IsAffordable(uint sum, uint gold, uint medals, uint diamonds) =>
        (ulong)sum * PriceGlobel <= gold && (ulong)sum * PriceMabel <= medals && (ulong)sum * PriceCurrey <= diamonds;

    public bool IsInTime() => TimeVec.Count == 0 || TimeVec.Any(static time => time.Holds(SystemTime.Instance.GetSystemDateTime));
}
