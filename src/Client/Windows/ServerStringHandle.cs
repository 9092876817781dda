/*
 * Fills in a text in two regex passes, months before items. Each match goes to a method that
 * parses the captured ID and looks it up in the tables of FishConfig.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>
/// Replaces placeholders in the server's texts, such as "{ItemName:ItemID=5}", by the names of contests and items, or
/// by a space if the ID is unknown.
/// </summary>
public static partial class ServerStringHandle
{
    private const string Unknown = " ";

    /// <summary>
    /// The item pass reads the month pass's output, so an item placeholder within a month's name is
    /// replaced too.
    /// </summary>
    public static string HandleServerString(string str) => HandleItemName(HandleMonthName(str));

    public static string HandleMonthName(string str) => Month().Replace(str, MonthName);

    public static string HandleItemName(string str) => Item().Replace(str, ItemName);

    private static string MonthName(Match match)
    {
        // Only plain digits up to 255 parse: "12" gives 12, but "", "+5" and "256" give the space.
        var number = match.Groups[1].ValueSpan;
        if (!byte.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var id))
            return Unknown;
        return FishConfig.Instance.m_MatchInfo.m_MonthStr.TryGetValue(id, out var month) ? month.MonthName : Unknown;
    }

    private static string ItemName(Match match)
    {
        var number = match.Groups[1].ValueSpan;
        if (!uint.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var id))
            return Unknown;
        return FishConfig.Instance.m_ItemInfo.m_ItemMap.TryGetValue(id, out var item) ? item.ItemName : Unknown;
    }

    [GeneratedRegex(@"\{MonthName:MonthID=([^}]*)\}")]
    private static partial Regex Month();

    /// <summary>
    /// Accepts an empty or non-numeric ID as well, so that ItemName replaces it by the space.
    /// </summary>
    [GeneratedRegex(@"\{ItemName:ItemID=([^}]*)\}")]
    private static partial Regex Item();
}
