namespace Dorvane.Client.Player;

/// <summary>The kind of an offer, which decides the window that sells it.</summary>
public enum ERechargeType
{
    Diamond,
    Gold,
    MonthCard,
    FundCard,
    Promotion,
    FirstRecharge,
    MonthCard2,
    ActivityGift,
}
