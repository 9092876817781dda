/*
 * Judges an identity number by its length, digits, region code and date and, with 18 characters,
 * by its last one too.
 */
using System.Globalization;

namespace Dorvane.Client.Core;

/// <summary>Checks residents' identity numbers: the older ones with 15 digits, and those with 18 characters.</summary>
public static class IdentityNumber
{
    private const string CheckCharacters = "10x98765432";

    private static readonly int[] m_Regions =
    [
        11, 12, 13, 14, 15, 21, 22, 23, 31, 32, 33, 34, 35, 36, 37, 41, 42, 43, 44, 45, 46, 50, 51, 52, 53, 54, 61, 62,
        63, 64, 65, 71, 81, 82, 91,
    ];

    private static readonly int[] m_Weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2];

    /// <summary>
    /// IsNumber has to come first: the later checks parse and subtract digits, and int.Parse would
    /// throw on letters.
    /// </summary>
    public static bool CheckIDCard(string id) =>
        id.Length switch
        {
            18 => IsNumber(id[..17])
                && IsPlaceAndDay(id, id.Substring(6, 8), "yyyyMMdd")
                && CheckCharacter(id) == char.ToLowerInvariant(id[17]),
            15 => IsNumber(id) && IsPlaceAndDay(id, id.Substring(6, 6), "yyMMdd"),
            _ => false,
        };

    private static bool IsNumber(string text) => text[0] != '0' && text.All(char.IsAsciiDigit);

    private static bool IsPlaceAndDay(string id, string day, string form) =>
        m_Regions.Contains(int.Parse(id[..2], CultureInfo.InvariantCulture))
        && DateTime.TryParseExact(day, form, CultureInfo.InvariantCulture, DateTimeStyles.None, out _);

    private static char CheckCharacter(string id)
    {
        // There are 17 weights, so the check character itself, id[17], isn't summed.
        var sum = m_Weights.Select((weight, i) => weight * (id[i] - '0')).Sum();
        // The remainder, 0 to 10, is the index: a sum of 200 leaves 2 and gives 'x', hence the
        // lower-casing in CheckIDCard.
        return CheckCharacters[sum % CheckCharacters.Length];
    }
}
