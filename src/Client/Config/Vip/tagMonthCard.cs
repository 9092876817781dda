namespace Dorvane.Client.Config;

/// <summary>A month card. MonthCardName is a key of the string table; AddLotteryRate is in percent.</summary>
public sealed record tagMonthCard(
    byte MonthCardID,
    string MonthCardName,
    uint UseLastMin,
    ushort OnceDayRewardID,
    bool IsCanAutoFire,
    uint AddLotteryRate,
    uint ShopBuyID
);
