/*
 * Keeps the chosen country in the static RoleShop.Nation, which outlives the window and also sets
 * the language in the address of ExchangeShop.ShowHelp. Show stores the prize before it opens the
 * window, and confirming buys one piece of it.
 */
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop.Exchange;

/// <summary>
/// Lets the player choose the country in whose currency a prize is paid. The options are named as the web site names
/// the countries. This window is never opened.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "NationSelect")]
public sealed class NationSelect : BaseWnd
{
    /// <summary>
    /// Used while RoleShop.Nation is empty. It must equal the name of an option's node, or neither
    /// option is marked.
    /// </summary>
    private const string Usual = "Indonesian";

    [At("0")] private readonly PushButton m_Close = null!;
    [At("1")] private readonly Node m_First = null!;
    [At("2")] private readonly Node m_Second = null!;
    [At("3")] private readonly PushButton m_Confirm = null!;
    [At("4")] private readonly PushButton m_Help = null!;
    private byte m_ShopID;
    private byte m_OnlyID;

    protected override PanleLayer Layer => PanleLayer.PopWnd3;

    private Node[] Nations => [m_First, m_Second];

    public void Show(byte shop, byte item)
    {
        m_ShopID = shop;
        m_OnlyID = item;
        OpenUI(OpenUIStyle.None);
    }

    protected override void InitAndBindEvent()
    {
        m_Close.Clicked += ShutDown;
        m_Confirm.Clicked += () =>
        {
            ShutDown();
            PlayerRole.Instance.ShopManager.ShopItem(m_ShopID, m_OnlyID, itemSum: 1);
        };
        m_Help.Clicked += ExchangeShop.ShowHelp;
        foreach (var nation in Nations)
            nation.OnClick(() => SetNationSelected(nation.Name));
        var chosen = RoleShop.Nation;
        SetNationSelected(chosen.Length > 0 ? chosen : Usual);
    }

    private void SetNationSelected(string name)
    {
        // Takes effect at the click and not on confirmation, so closing the window keeps the new
        // choice.
        RoleShop.Nation = name;
        // Redraws both options, so that the mark also leaves the one chosen before.
        foreach (var nation in Nations)
            nation.SetSprite("Sprite", nation.Name == name ? "choice-on" : "choice");
    }
}
