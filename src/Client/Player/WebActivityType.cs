namespace Dorvane.Client.Player;

/// <summary>What an activity of the web site offers. The site may send other values, too.</summary>
public enum WebActivityType
{
    MonthCard = 1,
    FirstRecharge,
    Funds,
    Promotion,
    Gift = 6,
}
