/*
 * Creates one instance of each window and connects it to the hall. Begin assigns the delegates
 * through which other code opens or closes the windows, adds all five windows to LastingWindows,
 * and stores a function for each lobby button. Those functions compute the button's state from the
 * player's data when they are called, so nothing here has to be updated when that data changes.
 */
using Dorvane.Client.Player;
using Dorvane.Client.Shop.Funds;
using Dorvane.Client.Shop.MonthCards;
using Dorvane.Client.Shop.Promotions;

namespace Dorvane.Client.Shop;

/// <summary>
/// Registers the windows for month cards, the growth fund, promotions and payments, and the lobby buttons for cards,
/// fund and packs.
/// </summary>
internal sealed class OffersFeature : IFeature
{
    private readonly MonthCardLogicUI m_MonthCards = new();
    private readonly Hall_FishFunds m_FishFunds = new();
    private readonly HallLogicUI_PromotionActivity m_PromotionActivity = new();
    private readonly ShopRechargeUI m_Recharge = new();
    private readonly PayBuyConfirmUI m_PayBuyConfirmUI = new();

    /// <summary>
    /// Looked up on each use, so the button functions don't hold on to an earlier PlayerRole.
    /// </summary>
    private static PlayerRole Player => PlayerRole.Instance;

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.ShowMonthCardWnd = () => m_MonthCards.OpenUI(OpenUIStyle.None);
        windows.BuyMonthCard = MonthCardLogicUI.BuyMonthCard;
        windows.ShowFishFundsWnd = () => m_FishFunds.OpenUI(OpenUIStyle.None);
        windows.ShowPromotionActivity = () => m_PromotionActivity.OpenUI(OpenUIStyle.None);
        windows.ShowmPayBuyConfirm = m_PayBuyConfirmUI.ShowPayBuyConfirm;
        windows.ShutDownPayBuyConfirm = m_PayBuyConfirmUI.ShutDown;
        // The only use of m_Recharge here: none of the delegates assigned above opens it.
        windows.LastingWindows.AddRange([m_MonthCards, m_FishFunds, m_PromotionActivity, m_Recharge, m_PayBuyConfirmUI]);

        windows.HallButtons["MonthCard"] = static () => new(IsNew: Player.RoleMonthCard.IsCanGetRoleMonthCardReward());
        windows.HallButtons["Funds"] = ReadFundsButton;
        // Sets only IsShown, unlike the month card's function, which sets only IsNew; the other
        // values keep their defaults.
        windows.HallButtons["FirstRecharge"] = static () => new(IsShown: !Offers.IsHaveFirstCharge());
        windows.HallButtons["ActivityGift"] = static () => new(IsShown: !Offers.HasBought(ERechargeType.ActivityGift));
    }

    private static HallBtnState ReadFundsButton()
    {
        var fund = Player.RoleFunds;
        var isShown = fund.GetMianFundsBtnShow();
        var hasNewReward = fund.IsNotGetReward();
        // The time that is left to buy the fund.
        var countDown = fund.IsBuyFunds() ? "" : fund.GetNeesShowCountTime();
        return new(isShown, hasNewReward, countDown);
    }
}
