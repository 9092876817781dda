/*
 * Gives callers in the client a fixed set of members to call for windows and games that have no
 * content here. The properties answer false, so callers that ask about a running game take the
 * branch for none, and the methods return at once without changing any state. A body can be filled
 * in without touching the callers as long as its signature stays the same.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Shop;

namespace Dorvane.Client.Lobby;

/// <summary>Windows that are not built yet: their calls have their place here until then.</summary>
public sealed partial class GlobalHallUIMgr
{
    /// <summary>
    /// Despite its name this is a plain flag and hands out no manager; a caller can only branch on
    /// it. The same holds for GetWendrelMgr.
    /// </summary>
    public bool GetCarLogicMgr => false;

    public bool IsBrollaRunning => false;

    public bool GetWendrelMgr => false;

    public bool IsInQuib => false;

    public bool IsTrovRunning => false;

    /// <summary>
    /// The second argument is optional, so a caller may give the pay type alone.
    /// </summary>
    public void ShowPayWnd(PayType type, object? obj = null)
    {
    }

    public void ShowVipWnd()
    {
    }

    public void ShowGiftShopUI()
    {
    }

    public void ShowExchangeShopHelp()
    {
    }

    public void ShowBindPhone()
    {
    }

    public void ShowBackToMain()
    {
    }

    public void SetShutDownLastBet()
    {
    }

    public void SetShutDownQuibLastBet()
    {
    }

    public void Car_OnBtnHomeToCancelBanker()
    {
    }

    public void Brolla_HomeToCancelBanker()
    {
    }

    public void Wendrel_HomeToCancelBanker()
    {
    }

    public void BrollaSnatchHost()
    {
    }

    public void CarSnatchHost()
    {
    }

    public void BrollaShutDown()
    {
    }

    public void CarShutDown()
    {
    }

    public void ShutWendrel()
    {
    }

    public void ShutDownQuorvik()
    {
    }

    public void CloseQuorvikActivity()
    {
    }

    public void SetBrollaMyGold() { }
    public void SetBrollaWeagerBtn() { }
    public void WendrelSetPlayerGold() { }
    public void SetCarPlayerGold() { }
    public void SetCarBetBtn() { }

    /// <summary>A charm flies between two players of the card table.</summary>
    public void ShowGiftEff(uint sourceUserID, uint destUserID, byte giftIndex) { }

    // The name card
    public void CloseNameCardUI() { }
    public void UpdateCardsInfoDate(uint userID) { }
    public void UpdateCardsInfoDel(uint userID) { }
    public void UpdateCardsInfoCharmDate(uint userID, int charmValue) { }
    public void UpdateOtherCardsInfoDate() { }
    public void UpateCardsFriendBtnStatus() { }
    public void UpdateOtherQueryUserCardsInfo(QueryRole role) { }
    public void CardsSendGoldBeanSucess() { }
    public void CardSendCharmSuccess() { }

    // The head bar, payments, tasks
    public void ShowHead(HeadStatue statue) { }
    public void UpdateExperienceDate() { }
    public void UpdateMyMatchInfoDate() { }
    public void UpdateMyMatchScoreInfo() { }
    public void UpdateWarningSate() { }
    public void UpdateUserGold() { }
    public void UpdateVipPayProgressInfo() { }
    public void UpdateMonthCardData() { }
    public void RefreshPayUI() { }
    public void ShutDownPayBuyConfirm() { }
    public void UpdateTaskDate() { }
    public void UpdateTaskProgress(byte taskID) { }
    public void ShareSetConsumeReward(bool isReceived) { }
    public void SetGameUserInfo(QueryRole role) { }

    // Boxes and notices
    public void ShowTipBox_0(TipBox_0_ZiTi kind, float lifetime, ushort reward1, ushort reward2, int multiple, Action? end) { }
    public void ShowTipBox_0(TipBox_0_ZiTi kind, float lifetime, IReadOnlyList<tagItemOnce> items, Action? end) { }
    public void ShowRewardWnd(ushort[] rewardIDs) { }
    public void ShowMatchMsgBox(string text, byte monthID, MatchMsgBoxType type) { }
    public void AddNoticeToFirst(NoticeInfo info) { }
    public void CreatMail(byte kind, uint amount) { }
    public void ShutDownRealnameAuth() { }
}
