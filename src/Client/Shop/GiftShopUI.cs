using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop;

/// <summary>The pack that everybody can buy once: the first thing that a player without gold is shown.</summary>
[Layout("ExtraRes/UI/Predab/ShopSys/", "ShopSysWndUI9")]
public sealed class GiftShopUI() : GiftPackWnd(ERechargeType.FirstRecharge, 1)
{
    protected override void ShowPrice(SRechargeInfo offer) =>
        Body.SetText("Bg/Tip1", StringTable.Instance.GetString("FirstRechargeTip1", offer.PriceString));
}
