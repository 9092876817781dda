using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Client.Shop;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Lobby.NameCards.CardsParentUIType;

namespace Dorvane.Client.Lobby.NameCards;

/// <summary>
/// The gifts on a name card. The player's own card shows how many of each he has received; on the card of another
/// player, a click sends one.
/// </summary>
internal sealed class NameCardGifts(
    Node page,
    uint playerID,
    CardsParentUIType parent,
    Func<RoleBase?> owner,
    Action close
)
{
    private const int FirstSlot = 7;
    private const int SlotCount = 5;
    private const byte BeanShop = 1;
    private const float GlowSeconds = 0.4f;

    private readonly ConfirmBuyLogicUI m_ConfirmBryWnd = new();

    private static PlayerRole Player => PlayerRole.Instance;

    private static tagCharmConfig Rules => FishConfig.Instance.m_CharmInfo;

    private bool IsMySelf => playerID == Player.RoleMe.GetUserID();

    private bool IsFriend => parent is Friend_Head or FriendOther_Head;

    public void Show()
    {
        var gifts = Math.Min(Rules.CharmMaxItem, Rules.CharmIndexMap.Count);
        // The last slot is for gold beans, which only friends can get.
        var hasBeans = IsFriend && ServerSetting.Instance.IsShowSystem(GameSystem.NameCardGoldBean);
        var slots = hasBeans ? SlotCount : SlotCount - 1;
        for (var i = 0; i < SlotCount; i++)
        {
            var slot = page[FirstSlot + i];
            slot.Shown = i < gifts && i < slots;
            if (slot.Shown)
                ShowSlot(slot, Rules.CharmIndexMap.GetAt(i).Value);
        }
    }

    public void ShutDown() => m_ConfirmBryWnd.ShutDown();

    private void ShowSlot(Node slot, tagCharmOnce gift)
    {
        slot.SetSprite("Icon", gift.PicName);
        if (IsMySelf)
        {
            var received = Player.RoleMe.GetCharmInfo().ElementAtOrDefault(gift.Index);
            slot.SetText("Sum", $"{received}");
            slot.At("Price").Shown = false;
        }
        else
        {
            // How many the player can send, including those that he can buy. If there are none, the price is shown.
            var available = Player.ItemManager.GetItemSum(gift.ItemID, isConvert: true);
            slot.SetText("Sum", available > 0 ? $"{available}" : "");
            slot.At("Price").Shown = available == 0;
        }
        var price = PriceOf(gift);
        slot.SetText("Price", price.Tag);
        slot.SetSprite("Price/0", price.Icon);
        slot.OnClick(() => OnSendGift(slot, gift));
    }

    private static ShopPrice PriceOf(tagCharmOnce gift)
    {
        if (BeanOf(gift) is { } bean)
            return ShopPrice.Of(bean);
        var good = new tagShopItemConfig
        {
            PriceGlobel = gift.UserGlobel,
            PriceMabel = gift.UserMedal,
            PriceCurrey = gift.UserCurrcey,
        };
        return ShopPrice.Of(good);
    }

    /// <summary>The shop's offer for a gold bean; null for other gifts, or if the shop doesn't sell it.</summary>
    private static tagShopItemConfig? BeanOf(tagCharmOnce gift)
    {
        var item = FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(gift.ItemID);
        if (item?.ItemTypeID != EItemType.IT_GoldBean || !JBPSetting.ShowJBP(gift.ItemID))
            return null;
        var shop = FishConfig.Instance.m_ShopInfo.ShopMap.GetValueOrDefault(BeanShop);
        return shop?.ShopItemMap.Values.FirstOrDefault(good => good.ItemInfo.ItemID == gift.ItemID);
    }

    private void OnSendGift(Node slot, tagCharmOnce gift)
    {
        if (IsMySelf)
            return;
        if (Player.RoleMe.GetVipLevel() < Rules.UnLockGoldBeanVip)
            GlobalHallUIMgr.Instance.Tip("GoldBeanIsNotVipLockeD", 2, Rules.UnLockGoldBeanVip);
        else if (BeanOf(gift) is { } bean)
            SendBean(slot, gift, bean);
        else
            SendGift(slot, gift);
    }

    /// <summary>
    /// Buys and sends a gold bean. For a friend, a window asks for confirmation first, and nothing is sent before that.
    /// </summary>
    private void SendBean(Node slot, tagCharmOnce gift, tagShopItemConfig bean)
    {
        var nickName = owner()?.GetNickName() ?? "";
        var vipLevel = owner()?.GetVipLevel() ?? 0;
        var price = ShopPrice.Of(bean);
        if (!price.CanPay(1))
        {
            price.TellLack();
            return;
        }
        if (IsFriend)
        {
            m_ConfirmBryWnd.ShowConfirmBuyWnd(
                bean.ItemInde,
                BeanShop,
                itemSum: 1,
                isGuided: false,
                playerID,
                nickName,
                vipLevel,
                sent: () => SendGift(slot, gift)
            );
            return;
        }
        Player.ItemManager.SendGoldBean(playerID, gift.ItemID, 1, nickName, vipLevel);
        SendGift(slot, gift);
        close();
    }

    /// <summary>
    /// Sends a gift. It costs items from the bag or, if there are too few, gold, diamonds and red packets together.
    /// </summary>
    private void SendGift(Node slot, tagCharmOnce gift)
    {
        var owned = Player.ItemManager.GetItemSum(gift.ItemID, isConvert: false);
        if (owned < gift.ItemSum)
        {
            if (!CheckMoney(gift))
                return;
        }
        var isSent = Player.CharmManager.AddTargetCharm(playerID, gift.Index, 1);
        if (!isSent)
        {
            GlobalHallUIMgr.Instance.Tip("Charm_Field", 0.5f);
            return;
        }
        slot.Need<PushButton>().Await<LC_Cmd_ChangeRoleCharmResult>(pause: ButtonVerbs.Moment);
        // In a fish room, the gift's animation at the table plays the sound.
        if (parent != Scene_Head)
            GlobalAudioMgr.Instance.PlayCharmMusic(OrdianryMusic.m_Gift0 + gift.Index);
        var glow = slot.At("Icon").CopyUnder(slot);
        TweenControl.TweenScaleEffect(glow, GlowSeconds, from_rate: 1, to_rate: 1.8f, isfrom: true, 0);
        RunningClient.Current.Stage.Schedule.After(GlowSeconds, glow, glow.Drop);
    }

    /// <summary>
    /// Whether the player has enough money of each kind that a gift costs. If not, tells him what he lacks.
    /// </summary>
    private static bool CheckMoney(tagCharmOnce gift)
    {
        ShopPrice[] prices =
        [
            new(EItemType.IT_Globel, gift.UserGlobel),
            new(EItemType.IT_Currey, gift.UserCurrcey),
            new(EItemType.IT_Medal, gift.UserMedal),
        ];
        foreach (var price in prices)
        {
            if (price.CanPay(1))
                continue;
            price.TellLack();
            return false;
        }
        return true;
    }
}
