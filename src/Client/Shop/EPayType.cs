namespace Dorvane.Client.Shop;

/// <summary>By what a player pays.</summary>
public enum EPayType
{
    Unknown,
    AliPay,
    WechatPay,
    ApplePay,
    GooglePay,
}
