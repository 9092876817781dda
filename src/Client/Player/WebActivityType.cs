namespace Dorvane.Client.Player;

/// <summary>What an activity of the web site offers. There may be more kinds than these.</summary>
public enum WebActivityType
{
    MonthCard = 1,
    FirstRecharge,
    Funds,
    Promotion,
    Gift = 6,
}
