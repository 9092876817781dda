namespace Dorvane.Client.Config;

/// <summary>What can be bought for money, and the limits of gold-bean gifts.</summary>
public sealed class tagFishRechargesMap
{
    public uint VerticalGiftBag;
    public uint SendGoldBeanMinNum;
    public uint SendGoldBeanMaxNum;
    public Dictionary<uint, tagFishRechargeInfo> m_FishRechargeMap = [];
}
