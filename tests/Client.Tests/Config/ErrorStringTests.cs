/*
 * Checks the rules for texts that a player types, which differ for chat or names, passwords,
 * account names and gift keys. Each case loads its own short list of forbidden words and asks for
 * a verdict within a least and a greatest length.
 */
using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.Config;

public class ErrorStringTests
{
    /// <summary>
    /// Forbidden words match by case and apply to normal texts and account names, but not to
    /// passwords or keys. Null is refused even where an empty text is fine.
    /// </summary>
    [Theory]
    [InlineData("海风", 2, 16, StringCheckType.SCT_Normal, true)]
    [InlineData("  ab  ", 1, 5, StringCheckType.SCT_Normal, false)] // spaces count
    [InlineData("　", 1, 128, StringCheckType.SCT_Normal, false)]
    [InlineData("", 0, 16, StringCheckType.SCT_Normal, true)]
    [InlineData(null, 0, 16, StringCheckType.SCT_Normal, false)]
    [InlineData("a bad word", 1, 128, StringCheckType.SCT_Normal, false)]
    [InlineData("a BAD word", 1, 128, StringCheckType.SCT_Normal, true)]
    [InlineData("bad_cd7", 6, 32, StringCheckType.SCT_Password, true)]
    [InlineData("ab-cd7", 6, 32, StringCheckType.SCT_Password, false)]
    [InlineData("密码密码密码", 6, 32, StringCheckType.SCT_Password, false)]
    [InlineData("sailor_7", 4, 32, StringCheckType.SCT_AccountName, true)]
    [InlineData("sailor.7", 4, 32, StringCheckType.SCT_AccountName, false)]
    [InlineData("mybad7", 4, 32, StringCheckType.SCT_AccountName, false)]
    [InlineData("bad-bad-bad-bad-", 16, 16, StringCheckType.SCT_CDKey, true)]
    public void A_typed_text_is_vetted_by_what_it_is_for(
        string? text,
        int least,
        int most,
        StringCheckType type,
        bool fine
    )
    {
        var config = new FishConfig();

        // The list of forbidden words has an empty line, which every text contains. It must not make them all invalid.
        config.LoadFishErrorStringFile("bad\r\n\r\nworse\n");

        // Despite its name, the method returns true for a text that is accepted.
        Assert.Equal(fine, config.m_ErrorString.CheckStringIsError(least, most, text, type));
    }
}
