/*
 * Holds month cards under byte keys and keeps their insertion order.
 */
namespace Dorvane.Client.Config;

public sealed class tagMonthCardConfig
{
    public OrderedDictionary<byte, tagMonthCard> MonthCardMap = [];
}
