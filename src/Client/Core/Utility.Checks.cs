using System.Text.RegularExpressions;

namespace Dorvane.Client.Core;

/// <summary>
/// Checks phone numbers and e-mail addresses that the player typed. The patterns end with \z, not $, which would allow
/// a line break at the end.
/// </summary>
public static partial class Utility
{
    public static bool IsWorldMobilePhone(string text) => WorldPhone().IsMatch(text);

    public static bool IsMobilePhone(string text) => IsWorldMobilePhone(text) || Phone().IsMatch(text);

    public static bool IsEmail(string text) => Email().IsMatch(text);

    [GeneratedRegex(@"^\+\d{1,5}\s\d{1,14}\z")]
    private static partial Regex WorldPhone();

    [GeneratedRegex(@"^0?1[3-9][0-9]{9}\z")]
    private static partial Regex Phone();

    [GeneratedRegex(
        @"^([\w\-.]+)@((\[[0-9]{1,3}\.[0-9]{1,3}\.[0-9]{1,3}\.)|(([\w-]+\.)+))([a-zA-Z]{2,4}|[0-9]{1,3})(\]?)\z"
    )]
    private static partial Regex Email();
}
