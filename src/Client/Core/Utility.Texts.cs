namespace Dorvane.Client.Core;

/// <summary>Shortens names and counts days.</summary>
public static partial class Utility
{
    /// <summary>
    /// Cuts a name that is longer than <paramref name="n"/> UTF-16 units to that length and adds three dots. A rare
    /// character takes two units and is never cut in half.
    /// </summary>
    public static string GetNameStr(string nick, int n)
    {
        if (n >= nick.Length)
            return nick;

        var length = char.IsLowSurrogate(nick[n]) ? n - 1 : n;
        return nick[..length] + "...";
    }

    /// <summary>
    /// Whole days (24 hours) between two times; negative if <paramref name="end"/> is the earlier one.
    /// </summary>
    public static int GetNumberDays(DateTime start, DateTime end) => (int)(end - start).TotalDays;
}
