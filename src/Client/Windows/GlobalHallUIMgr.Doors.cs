using System.Numerics;
using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>
/// Delegates that open and close the windows of the features, for code that doesn't know the features. Each feature
/// sets its own at startup. Until then, opening a window tells the player that it will come later, and closing one does
/// nothing. Don't store a delegate, wrap it in a lambda: it may be set later.
/// </summary>
public sealed partial class GlobalHallUIMgr
{
    public delegate void PayOpener(PayType page, object? context = null);

    // Payments and VIP
    public PayOpener ShowPayWnd { get; set; } = static (_, _) => Later();
    public Action ShutDownPayWnd { get; set; } = Nothing;
    public Action<byte, float, uint, PayType> ShowmPayBuyConfirm { get; set; } = static (_, _, _, _) => Later();
    public Action ShutDownPayBuyConfirm { get; set; } = Nothing;
    public Action<int> ShowRechargeWnd { get; set; } = static _ => Later();
    public Action ShowVipWnd { get; set; } = Later;
    public Action ShowMonthCardWnd { get; set; } = Later;
    public Action<uint> BuyMonthCard { get; set; } = static _ => Later();
    public Action ShowGiftShopUI { get; set; } = Later;
    public Action CloseGiftShopUI { get; set; } = Nothing;
    public Action ShowFishFundsWnd { get; set; } = Later;
    public Action ShowPromotionActivity { get; set; } = Later;
    public Action ShowActivityGift { get; set; } = Later;

    // The shop and the exchange shop. Delegates with exactly two bytes get the ID of the shop and the ID of the item in
    // that shop.

    /// <summary>
    /// Arguments: ID of the item in its shop, ID of the shop, amount, and whether the player is being shown how to buy.
    /// </summary>
    public Action<byte, byte, uint, bool> ShowConfirmBuyWnd { get; set; } = static (_, _, _, _) => Later();
    public Action<int> ShowShopSysWnd { get; set; } = static _ => Later();
    public Func<bool> IsInShop { get; set; } = static () => false;

    /// <summary>
    /// Opens the window in which the player uses a bowl of gold from his items or gives it away. Arguments: ID of this
    /// entry in his items, and item ID.
    /// </summary>
    public Action<uint, uint> ShowTreasurebowl { get; set; } = static (_, _) => Later();
    public Action ShowExchangeShop { get; set; } = Later;
    public Action ShutDownExchangeShop { get; set; } = Nothing;
    public Action ShowExchangeShopHelp { get; set; } = Later;

    /// <summary>
    /// Asks for the name and address to which a prize is sent by post. The argument is the ID of the item in its shop.
    /// </summary>
    public Action<byte> ShowExchangeMaterial { get; set; } = static _ => Later();

    /// <summary>Buys the prize whose web page is open.</summary>
    public Action BuyExchangeItem { get; set; } = Nothing;
    public Action<byte, byte> ShowBindAlipayaccount { get; set; } = static (_, _) => Later();
    public Action<byte, byte> ShowBindBankAccount { get; set; } = static (_, _) => Later();
    public Action<byte, byte> ShowShopAlipayHongBaoCheck { get; set; } = static (_, _) => Later();
    public Action<byte, byte> ShowShopBankHongBaoCheck { get; set; } = static (_, _) => Later();
    public Action<byte, string, string> ShowShopEntityCardSuccess { get; set; } = static (_, _, _) => Later();

    // The fish room
    public Action<bool> ShowFishShow { get; set; } = static _ => Later();
    public Action CloseFishShow { get; set; } = Nothing;
    public Action ShowFishSeedWnd { get; set; } = Later;
    public Action ShowHongBaoHelpWnd { get; set; } = Later;

    /// <summary>Takes the player out of his fish room. Returns false if he isn't in one.</summary>
    public Func<bool> LeaveRoom { get; set; } = static () => false;

    /// <summary>Like <see cref="LeaveRoom"/>, but a player who is in a contest is asked first.</summary>
    public Func<bool> AskToLeaveRoom { get; set; } = static () => false;

