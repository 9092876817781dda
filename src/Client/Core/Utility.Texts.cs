namespace Dorvane.Client.Core;

/// <summary>Names as the windows show them.</summary>
public static partial class Utility
{
    /// <summary>A long name is cut and gets three dots. Rare characters take two places and are never cut in half.</summary>
    public static string GetNameStr(string nick, int n)
    {
        if (n >= nick.Length)
            return nick;
        return nick[..(char.IsLowSurrogate(nick[n]) ? n - 1 : n)] + "...";
    }

    /// <summary>Whole days, negative when the end comes first.</summary>
    public static int GetNumberDays(DateTime start, DateTime end) => (int)(end - start).TotalDays;
}
