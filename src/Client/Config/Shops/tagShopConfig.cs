namespace Dorvane.Client.Config;

/// <summary>A shop: the items that it sells, and their texts under the same numbers.</summary>
public sealed record tagShopConfig(byte ShopID)
{
    public OrderedDictionary<byte, tagShopItemConfig> ShopItemMap { get; } = [];

    public Dictionary<byte, tagShopItemStr> ShopItemStrMap { get; } = [];
}