    /// <summary>
    /// Adds gold to the winnings that are shown when the player shares them with friends; negative if he has spent or
    /// lost it. The player isn't paid anything.
    /// </summary>
    public Action<int> AddGlod { get; set; } = static _ => { };

    // The head bar
    public Action<HeadStatue> ShowHead { get; set; } = static _ => { };
    public Action CloseHead { get; set; } = Nothing;

    /// <summary>
    /// Position to which the coins of a contest fly, in world units of the windows' camera. Zero if the head bar is
    /// closed.
    /// </summary>
    public Func<Vector3> MatchScorePos { get; set; } = static () => default;

    /// <summary>
    /// True if the player owns the cannon with this item ID permanently, not only for a limited time.
    /// </summary>
    public Func<ushort, bool> OwnsForGood { get; set; } = static _ => false;

    // The lobby
    public Action ShowSettingWind { get; set; } = Later;
    public Action CloseSettingWind { get; set; } = Nothing;
    public Action ShowAboutOurWnd { get; set; } = Later;
    public Action ShowUserInfo { get; set; } = Later;
    public Action ShowBindPhone { get; set; } = Later;
    public Action ShowShareDayWnd { get; set; } = Later;
    public Action CloseShareDay { get; set; } = Nothing;

    /// <summary>
    /// Asks the player to share the game before he exchanges something for a prize. Arguments: item ID, and how often
    /// he has exchanged so far.
    /// </summary>
    public Action<uint, uint> ShowExchage { get; set; } = static (_, _) => Later();
    public Action ShowInviteFriend { get; set; } = Later;
    public Action<ushort[]> ShowRewardWnd { get; set; } = static _ => Later();
    public Action<uint> PreviewRewardWnd { get; set; } = static _ => Later();

    /// <summary>Enters the fish pool. It has its own button in the lobby, but no tile among the sub-games.</summary>
    public Action EnterTamsel { get; set; } = Later;
    public Action ShowMatchRankWnd { get; set; } = Later;
    public Action<string, byte, MatchMsgBoxType> ShowMatchMsgBox { get; set; } = static (_, _, _) => { };

    // Log-on
    public Action ShowReconnectOrLogonWnd { get; set; } = Later;
    public Action CloseReconnectOrLogonWnd { get; set; } = Nothing;
    public Action ShowChangeNickName { get; set; } = Later;
    public Action ShutDownChangeNickname { get; set; } = Nothing;

    /// <summary>True while the player still has to choose a nickname.</summary>
    public Func<bool> IsNaming { get; set; } = static () => false;
    public Action ShowRealnameAuth { get; set; } = Later;
    public Action ShutDownRealnameAuth { get; set; } = Nothing;

    // Friends, mail and the name card
    public Action<int> ShowFriendSysWnd { get; set; } = static _ => Later();
    public Action<uint, Action?> ApplyAddFriend { get; set; } = static (_, _) => Later();

    /// <summary>Opens the window in which the player writes a message to all players. It uses up a horn.</summary>
    public Action ShowBugleWnd { get; set; } = Later;
    public Action<byte, uint> CreatMail { get; set; } = static (_, _) => { };
    public Action<string, uint> SetNameCardsUIMailInfo { get; set; } = static (_, _) => { };
    public Action CloseNameCardUI { get; set; } = Nothing;

    // The news banner
    public Action<NoticeInfo> ShowSystemNotice { get; set; } = static _ => { };
    public Action<NoticeInfo> AddNoticeToFirst { get; set; } = static _ => { };
    public Action AdjustNoticePos { get; set; } = Nothing;
    public Action HideNoticeShare { get; set; } = Nothing;
    public Action OpenNoticeShare { get; set; } = Nothing;
    public Action ShutDowNotic { get; set; } = Nothing;

    /// <summary>Tells the player that what he has asked for will come later.</summary>
    public void TellLater() => ShowSystemTipsUI(StringTable.Instance.GetString("Later_Tip"), 2, true);

    private static void Later() => Instance.TellLater();

    private static void Nothing() { }
}
