namespace Dorvane.Client.Shop;

/// <summary>The pages of the pay window.</summary>
public enum PayType
{
    Diamond,
    Gold,
    MonthCard,
}
