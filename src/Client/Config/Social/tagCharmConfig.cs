namespace Dorvane.Client.Config;

/// <summary>The gifts that players throw at each other.</summary>
public sealed class tagCharmConfig
{
    public byte CharmMaxItem;

    /// <summary>Below this VIP level gold-bean gifts are locked.</summary>
    public byte UnLockGoldBeanVip;

    public OrderedDictionary<byte, tagCharmOnce> CharmIndexMap = [];
}
