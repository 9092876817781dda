namespace Dorvane.Client.Config;

/// <summary>The growth fund.</summary>
public sealed class FishFundsConfig
{
    /// <summary>Hours after registration in which it can be bought.</summary>
    public uint TimeOfValidity;

    public uint ShopBuyID;

    /// <summary>One reward a day, that of the purchase first.</summary>
    public List<uint> FundsRewardInfo = [];
}
