namespace Dorvane.Client.Config;

/// <summary>
/// Checks texts that players type: the client before it sends them, and the hall when it receives them.
/// </summary>
public sealed class ErrorString
{
    /// <summary>Words that names and messages must not contain.</summary>
    public List<string> StrList = [];

    /// <summary>
    /// True if the text is allowed (despite the method's name). Lengths are in UTF-16 units and include spaces.
    /// </summary>
    public bool CheckStringIsError(int minLength, int maxLength, string? text, StringCheckType type)
    {
        if (text is null || text.Length < minLength || text.Length > maxLength)
            return false;
        var mayBeBlank = minLength == 0;
        if (!mayBeBlank && string.IsNullOrWhiteSpace(text))
            return false;

        return type switch
        {
            StringCheckType.SCT_Password => IsPlain(text),
            StringCheckType.SCT_CDKey => true,
            StringCheckType.SCT_Normal => IsClean(text),
            StringCheckType.SCT_AccountName => IsClean(text) && IsPlain(text),
            _ => false,
        };
    }

    private static bool IsPlain(string text) =>
        text.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter == '_');

    private bool IsClean(string text) => !StrList.Exists(word => text.Contains(word, StringComparison.Ordinal));
}
