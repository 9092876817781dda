namespace Dorvane.Client.Player;

/// <summary>Which window sells an offer.</summary>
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
