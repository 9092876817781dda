using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

/// <summary>
/// Switch for auto fire or rapid fire. Each use costs a card or, if the player has none, diamonds. A player who may not
/// use it yet, or can't pay, is offered the shop.
/// </summary>
/// <param name="card">Item ID of the card.</param>
/// <param name="entry">The card's entry in the skill shop.</param>
/// <param name="name">Key of the switch's name in the string table.</param>
public sealed class FireSwitch(
    uint card,
    byte entry,
    string name,
    Func<tagRoleVipConfig, byte, bool> isAllowed,
    Func<tagRoleVipConfig, byte> neededVip
)
{
    private const byte Shop = 1;

    public bool IsAllowed => isAllowed(Vips, PlayerRole.Instance.RoleMe.GetVipLevel());

    public uint Cards => Bag.GetItemSum(card, false);

    public uint Price => Good?.PriceCurrey ?? 0;

    private static tagRoleVipConfig Vips => FishConfig.Instance.m_VipConfig;

    private static RoleItem Bag => PlayerRole.Instance.ItemManager;

    private tagShopItemConfig? Good =>
        FishConfig.Instance.m_ShopInfo.ShopMap.GetValueOrDefault(Shop)?.ShopItemMap.GetValueOrDefault(entry);

    public void Press(Action send)
    {
        if (!IsAllowed)
        {
            Ask(Text("Gillo_Skill_Msg", neededVip(Vips), Text(name)), GlobalHallUIMgr.Instance.ShowGiftShopUI);
            return;
        }

        if (Cards > 0)
        {
            send();
            return;
        }

        if (Good is not { } good || PlayerRole.Instance.RoleMe.GetCurrency() < good.PriceCurrey)
        {
            Ask(Text("Gillo_Skill_NoDiamond"), GlobalHallUIMgr.Instance.ShowGiftShopUI);
            return;
        }

        if (Bag.IsNotFirstBuyBagItem(good.ItemInde))
        {
            send();
            return;
        }

        Ask(Text("BuySkillTip", Text(name)), () =>
        {
            Bag.AddFirstBuyBagItem(good.ItemInde);
            send();
        });
    }

    private static string Text(string key, params ReadOnlySpan<object?> args) =>
        StringTable.Instance.GetString(key, args);

    private static void Ask(string text, Action yes) =>
        GlobalHallUIMgr.Instance.ShowConfirmMessgeWnd(
            new()
            {
                Mode = ConfirmDialogType.ConfirmAndCancel,
                Message = text,
                OnClickConfirm = _ => yes(),
            }
        );
}
