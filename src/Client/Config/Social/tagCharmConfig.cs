namespace Dorvane.Client.Config;

/// <summary>The gifts that players throw at each other.</summary>
public sealed class tagCharmConfig
{
    public byte CharmMaxItem;

    /// <summary>The VIP level that a player needs to throw any gift, not only gold beans.</summary>
    public byte UnLockGoldBeanVip;

    public OrderedDictionary<byte, tagCharmOnce> CharmIndexMap = [];
}
