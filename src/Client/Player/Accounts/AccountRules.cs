/*
 * Passes each text with its length limits to the shared ErrorString, so the checks differ only in
 * limits and StringCheckType.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>The rules for names, passwords and texts that players enter. The servers apply the same ones.</summary>
public static class AccountRules
{
    /// <summary>
    /// Looked up on each check, so a replaced m_ErrorString takes effect at once.
    /// </summary>
    private static ErrorString Words => FishConfig.Instance.m_ErrorString;

    public static bool IsName(string text) =>
        Words.CheckStringIsError(
            FishDataInfo.AccountNameMinLength,
            FishDataInfo.AccountNameLength,
            text,
            StringCheckType.SCT_AccountName
        );

    public static bool IsPassword(string text) =>
        Words.CheckStringIsError(
            FishDataInfo.PasswordMinLength,
            FishDataInfo.PasswordLength,
            text,
            StringCheckType.SCT_Password
        );

    /// <summary>
    /// The caller gives the limits, whereas those for names and passwords come from FishDataInfo.
    /// </summary>
    public static bool IsText(int minLength, int maxLength, string text) =>
        Words.CheckStringIsError(minLength, maxLength, text, StringCheckType.SCT_Normal);
}
