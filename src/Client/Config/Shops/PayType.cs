namespace Dorvane.Client.Config;

/// <summary>The pages of the pay window.</summary>
public enum PayType
{
    Diamond,
    Gold,
    MonthCard,
}
