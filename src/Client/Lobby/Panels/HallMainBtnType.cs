using Dorvane.Client.Shop;

namespace Dorvane.Client.Lobby.Panels;

/// <summary>What the lobby's buttons do. A button's name in the layout is its kind.</summary>
public enum HallMainBtnType
{
    MonthCard,
    Sign,
    Activity,
    AboutOur,
    Setting,
    Friend,
    Email,
    Rank,
    Shop,
    Bag,
    BackToLogin,
    VipBtn,
    FirstRecharge,
    Promoter,
    ShareDay,
    Tamsel,
    Quorvik,
    End,
    DiamondAdd,
    CoinAdd,
    CoinBtn,
    Task,
    Funds,
    Back,
    ExchangeShop,
    ExchangeCode,
    PromotionActivity,
    BindPhone,
    QuickStart,
    ActivityGift,
    Service,
    Velvoo,
}
