namespace Dorvane.Client.Shop;

/// <summary>The payment service that a player uses.</summary>
public enum EPayType
{
    Unknown,
    AliPay,
    WechatPay,
    ApplePay,
    GooglePay,
}
