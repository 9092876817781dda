using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Config.ShopItemType;

namespace Dorvane.Client.Shop;

/// <summary>Asks how many of a good the player wants, and buys them. Gold beans are sent to another player.</summary>
[Layout("ExtraRes/UI/Predab/ShopSys/", "ShopSysWndUI1")]
public sealed class ConfirmBuyLogicUI : BaseWnd
{
    private const float TipSeconds = 1.5f;
    private const float LimitSeconds = 2;

    [At("1")] private readonly PushButton m_Ok = null!;
    [At("2")] private readonly PushButton m_Plus = null!;
    [At("3")] private readonly PushButton m_Minus = null!;
    [At("4")] private readonly TextField m_ItemSumLabel = null!;
    [At("5")] private readonly Label m_ItemPriceLabel = null!;
    [At("5/0")] private readonly Sprite m_MoneyTypeSprite = null!;
    [At("6")] private readonly Label m_ItemDescribeLabel = null!;
    [At("7")] private readonly Sprite m_GoodsSprite = null!;
    [At("8")] private readonly Label m_GoodsSum = null!;
    [At("9")] private readonly Label m_ItemName = null!;
    [At("10")] private readonly Node m_FishIcon = null!;
    private readonly LongPress m_Held = new(first: 0.6f, interval: 0.1f);
    private tagShopItemConfig m_Good = new();
    private tagShopItemStr m_Texts = new(0, "", "", "");
    private ShopPrice m_Price;
    private byte m_ShopID;
    private uint m_ItemSum;
    private bool m_IsGuided;
    private bool m_IsOkHeld;

    /// <summary>
    /// True if the plus or minus button was held so long that it repeated its step. Releasing it then doesn't count as
    /// a click.
    /// </summary>
    private bool m_HasRepeated;
    private Action? m_OnSent;
    private (uint UserID, string NickName, byte VipLevel) m_Receiver;

    protected override PanleLayer Layer => PanleLayer.PopWnd4;

    protected override bool IsPopUp => true;

    private static RoleShop Shop => PlayerRole.Instance.ShopManager;

    /// <summary>Whether the good is sent by post or is phone credit. Such prizes are bought one at a time.</summary>
    private bool IsPrize => m_Good.ShopType is SIT_Entity or SIT_PhonePay;

    private uint Most => IsPrize || !m_Good.IsCanPile ? 1 : Math.Max(1, m_Good.MaxShopNum);

    private bool IsGoldBean =>
        FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(m_Good.ItemInfo.ItemID)?.ItemTypeID
        == EItemType.IT_GoldBean;

    /// <summary>
    /// Opens the window for a good. If it is already open, it stays as it is. If the player must share the game before
    /// he can buy the good, the window for that opens instead.
    /// </summary>
    /// <param name="sent">Called when the client has asked the hall to send the gold beans to the receiver.</param>
    public void ShowConfirmBuyWnd(
        byte onlyID,
        byte shopID,
        uint itemSum,
        bool isGuided,
        uint receiver = 0,
        string nickName = "",
        byte vipLevel = 0,
        Action? sent = null
    )
    {
        var shop = FishConfig.Instance.m_ShopInfo.ShopMap.GetValueOrDefault(shopID);
        if (shop is null || !shop.ShopItemMap.TryGetValue(onlyID, out var good))
        {
            // Both IDs in one number: the shop's in the upper byte.
            StrayIds.Instance.Tell("shop item", shopID * 256 + onlyID);
            return;
        }
        if (Shop.IsNeedShare(good.ShopType))
        {
            var prizesBought = PlayerRole.Instance.RoleMe.GetTotalCashSum();
            GlobalHallUIMgr.Instance.ShowExchage(good.ItemInfo.ItemID, prizesBought);
            return;
        }
        if (m_BaseWndObject is not null)
            return;
        m_ShopID = shopID;
        m_Good = good;
        m_Texts = shop.ShopItemStrMap[onlyID];
        m_IsGuided = isGuided;
        m_Receiver = (receiver, nickName, vipLevel);
        m_OnSent = sent;
        m_Price = ShopPrice.Of(good);
        m_ItemSum = Math.Clamp(itemSum, 1, Most);
        OpenUI(OpenUIStyle.ScaleFade);
    }

    protected override void InitAndBindEvent()
    {
        ShowGood();
        BindStep(m_Plus, step: 1);
        BindStep(m_Minus, step: -1);
        BindOk();
        BindAmount();
        // Closes the window after any successful purchase, even if it was made elsewhere.
        Hear<tagShopResultEvent>(e =>
        {
            if (e.Result)
                ShutDown();
        });
    }

    protected override void OnClose() => ShutDown();

    private void ShowGood()
    {
        m_IsOkHeld = false;
        m_HasRepeated = false;
        m_FishIcon.Shown = m_IsGuided;
        m_ItemName.Text = ShopLogicMgr.TextOf(m_Texts.ItemName);
        m_ItemDescribeLabel.Text = m_Texts.ItemDec == m_Texts.ItemName ? "" : ShopLogicMgr.TextOf(m_Texts.ItemDec);
        m_GoodsSprite.Name = m_Texts.ItemIcon;
        m_GoodsSum.Text = $"x {m_Good.ItemInfo.ItemSum}";
        m_GoodsSum.Node.Shown = !IsPrize;
        m_MoneyTypeSprite.Name = m_Price.Icon;
        m_ItemSumLabel.Node.Shown = Most > 1;
        m_Minus.Node.Shown = Most > 1;
        m_Plus.Node.Shown = Most > 1;
        var prizesLeft = PlayerRole.Instance.RoleInfo.GetCanUseCashSum();
        m_Ok.IsEnabled = !IsPrize || prizesLeft > 0;
        SetSum(m_ItemSum);
    }

