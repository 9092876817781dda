namespace Dorvane.Client.Net.Commands;

/// <summary>Limits of what commands hold and players may enter. A text field has one unit more than its limit, for the zero at its end.</summary>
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

    // Mail, messages and chat
    public const byte MsgBegin = 1; // the first piece of a list
    public const byte MsgEnd = 2; // the last piece; a short list is both

    // Real-world identity and goods
    public const int MAX_ADDRESS_LENGTH = 128;
    public const int MIN_ADDRESS_LENGTH = 1;
    public const int MAX_IDENTITY_LENGTH = 18;
    public const int MIN_IDENTITY_LENGTH = 15;
    public const int MAX_EMAIL_LENGTH = 64;
    public const int MIN_EMAIL_LENGTH = 12;

    // Lists
    public const int MAX_CHARM_ITEMSUM = 8;
    public const int Trov_RankInfoItemCount = 10;

    /// <summary>Eleven digits.</summary>
    public static bool IsCanUsePhone(ulong n) => n is >= 10_000_000_000 and <= 99_999_999_999;
}
