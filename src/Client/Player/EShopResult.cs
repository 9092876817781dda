namespace Dorvane.Client.Player;

/// <summary>The hall's answer to a purchase in one of the game's shops.</summary>
public enum EShopResult : byte
{
    ShopResult_OK,
    ShopResult_Unknown,
    ShopResult_ShopNotExists,
    ShopResult_ItemNotExists,
    ShopResult_OverMaxShopNum,
    ShopResult_VipLevelNotReached,
    ShopResult_ItemNotPile,
    ShopResult_OverUseMedalSum,
    ShopResult_CannotAfford,
    ShopResult_HasNotBindWeixin,
    ShopResult_EntityCardIsEmpty,
    ShopResult_BindAlipayAccount_Fail,
}
