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
        if (text.IndexOf(Mark, StringComparison.Ordinal) is not (>= 0 and var at))
            return null;
        var digits = text.AsSpan(at + Mark.Length);
        var end = digits.IndexOfAnyExceptInRange('0', '9');
        return uint.TryParse(
            end < 0 ? digits : digits[..end],
            NumberStyles.None,
            CultureInfo.InvariantCulture,
            out var number
        )
            ? number
            : 0;
    }
}
