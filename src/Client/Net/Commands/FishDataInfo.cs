namespace Dorvane.Client.Net.Commands;

/// <summary>
/// Limits for texts and lists in commands and for what players may type. The field for a text in a command has one
/// UTF-16 unit more than the limit, for the zero at its end; <see cref="Max_AccountName"/> already includes it.
/// </summary>
public static class FishDataInfo
{
    // Accounts and input
    public const int AccountNameLength = 32;
    public const int AccountNameMinLength = 4;
    public const int PasswordLength = 32;
    public const int PasswordMinLength = 6;
    public const int MAX_NICKNAME = 16;
    public const int NickNameMinLength = 2;
    public const int MAX_NAME_LENTH = 10;
    public const int MIN_NAME_LENTH = 2;
    public const int Max_Account = 10;
    public const int Max_AccountName = 33;

    // Lists that are sent in several commands: flags of their States fields
    public const byte MsgBegin = 1; // the first part of a list
    public const byte MsgEnd = 2; // the last part; a list that fits into one command has both flags

    // Real name, address and e-mail
    public const int MAX_ADDRESS_LENGTH = 128;
    public const int MIN_ADDRESS_LENGTH = 1;
    public const int MAX_IDENTITY_LENGTH = 18;
    public const int MIN_IDENTITY_LENGTH = 15;
    public const int MAX_EMAIL_LENGTH = 64;
    public const int MIN_EMAIL_LENGTH = 12;

    // Lengths of lists
    public const int MAX_CHARM_ITEMSUM = 8;
    public const int Trov_RankInfoItemCount = 10;

    /// <summary>Whether a phone number has eleven digits and doesn't begin with 0.</summary>
    public static bool IsCanUsePhone(ulong n) => n is >= 10_000_000_000 and <= 99_999_999_999;
}
