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
    public const int MacAddressLength = 56;
    public const int Max_Account = 10;
    public const int Max_Phone = 10;
    public const int Max_AccountName = 33;
    public const int ACCOUNT_NUM_BIND_SAME_PHONE = 10;
    public const int MAX_NICKNAMEOr_GAMENAME = 21;
    public const int MAX_WEBTOKEN = 32;
    public const int MAX_PHONE = 16;

    // Mail, messages and chat
    public const int MaxMailContexeLength = 128;
    public const int MinMailContexeLength = 1;
    public const int MAX_MESSAGE_LENGTH = 128;
    public const int MIN_MESSAGE_LENGTH = 1;
    public const byte MsgBegin = 1; // the first piece of a list
    public const byte MsgEnd = 2; // the last piece; a short list is both
    public const int MAX_ROLECHAR_LENGTH = 32;
    public const int MAX_RelationRequest_MsgLength = 32;

    // Real-world identity and goods
    public const int MAX_ADDRESS_LENGTH = 128;
    public const int MIN_ADDRESS_LENGTH = 1;
    public const int MAX_IDENTITY_LENGTH = 18;
    public const int MIN_IDENTITY_LENGTH = 15;
    public const int MAX_EMAIL_LENGTH = 64;
    public const int MIN_EMAIL_LENGTH = 12;
    public const int MAX_ADDRESS_LENGTH_IP = 16;

    // Payments and exchange
    public const int RMB_OnceOnlyID_Length = 32;
    public const int ExChangeCode_Length = 16;
    public const int ExChangeCode_MinLength = 16;
    public const int MAX_WEIXIN_BINDCODE = 16;
    public const int MAX_ALIPAY_ACCOUNT = 64;
    public const int MAX_WEIXIN_OPENID = 32;
    public const int MAX_WEIXIN_NICKNAME = 32;
    public const int MAX_CARDID = 32;
    public const int MAX_CARDPASSWORD = 32;
    public const int MAX_BANK_NAME = 32;
    public const int MAX_BANK_ACCOUNT = 32;

    // Player records and lists
    public const int MAX_CHARM_ITEMSUM = 8;
    public const int MAX_MonthList_Length = 4;

    // Banker tables
    public const int MAX_BROLLA_ClientSum = 4;
    public const int MAX_BROLLA_BrandSum = 5;
    public const int MAX_BROLLA_BankerShowSum = 8;
    public const int MAX_BROLLA_VipSeat = 8;
    public const int MAX_NORMAL_PAGESUM = 6;
    public const int MAX_Dial_ClientSum = 12;
    public const int MAX_Dial_GameSum = 24;
    public const int MAX_Dial_BankerShowSum = 8;
    public const int MAX_Dial_VipSeat = 8;
    public const int MAX_DialNORMAL_PAGESUM = 6;
    public const int MAX_Car_ClientSum = 8;
    public const int MAX_Car_BankerShowSum = 8;
    public const int MAX_Car_VipSeat = 8;
    public const int MAX_CarNORMAL_PAGESUM = 6;

    // Sub-games
    public const int Quib_DiamondListCount = 60;
    public const int Quib_DragonBall_Count = 5;
    public const int MAX_Quib_Rank_Num = 50;
    public const int Quib_RankInfoItemCount = 10;
    public const int MAX_Trov_Textrue_Num = 15;
    public const int Trov_BonusGamex_Num = 4;
    public const int Trov_RankInfoItemCount = 10;
    public const int MAX_SLOTS_CELL = 15;
    public const int Ploom_MaxCell = 7;
    public const int MAX_SAFEBOX_LOG_NUM = 10;

    /// <summary>Eleven digits.</summary>
    public static bool IsCanUsePhone(ulong n) => n is >= 10_000_000_000 and <= 99_999_999_999;
}
