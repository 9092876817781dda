namespace Dorvane.Client.Windows;

/// <summary>
/// The kinds of messages in the global message box. <see cref="MessageAnswers"/> has the rule for each: its layout, and
/// what its buttons do.
/// </summary>
public enum MssageType
{
    PayScuess_Mag_0,
    GameRoom_Msg_1,
    GameRoom_Msg_2,
    GameRoom_Msg_3,
    GoldLack_Msg_4,
    Exit_Msg_5,
    BeneFit_Msg_6,
    VIP_UnLock_Msg_7,
    Brolla_CanNotExit_Tips,
    Brolla_Exit_Tips,
    Brolla_UpHostFail_Tips,
    Brolla_SantchHost_Tips,
    Del_Friend_Msg,
    Wendrel_Exit_Tips,
    Wendrel_CanNotExit,
    Wendrel_SnatchHost_Tips,
    Car_SantchHost_Tips,
    Car_Exit_Tips,
    Car_CanNotExit_Tips,
    Gillo_Skill_Msg,
    SystemNotice,
    ForceUpdate,
    VipMustBindPhone,
    Trov_MoneyNotEnougth,
    Quib_MoneyNotEnouth,
    RetrunToUpdate,
    QuorvikEnd,
    QuorvikEnd2,
    ExchangeShopTips,
    ExchangeShopTips2,
    ExchangeShopTips3,
    LottryDrawTipss,
    MonthCardBuyTips,
    UnLocRoomToOthers,
    BindWeixinAccount,
    ForceUpdateOrSkipUpdate,
    LanguageSwitch,
    BeginAnew,
    AccountDelete,
}
