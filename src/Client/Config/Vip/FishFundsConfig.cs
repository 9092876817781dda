namespace Dorvane.Client.Config;

/// <summary>The growth fund, which a player buys once and which then pays a reward each day.</summary>
public sealed class FishFundsConfig
{
    /// <summary>For how many hours after registration a player can buy the fund.</summary>
    public uint TimeOfValidity;

    public uint ShopBuyID;

    /// <summary>Reward IDs, one for each day from the day of purchase on.</summary>
    public List<uint> FundsRewardInfo = [];
}
