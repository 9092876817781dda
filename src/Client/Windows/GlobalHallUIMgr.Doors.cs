using System.Numerics;
using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>
/// Windows of the features, for everybody who opens or closes one without knowing them. Each feature fills its own at the start. Until then a player who asks
/// for a window is told that it comes later, and closing one does nothing. Hand them on as lambdas: they may be filled later.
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

    // The shop and the exchange shop. The two numbers are the shop's and the item's place in it.

    /// <summary>The item's place comes first here, then its shop, how many, and whether the player is being shown how.</summary>
    public Action<byte, byte, uint, bool> ShowConfirmBuyWnd { get; set; } = static (_, _, _, _) => Later();
    public Action<int> ShowShopSysWnd { get; set; } = static _ => Later();
    public Func<bool> IsInShop { get; set; } = static () => false;

    /// <summary>Bags of gold out of the bag, by their own number and their kind.</summary>
    public Action<uint, uint> ShowTreasurebowl { get; set; } = static (_, _) => Later();
    public Action ShowExchangeShop { get; set; } = Later;
    public Action ShutDownExchangeShop { get; set; } = Nothing;
    public Action ShowExchangeShopHelp { get; set; } = Later;

    /// <summary>Asks who gets a prize that comes by post.</summary>
    public Action<byte> ShowExchangeMaterial { get; set; } = static _ => Later();

    /// <summary>Buys the prize whose page shows.</summary>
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

    /// <summary>Takes the player out of the room that he is in. False where he is in none.</summary>
    public Func<bool> LeaveRoom { get; set; } = static () => false;

    /// <summary>The same, but asks him first where it costs him something.</summary>
    public Func<bool> AskToLeaveRoom { get; set; } = static () => false;

    /// <summary>What the player won since he came, for the windows that share it with friends.</summary>
    public Action<int> AddGlod { get; set; } = static _ => { };

    // The head bar
    public Action<HeadStatue> ShowHead { get; set; } = static _ => { };
    public Action CloseHead { get; set; } = Nothing;

    /// <summary>Where a contest's coins fly to, in the world of the windows; nowhere while there is no bar.</summary>
    public Func<Vector3> MatchScorePos { get; set; } = static () => default;

    /// <summary>Whether the player has the cannon that a thing brings, and not for a time only.</summary>
    public Func<ushort, bool> OwnsForGood { get; set; } = static _ => false;

    // The lobby
    public Action ShowSettingWind { get; set; } = Later;
    public Action CloseSettingWind { get; set; } = Nothing;
    public Action ShowAboutOurWnd { get; set; } = Later;
    public Action ShowUserInfo { get; set; } = Later;
    public Action ShowBindPhone { get; set; } = Later;
    public Action ShowShareDayWnd { get; set; } = Later;
    public Action CloseShareDay { get; set; } = Nothing;

    /// <summary>Asks him to share the game before he trades for a thing, by what he has traded for in all.</summary>
    public Action<uint, uint> ShowExchage { get; set; } = static (_, _) => Later();
    public Action ShowInviteFriend { get; set; } = Later;
    public Action<ushort[]> ShowRewardWnd { get; set; } = static _ => Later();
    public Action<uint> PreviewRewardWnd { get; set; } = static _ => Later();
    /// <summary>The fish pool, which is no tile of the lobby.</summary>
    public Action EnterTamsel { get; set; } = Later;
    public Action ShowMatchRankWnd { get; set; } = Later;
    public Action<string, byte, MatchMsgBoxType> ShowMatchMsgBox { get; set; } = static (_, _, _) => { };

    // Log-on
    public Action ShowReconnectOrLogonWnd { get; set; } = Later;
    public Action CloseReconnectOrLogonWnd { get; set; } = Nothing;
    public Action ShowChangeNickName { get; set; } = Later;
    public Action ShutDownChangeNickname { get; set; } = Nothing;

    /// <summary>The player still has to find a name.</summary>
    public Func<bool> IsNaming { get; set; } = static () => false;
    public Action ShowRealnameAuth { get; set; } = Later;
    public Action ShutDownRealnameAuth { get; set; } = Nothing;

    // Friends, mail and the name card
    public Action<int> ShowFriendSysWnd { get; set; } = static _ => Later();
    public Action<uint, Action?> ApplyAddFriend { get; set; } = static (_, _) => Later();
    /// <summary>A few words to the whole hall, for whoever uses a horn.</summary>
    public Action ShowBugleWnd { get; set; } = Later;
    public Action<byte, uint> CreatMail { get; set; } = static (_, _) => { };
    public Action<string, uint> SetNameCardsUIMailInfo { get; set; } = static (_, _) => { };
    public Action CloseNameCardUI { get; set; } = Nothing;

    // The lines that run over the screen
    public Action<NoticeInfo> ShowSystemNotice { get; set; } = static _ => { };
    public Action<NoticeInfo> AddNoticeToFirst { get; set; } = static _ => { };
    public Action AdjustNoticePos { get; set; } = Nothing;
    public Action HideNoticeShare { get; set; } = Nothing;
    public Action OpenNoticeShare { get; set; } = Nothing;
    public Action ShutDowNotic { get; set; } = Nothing;

    /// <summary>Whoever asks for a window by himself gets an answer.</summary>
    public void TellLater() => ShowSystemTipsUI(StringTable.Instance.GetString("Later_Tip"), 2, true);

    private static void Later() => Instance.TellLater();

    private static void Nothing()
    {
    }
}
