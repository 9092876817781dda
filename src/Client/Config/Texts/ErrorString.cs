namespace Dorvane.Client.Config;

/// <summary>Vets what players type before it is sent.</summary>
public sealed class ErrorString
{
    /// <summary>Words that no name and no message may hold.</summary>
    public List<string> StrList = [];

    /// <summary>True when the text is fine. Lengths count UTF-16 units, blanks included.</summary>
    public bool CheckStringIsError(int minLength, int maxLength, string? text, StringCheckType type)
    {
        if (text is null || (minLength != 0 && string.IsNullOrWhiteSpace(text)) || text.Length < minLength || text.Length > maxLength)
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

    private static bool IsPlain(string text) => text.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter == '_');

    private bool IsClean(string text) => !StrList.Exists(word => text.Contains(word, StringComparison.Ordinal));
}
