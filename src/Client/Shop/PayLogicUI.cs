/*
 * Runs the window in which the player picks an offer to pay for. ShowPayWndUI stores the wanted
 * tab and layout and opens the window; Init then supplies the layout, and InitAndBindEvent builds
 * the tabs and subscribes to changes. A change of tab or of the offers refills the grid, and each
 * row starts its own purchase through OfferRow.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop;

/// <summary>Sells diamonds and gold, and shows how far it is to the next VIP level.</summary>
[Layout("ExtraRes/UI/Predab/ShopSys/", "ShopSysWndUI2")]
public sealed class PayLogicUI : BaseWnd
{
    /// <summary>
    /// A button's index is used both as PayType and as ERechargeType, so the order of the buttons
    /// must match the values of both.
    /// </summary>
    [At("0/{0}", 2)] private readonly Node[] m_TopBtn = null!;
    [At("1/1")] private readonly Grid m_Grid = null!;
    [At("HaveNone")] private readonly Node m_HaveNone = null!;
    [At("3/0")] private readonly Gauge m_Vip = null!;
    [At("3/1")] private readonly PushButton m_VipButton = null!;
    [At("3/2")] private readonly Label m_CurVip = null!;
    [At("3/3")] private readonly Label m_NextVip = null!;
    private Tabs m_Tabs = null!;
    private PayType m_PayType;
    private Node? m_Template;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    /// <summary>Opens the window. If it is already open, it stays as it is.</summary>
    /// <param name="template">A sub-game's own layout with the same parts; null for the usual one.</param>
    public void ShowPayWndUI(PayType type, Node? template)
    {
        if (m_BaseWndObject is not null)
            return;
        // Both fields must be set before OpenUI, because Init and InitAndBindEvent read them.
        m_PayType = type;
        m_Template = template;
        OpenUI(OpenUIStyle.None);
    }

    protected override Node? Init() => m_Template ?? base.Init();

    protected override void InitAndBindEvent()
    {
        m_Tabs = new(m_TopBtn) { Chosen = (int)m_PayType };
        m_Tabs.Changed += _ => SetScrollViewDate();
        m_VipButton.Clicked += () =>
        {
            OnClose();
            GlobalHallUIMgr.Instance.ShowVipWnd();
        };
        Follow<OffersChanged>(SetScrollViewDate);
        Follow<tagRoleVipChangeEvent>(RefreshVip);
        // The level comes from RoleMe and the progress from RoleVip, so a change of either redraws
        // both.
        Hear<tagRoleChangeEvent>(_ => RefreshVip());
    }

    protected override void OnClose()
    {
        ShutDown();
        // Lets the player start another purchase; one in progress still runs to its end.
        PayManager.Instance.EndPay();
    }

    private void SetScrollViewDate()
    {
        var type = (ERechargeType)m_Tabs.Chosen;
        var offers = Offers.Of(type);
        m_Grid.Fill(offers, OfferRow.Show);
        m_HaveNone.Shown = offers.Count == 0;
        // The list can be empty although Find returns an offer of this type; that case gets
        // Shop_Empty.
        var whyNone = Offers.Find(type) is null ? "Shop_NoOffers" : "Shop_Empty";
        m_HaveNone.SetText("Label", StringTable.Instance.GetString(whyNone));
    }

    private void RefreshVip()
    {
        var vip = PlayerRole.Instance.RoleVip;
        m_CurVip.Text = $"VIP{PlayerRole.Instance.RoleMe.GetVipLevel()}";
        m_NextVip.Text = $"{vip.NextLevel}";
        m_Vip.Value = vip.Progress;
    }
}
