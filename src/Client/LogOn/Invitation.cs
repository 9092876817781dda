using System.Globalization;

namespace Dorvane.Client.LogOn;

/// <summary>New players often come by a link that a friend sent: it is still on the clipboard.</summary>
public static class Invitation
{
    private const string Mark = "inviter_gameid=";

    /// <summary>The friend's number, 0 for an unreadable one; null where nobody invited.</summary>
    public static uint? Read(string text)
    {
        if (text.IndexOf(Mark, StringComparison.Ordinal) is not (>= 0 and var at))
            return null;
        var digits = text.AsSpan(at + Mark.Length);
        var end = digits.IndexOfAnyExceptInRange('0', '9');
        return uint.TryParse(end < 0 ? digits : digits[..end], NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }
}
