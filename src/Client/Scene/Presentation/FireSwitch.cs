using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

/// <summary>Auto fire or rapid fire: a card starts it, or diamonds where there is none. Whoever may not use it yet is shown the way.</summary>
/// <param name="card">The card's item.</param>
/// <param name="entry">Where the shop of skills sells it.</param>
/// <param name="name">Its key in the string table.</param>
public sealed class FireSwitch(uint card, byte entry, string name, Func<tagRoleVipConfig, byte, bool> isAllowed, Func<tagRoleVipConfig, byte> neededVip)
{
    private const byte Shop = 1;

    public bool IsAllowed => isAllowed(Vips, PlayerRole.Instance.RoleMe.GetVipLevel());

    public uint Cards => Bag.GetItemSum(card, false);

    public uint Price => Good?.PriceCurrey ?? 0;

    private static tagRoleVipConfig Vips => FishConfig.Instance.m_VipConfig;

    private static RoleItem Bag => PlayerRole.Instance.ItemManager;

    private tagShopItemConfig? Good => FishConfig.Instance.m_ShopInfo.ShopMap.GetValueOrDefault(Shop)?.ShopItemMap.GetValueOrDefault(entry);

    public void Press(Action send)
    {
        if (!IsAllowed)
            Ask(Text("Gillo_Skill_Msg", neededVip(Vips), Text(name)), GlobalHallUIMgr.Instance.ShowGiftShopUI);
        else if (Cards > 0)
            send();
        else if (Good is not { } good || PlayerRole.Instance.RoleMe.GetCurrency() < good.PriceCurrey)
            Ask(Text("Gillo_Skill_NoDiamond"), GlobalHallUIMgr.Instance.ShowGiftShopUI);
        else if (Bag.IsNotFirstBuyBagItem(good.ItemInde))
            send();
        else
            Ask(Text("BuySkillTip", Text(name)), () =>
            {
                Bag.AddFirstBuyBagItem(good.ItemInde);
                send();
            });
    }

    private static string Text(string key, params ReadOnlySpan<object?> args) => StringTable.Instance.GetString(key, args);

    private static void Ask(string text, Action yes) => GlobalHallUIMgr.Instance.ShowConfirmMessgeWnd(
        new() { Mode = ConfirmDialogType.ConfirmAndCancel, Message = text, OnClickConfirm = _ => yes() });
}
