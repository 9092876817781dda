using System.Globalization;
using System.Text.RegularExpressions;
using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>Replaces the IDs of contests and items in the server's texts by their names, and unknown IDs by a space.</summary>
public static partial class ServerStringHandle
{
    public static string HandleServerString(string str) => HandleItemName(HandleMonthName(str));

    public static string HandleMonthName(string str) => Month().Replace(str, match =>
        byte.TryParse(match.Groups[1].ValueSpan, NumberStyles.None, CultureInfo.InvariantCulture, out var id) &&
        FishConfig.Instance.m_MatchInfo.m_MonthStr.TryGetValue(id, out var month) ? month.MonthName : " ");

    public static string HandleItemName(string str) => Item().Replace(str, match =>
        uint.TryParse(match.Groups[1].ValueSpan, NumberStyles.None, CultureInfo.InvariantCulture, out var id) &&
        FishConfig.Instance.m_ItemInfo.m_ItemMap.TryGetValue(id, out var item) ? item.ItemName : " ");

    [GeneratedRegex(@"\{MonthName:MonthID=([^}]*)\}")]
    private static partial Regex Month();

    [GeneratedRegex(@"\{ItemName:ItemID=([^}]*)\}")]
    private static partial Regex Item();
}
