/*
 * Keeps the bag, shop, friend and payment windows in step with the player's goods, and reports the
 * outcome of purchases. Goods lists the handlers; those for results look at the event's Result
 * before they show a success. Shop, Friends and Lobby may be null, so their updates are skipped
 * then. A charm takes a longer path: ShowGift finds both players with FindAtTable and converts
 * their seats with ClientSeat before the effect starts.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Client.Scene;
using Dorvane.Client.Shop;
using Dorvane.Client.Social;
using static Dorvane.Client.Player.MsgEventType;

namespace Dorvane.Client.Player;

/// <summary>The bag, gifts, the shop and payments.</summary>
public static partial class MsgEventHandle
{
    private static Row[] Goods =>
    [
        On(MET_Item_Change, static () =>
        {
            Bus.Call_BagItemChangeHandle();
            Shop?.ShopUI.UpdateKnapsackDate();
            Shop?.DaPaoShop.UpdateDaPaoDate();
            SceneUI?.GetSkillBar?.UpdateData();
            Windows.UpdateOtherCardsInfoDate();
        }),
        On(MET_Item_Use, static () => Bus.Call_BagItemChangeHandle()),
        On<tagItemAcceptEvent>(MET_Item_Accept, static e =>
        {
            if (e.Result)
                Shop?.ShopLogicMgr.TreasurebowlWnd.ShowRectipt(e.DestUserID, e.ItemID, e.ItemSum);
        }),
        On(MET_Giff_SendInfoChange, static () => Friends?.FriendUI.UpdateListDate()),
        On<tagGiffSendInfoOnceChangeEvent>(MET_Giff_SendInfoOnceChange, static e => Friends?.FriendUI.PressentScuess(e.UserID)),
        On(MET_Giff_ExistsChange, static () =>
        {
            Lobby?.UpdateWarningState(1);
            Friends?.FriendSysMgr.UpdateWarningState(WndType.Present_Wnd);
            SceneLogic?.BtnsMgr?.UpdateWarningState();
        }),
        On<tagCharmRewardOnce>(MET_Charm_RewardOnce, ShowGift),
        On<tagUserChangeEvent>(MET_Charm_UserChange, static e =>
        {
            Windows.UpdateCardsInfoCharmDate(e.DestUserID, e.CharmValue);
            Windows.CardSendCharmSuccess();
        }),
        On<tagShopResultEvent>(MET_Shop_ShopResult, static e =>
        {
            // Comes before the check for the shop, so that the bag is refreshed even when no shop
            // is there.
            Bus.Call_BagItemChangeHandle();
            if (Shop is null)
                return;
            // After a failed purchase the confirmation stays open.
            if (e.Result)
                Shop.ConfirmBuyUI.ShutDown();
            Windows.ShowSystemTipsUI(e.Result ? "恭喜您购买成功" : "很可惜您的购买失败", 0.5f, false);
            Shop.ShopUI.UpdateKnapsackDate();
        }),
        On<tagRechargeResultEvent>(MET_Recharge_Result, static e =>
        {
            // A failed payment ends here: the confirmation and the payment window are left as they
            // are.
            if (!e.Result)
            {
                Tip("EC_Recharge_Failed", 0.5f);
                return;
            }
            Ask(GetString("EC_Recharge_Sucess"), MssageType.PayScuess_Mag_0);
            Windows.ShutDownPayBuyConfirm();
            Windows.RefreshPayUI();
            // The month card effect belongs to the lobby and is shown only if the paid shop ID is
            // that of a month card.
            if (Player.RoleMonthCard.IsMonthCardByShopID(e.ID))
                Lobby?.ShowMonthCardEft();
        }),
        On<tagAddRechargeOrderInfoEvent>(MET_Recharge_AddOrderInfo, static e =>
        {
            // Payment starts only for a shop ID in the recharge table, since the SDK is given that
            // ID along with the order's Transid and Sign.
            if (e.Result && FishConfig.Instance.m_FishRecharge.m_FishRechargeMap.ContainsKey(e.ShopID))
                SDKMgr.Instance.SDK.Pay(1, "1", 1, e.Transid, e.Sign, (int)e.ShopID);
        }),
        On(MET_Announcement_Change, static () => Shop?.MaterailShop.UpdateNoticeDate()),
        On<tagPackageResultEvent>(MET_Package_Result, static e =>
        {
            // The reward window gets an empty array instead of null if the event has no list.
            if (e.Result)
                Windows.ShowRewardWnd(e.RewardID ?? []);
            else
                Tip("EC_Package_NonItem", 1);
        }),
        On<tagUseExChangeEvent>(MET_Use_ExChange, static e =>
        {
            ShowReward(e.RewardID);
            Lobby?.DestoryCDKeyWnd();
        }),
    ];

    /// <summary>A charm flies from player to player: at the fish table from seat to seat, else at the card table.</summary>
    private static void ShowGift(tagCharmRewardOnce e)
    {
        // Without a table scene there are no seats to convert, so the card table gets the user IDs
        // themselves.
        if (Scene is null)
        {
            if (Windows.IsBrollaRunning)
                Windows.ShowGiftEff(e.SrcUserID, e.DestUserID, e.CharmIndex);
            return;
        }
        // Both ends of the flight need a seat. If the receiver has left, for example, FindAtTable
        // returns null and no effect is shown.
        if (Me.RoleInfo is null || FindAtTable(e.SrcUserID) is not { } source || FindAtTable(e.DestUserID) is not { } target)
            return;
        // Compares references, which works because FindAtTable returns Me itself for the player's
        // own ID.
        if (source == Me)
            Windows.CloseNameCardUI();
        SceneUI?.ShowGiftEff(ClientSeat(source), ClientSeat(target), e.CharmIndex);
    }

    /// <summary>
    /// The own ID is checked first and never looked up in the table manager; ShowGift relies on
    /// getting Me back.
    /// </summary>
    private static RoleBase? FindAtTable(uint userID) => userID == Me.GetUserID() ? Me : Player.TableManager.GetTableRole(userID);

    /// <summary>
    /// Roles hold the server's seat number, while the effect needs the seat as numbered on this
    /// screen.
    /// </summary>
    private static byte ClientSeat(RoleBase role) => SceneRuntime.ServerToClientSeat(role.GetSeat());
}
