/*
 * Carries the data of item, gift, shop and payment events to whoever handles them. Each record
 * passes one fixed MsgEventType to its base. Rows in MsgEventHandle that read an event's data name
 * both the record and that type, so the two must stay paired. Records without parameters only
 * signal a change.
 */
using static Dorvane.Client.Player.MsgEventType;

namespace Dorvane.Client.Player;

// Events of the bag, gifts, charm, the shop and payments.

public sealed record tagItemChangeEvent() : tagMsgEventBase(MET_Item_Change);

public sealed record tagItemUseEvent(bool Result, uint ItemOnlyID, uint ItemID, uint ItemSum)
    : tagMsgEventBase(MET_Item_Use);

public sealed record tagItemAcceptEvent(uint DestUserID, bool Result, uint ItemOnlyID, uint ItemID, uint ItemSum)
    : tagMsgEventBase(MET_Item_Accept);

public sealed record tagGiffAddEvent(uint GiffID) : tagMsgEventBase(MET_Giff_Add);

public sealed record tagGiffDelEvent(uint GiffID) : tagMsgEventBase(MET_Giff_Del);

public sealed record tagGiffChangeEvent() : tagMsgEventBase(MET_Giff_Change);

public sealed record tagGiffSendInfoChangeEvent() : tagMsgEventBase(MET_Giff_SendInfoChange);

public sealed record tagGiffSendInfoOnceChangeEvent(uint UserID) : tagMsgEventBase(MET_Giff_SendInfoOnceChange);

public sealed record tagGiffExistsChangeEvent() : tagMsgEventBase(MET_Giff_ExistsChange);

/// <summary>
/// Result chooses the text and whether the purchase confirmation closes; the bag is refreshed
/// either way.
/// </summary>
public sealed record tagShopResultEvent(bool Result) : tagMsgEventBase(MET_Shop_ShopResult);

public sealed record tagCharmRewardOnce(uint SrcUserID, uint DestUserID, byte CharmIndex, uint ItemSum)
    : tagMsgEventBase(MET_Charm_RewardOnce);

public sealed record tagUserChangeEvent(uint DestUserID, int CharmValue) : tagMsgEventBase(MET_Charm_UserChange);

public sealed record tagLauncherDataChangeEvent(uint LauncherData) : tagMsgEventBase(MET_Launcher_DataChange);

/// <summary>
/// ID is looked up as a shop ID, to find out whether a month card was bought.
/// </summary>
public sealed record tagRechargeResultEvent(uint ID, bool Result) : tagMsgEventBase(MET_Recharge_Result);

public sealed record tagRechargeGetOrderIDEvent(uint OrderID, uint ShopID, bool Result)
    : tagMsgEventBase(MET_Recharge_GetOrderID);

/// <summary>
/// Transid and Sign go unchanged to the payment SDK, but only if Result is true and ShopID is in
/// the recharge table.
/// </summary>
public sealed record tagAddRechargeOrderInfoEvent(bool Result, uint ShopID, uint OrderID, string Transid, string Sign)
    : tagMsgEventBase(MET_Recharge_AddOrderInfo);

public sealed record tagAnnouncementChangeEvent() : tagMsgEventBase(MET_Announcement_Change);

/// <summary>
/// A null RewardID is shown as an empty list of rewards.
/// </summary>
public sealed record tagPackageResultEvent(bool Result, ushort[]? RewardID) : tagMsgEventBase(MET_Package_Result);

public sealed record tagUseExChangeEvent(ushort RewardID) : tagMsgEventBase(MET_Use_ExChange);