    private void BindOk()
    {
        m_Ok.Clicked += OnOk;
        // Keeps the typed amount while OK is held down, so that OnOk can tell the player if he can't pay it. Otherwise
        // ReduceLater reduces the amount to what he can pay.
        m_Ok.Pressed += isDown =>
        {
            m_IsOkHeld = isDown;
            if (!isDown)
                ReduceLater();
        };
    }

    private void BindAmount()
    {
        m_ItemSumLabel.Changed += _ => m_ItemPriceLabel.Text = m_Price.Write(TypedSum());
        m_ItemSumLabel.Submitted += _ =>
        {
            ApplyTypedSum();
            if (!m_Price.CanPay(m_ItemSum))
                TellLack();
        };
        m_ItemSumLabel.Left += () =>
        {
            ApplyTypedSum();
            ReduceLater();
        };
    }

    /// <summary>Sets what the plus or minus button does when it is clicked or held.</summary>
    private void BindStep(PushButton button, int step)
    {
        button.Pressed += isDown =>
        {
            if (isDown)
                m_HasRepeated = false;
            // Repeats the step while the button is held, but not for gold beans: these go to another player, so each
            // step needs a click.
            var isRepeating = isDown && !IsGoldBean;
            m_Held.Follow(button, isRepeating, Repeat);
        };
        button.Clicked += () =>
        {
            if (!m_HasRepeated)
                StepOnce();
            m_HasRepeated = false;
        };

        void Repeat()
        {
            m_HasRepeated = true;
            // Stops at the limit without a message. The message that the player can't pay more also closes the window,
            // so only a click shows it.
            if (!TryStep(step))
                m_Held.End();
        }

        void StepOnce()
        {
            if (TryStep(step))
                return;
            // Below the limit, an increase fails only if the player can't pay for it.
            var isUnaffordable = step > 0 && m_ItemSum < Most;
            if (isUnaffordable)
                TellLack();
        }
    }

    /// <summary>
    /// Changes the amount. Returns false if it would leave its limits, or if the player can't pay for an increase.
    /// </summary>
    private bool TryStep(int step)
    {
        var sum = m_ItemSum + step;
        var isInLimits = sum >= 1 && sum <= Most;
        var isAffordable = step < 0 || m_Price.CanPay((uint)sum);
        if (!isInLimits || !isAffordable)
        {
            // Only an increase that failed disables the plus button.
            m_Plus.IsEnabled = step < 0;
            return false;
        }
        SetSum((uint)sum);
        return true;
    }

    /// <summary>Sets the amount, within its limits, and updates the field, the price and the buttons.</summary>
    private void SetSum(uint sum)
    {
        m_ItemSum = Math.Clamp(sum, 1, Most);
        m_ItemSumLabel.Text = $"{m_ItemSum}";
        m_ItemPriceLabel.Text = m_Price.Write(m_ItemSum);
        m_Plus.IsEnabled = m_ItemSum < Most;
        m_Minus.IsEnabled = m_ItemSum > 1;
    }

    /// <summary>Returns the amount in the field, within its limits; 1 if the text isn't a number.</summary>
    private uint TypedSum()
    {
        var isNumber = ulong.TryParse(
            m_ItemSumLabel.Text, NumberStyles.None, CultureInfo.InvariantCulture, out var typed
        );
        return isNumber ? (uint)Math.Clamp(typed, 1, Most) : 1;
    }

    private void ApplyTypedSum() => SetSum(TypedSum());

    /// <summary>In the next frame, reduces the amount to what the player can pay, unless he holds OK down.</summary>
    private void ReduceLater()
    {
        if (m_BaseWndObject is { Stage: { } stage } window)
            stage.Schedule.After(0, window, Reduce);

        void Reduce()
        {
            if (!m_IsOkHeld && !m_Price.CanPay(m_ItemSum))
                SetSum(m_Price.MostAffordable);
        }
    }

    private void TellLack()
    {
        ShutDown();
        m_Price.TellLack();
    }

    private void OnOk()
    {
        if (!m_Price.CanPay(m_ItemSum))
        {
            TellLack();
            return;
        }
        if (IsGoldBean)
        {
            SendGoldBeans();
            return;
        }
        var isOrdered = Shop.ShopItem(m_ShopID, m_Good.ItemInde, m_ItemSum);
        if (isOrdered && m_Good.ShopType == SIT_PhonePay)
            Tip("GlobelShop_Shop_phone", TipSeconds);
        ShutDown();
    }

    private void SendGoldBeans()
    {
        var limits = FishConfig.Instance.m_FishRecharge;
        // 0 means that there is no upper limit.
        if (limits.SendGoldBeanMaxNum != 0 && m_ItemSum > limits.SendGoldBeanMaxNum)
        {
            Tip("Send_Gold_Fail", LimitSeconds, Utility.NumberToStr(limits.SendGoldBeanMaxNum));
            return;
        }
        if (m_ItemSum < limits.SendGoldBeanMinNum)
        {
            Tip("Send_Gold_Fail1", LimitSeconds, Utility.NumberToStr(limits.SendGoldBeanMinNum));
            return;
        }
        PlayerRole.Instance.ItemManager.SendGoldBean(
            m_Receiver.UserID, m_Good.ItemInfo.ItemID, m_ItemSum, m_Receiver.NickName, m_Receiver.VipLevel
        );
        m_OnSent?.Invoke();
        ShutDown();
    }
}
