namespace Dorvane.Client.Shop;

/// <summary>Month cards: not built yet.</summary>
public static class MonthCardLogicUI
{
    public static void BuyMonthCard(uint monthCard_RechargeType)
    {
    }
}
