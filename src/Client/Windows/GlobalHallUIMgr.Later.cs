using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Windows;

/// <summary>Windows that are not built yet. Where a player asks for one, he is told so; all other calls have their place here until then.</summary>
public sealed partial class GlobalHallUIMgr
{
    public bool GetCarLogicMgr => false;

    public bool IsBrollaRunning => false;

    public bool GetWendrelMgr => false;

    public bool IsInQuib => false;

    public bool IsTrovRunning => false;

    // Shop, payments and VIP
    public void ShowPayWnd(PayType type, object? obj = null) => TellLater();
    public void ShowVipWnd() => TellLater();
    public void ShowMonthCardWnd() => TellLater();
    public void ShowExchangeShop() => TellLater();
    public void ShowExchangeShopHelp() => TellLater();
    public void ShowFishFundsWnd() => TellLater();
    public void ShowPromotionActivity() => TellLater();
    public void ShowActivityGift() => TellLater();
    public void ShowGiftShopUI() => TellLater();
    public void ShowRechargeWnd(int rechargeID) => TellLater();
    public void ShowConfirmBuyWnd(byte onlyID, byte shopID, uint itemSum, bool bNewGuide) => TellLater();
    public void ShutDownPayWnd() { }
    public void ShutDownExchangeShop() { }
    public void CloseGiftShopUI() { }
    public void ShutDownPayBuyConfirm() { }
    public void RefreshPayUI() { }
    public void UpdateVipPayProgressInfo() { }
    public void UpdateMonthCardData() { }

    // The fish room
    public void ShowFishShow(bool isLottery) => TellLater();
    public void ShowFishSeedWnd() => TellLater();
    public void ShowHongBaoHelpWnd() => TellLater();
    public void CloseFishShow() { }

    /// <summary>What the player won since he came, for the windows that share it with friends.</summary>
    public void AddGlod(int gold) { }

    public void CloseFishSeedWnd() { }
    public void ShutDownHongBaoHelpWnd() { }

    // The lobby
    public void ShowSettingWind() => TellLater();
    public void ShowAboutOurWnd() => TellLater();
    public void ShowUserInfo() => TellLater();
    public void ShowFriendSysWnd(int wndtype) => TellLater();
    public void ShowShareDayWnd() => TellLater();
    public void ShowInviteFriend() => TellLater();
    public void ShowRealnameAuth() => TellLater();
    public void ShowBindPhone() => TellLater();
    public void CloseSettingWind() { }
    public void CloseShareDay() { }
    public void ShutDownRealnameAuth() { }
    public void UpdateTaskDate() { }
    public void UpdateTaskProgress(byte taskID) { }
    public void ShareSetConsumeReward(bool isReceived) { }
    public void ShowRewardWnd(ushort[] rewardIDs) { }
    public void ShowMatchMsgBox(string text, byte monthID, MatchMsgBoxType type) { }
    public void CreatMail(byte kind, uint amount) { }

    // The lines that run over the screen
    public void ShowSystemNotice(NoticeInfo info) { }
    public void AddNoticeToFirst(NoticeInfo info) { }
    public void AdjustNoticePos() { }
    public void ShutDowNotic() { }

    // The name card: nothing opens it from a table or a list of players.
    public void CloseNameCardUI() { }
    public void ShutDownNameCardsUI() { }
    public void UpdateCardsInfoDate(uint userID) { }
    public void UpdateCardsInfoDel(uint userID) { }
    public void UpdateCardsInfoCharmDate(uint userID, int charmValue) { }
    public void UpdateOtherCardsInfoDate() { }
    public void UpateCardsFriendBtnStatus() { }
    public void UpdateOtherQueryUserCardsInfo(QueryRole role) { }
    public void CardsSendGoldBeanSucess() { }
    public void CardSendCharmSuccess() { }

    // The sub-games
    public void ShowBackToMain() { }
    public void SetShutDownLastBet() { }
    public void SetShutDownQuibLastBet() { }
    public void Car_OnBtnHomeToCancelBanker() { }
    public void Brolla_HomeToCancelBanker() { }
    public void Wendrel_HomeToCancelBanker() { }
    public void BrollaSnatchHost() { }
    public void CarSnatchHost() { }
    public void BrollaShutDown() { }
    public void CarShutDown() { }
    public void ShutWendrel() { }
    public void ShutDownQuorvik() { }
    public void CloseQuorvikActivity() { }
    public void SetBrollaMyGold() { }
    public void SetBrollaWeagerBtn() { }
    public void WendrelSetPlayerGold() { }
    public void SetCarPlayerGold() { }
    public void SetCarBetBtn() { }
    public void UpdateUserGold() { }
    public void SetGameUserInfo(QueryRole role) { }

    /// <summary>Sits down again at the gem game that the player was at when his link broke.</summary>
    public void OnJoinQuibRoom() { }

    /// <summary>A charm flies between two players of the card table.</summary>
    public void ShowGiftEff(uint sourceUserID, uint destUserID, byte giftIndex) { }

    /// <summary>Whoever asks for a window by himself gets an answer.</summary>
    public void TellLater() => ShowSystemTipsUI(StringTable.Instance.GetString("Later_Tip"), 2, true);
}
