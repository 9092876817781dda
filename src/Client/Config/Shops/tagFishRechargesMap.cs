namespace Dorvane.Client.Config;

/// <summary>
/// The offers that players pay for with real money, and how many gold beans a player may give away at once.
/// </summary>
public sealed class tagFishRechargesMap
{
    public uint VerticalGiftBag;
    public uint SendGoldBeanMinNum;
    public uint SendGoldBeanMaxNum;
    public Dictionary<uint, tagFishRechargeInfo> m_FishRechargeMap = [];
}
