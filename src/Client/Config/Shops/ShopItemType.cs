namespace Dorvane.Client.Config;

public enum ShopItemType : byte
{
    SIT_Normal,

    /// <summary>A prize that is sent by post.</summary>
    SIT_Entity,
    SIT_PhonePay,
    SIT_MonthCard,
    SIT_GlobelBag,
    SIT_WeixinHongBao,
    SIT_EntityCard,
    SIT_AlipayHongBao,
    SIT_ZelkoScore,
}
