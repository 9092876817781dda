using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop;

/// <summary>
/// Sells the pack that each player can buy once. If he has bought it, <see cref="GlobalHallUIMgr.ShowGiftShopUI"/>
/// opens the ordinary offers of gold instead.
/// </summary>
[Layout("ExtraRes/UI/Predab/ShopSys/", "ShopSysWndUI9")]
public sealed class GiftShopUI() : GiftPackWnd(ERechargeType.FirstRecharge, body: 1)
{
    protected override void ShowPrice(SRechargeInfo offer) =>
        Body.SetText("Bg/Tip1", StringTable.Instance.GetString("FirstRechargeTip1", offer.PriceString));
}
