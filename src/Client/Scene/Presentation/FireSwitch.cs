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
    private const byte SkillShop = 1;

    public bool IsAllowed => isAllowed(Vips, PlayerRole.Instance.RoleMe.GetVipLevel());

    public uint Cards => Bag.GetItemSum(card, false);

    public uint Price => Offer?.PriceCurrey ?? 0;

    private static tagRoleVipConfig Vips => FishConfig.Instance.m_VipConfig;

    private static RoleItem Bag => PlayerRole.Instance.ItemManager;

    private tagShopItemConfig? Offer =>
        FishConfig.Instance.m_ShopInfo.ShopMap.GetValueOrDefault(SkillShop)?.ShopItemMap.GetValueOrDefault(entry);

    /// <param name="use">Requests the use from the hall, which takes the card or the diamonds.</param>
    public void Press(Action use)
    {
        if (!IsAllowed)
        {
            var question = Text("Gillo_Skill_Msg", neededVip(Vips), Text(name));
            AskPlayer(question, GlobalHallUIMgr.Instance.ShowGiftShopUI);
            return;
        }

        if (Cards > 0)
        {
            use();
            return;
        }

        var offer = Offer;
        var diamonds = PlayerRole.Instance.RoleMe.GetCurrency();
        if (offer is null || diamonds < offer.PriceCurrey)
        {
            AskPlayer(Text("Gillo_Skill_NoDiamond"), GlobalHallUIMgr.Instance.ShowGiftShopUI);
            return;
        }

        // The player is asked only once whether he wants to pay with diamonds.
        var hasAgreedBefore = Bag.IsNotFirstBuyBagItem(offer.ItemInde);
        if (hasAgreedBefore)
        {
            use();
            return;
        }

        AskPlayer(Text("BuySkillTip", Text(name)), () =>
        {
            Bag.AddFirstBuyBagItem(offer.ItemInde);
            use();
        });
    }

    private static string Text(string key, params ReadOnlySpan<object?> args) =>
        StringTable.Instance.GetString(key, args);

    private static void AskPlayer(string text, Action yes) =>
        GlobalHallUIMgr.Instance.ShowConfirmMessgeWnd(
            new()
            {
                Mode = ConfirmDialogType.ConfirmAndCancel,
                Message = text,
                OnClickConfirm = _ => yes(),
            }
        );
}
