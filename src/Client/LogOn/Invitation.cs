using System.Globalization;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Finds out who invited a new player. New players often come through a friend's link, which is still on the clipboard.
/// </summary>
public static class Invitation
{
    private const string Mark = "inviter_gameid=";

    /// <summary>Returns the friend's game ID; 0 if it is unreadable, null if the text is no invitation.</summary>
    public static uint? Read(string text)
    {
        var start = text.IndexOf(Mark, StringComparison.Ordinal);
        if (start < 0)
            return null;
        var digits = text.AsSpan(start + Mark.Length);
        var end = digits.IndexOfAnyExceptInRange('0', '9');
        if (end >= 0)
            digits = digits[..end];
        var isNumber = uint.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out var gameID);
        return isNumber ? gameID : 0;
    }
}
