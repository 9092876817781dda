/*
 * Lists the shop's multiplier cards, one row each, with a button that uses, drops or buys the
 * card. A click only changes RolePloom.UseMul or opens the purchase window, then Describe fills
 * the grid again. ShutDown sends the final choice to the hall, whose successful reply sets both
 * MultipleNum and UseMul.
 */
using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>
/// Offers the cards that multiply what the lines win. The player can choose one of them, and the hall is told when the
/// window closes.
/// </summary>
[Layout("PloomRes/Prefab/", "Ploom_Multiple")]
public sealed class Ploom_Multiple : BaseWnd
{
    private const byte ShopID = 1;

    [At("Grid")] private readonly Grid m_Grid = null!;
    [At("Item")] private readonly Node m_Item = null!;
    [At("Tip/TipMul")] private readonly Label m_TipMul = null!;
    [At("Tip/Label")] private readonly Label m_TipText = null!;

    /// <summary>Item ID of the card whose description is shown.</summary>
    private uint m_DescribedCard;

    protected override bool IsPopUp => true;

    private static RolePloom Table => RolePloom.Instance;

    private static tagShopConfig? Shop => FishConfig.Instance.m_ShopInfo.ShopMap.GetValueOrDefault(ShopID);

    public override void ShutDown()
    {
        // The choice goes out once per closing, even if it is unchanged; without a window object
        // nothing is sent.
        if (m_BaseWndObject is not null)
            Table.RewardMultiple(Table.UseMul);
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        m_DescribedCard = OceanCards.First;
        // A purchase changes the held counts, so item changes redraw the rows.
        Follow<tagItemChangeEvent>(ShowRows);
    }

    private static uint CountOf(uint card) => PlayerRole.Instance.ItemManager.GetItemSum(card, false);

    private void ShowRows()
    {
        // Other goods in the same shop are filtered out. If the shop is missing from the
        // configuration, the grid is filled with an empty list.
        var cards = Shop?.ShopItemMap.Values.Where(static good => OceanCards.Has(good.ItemInfo.ItemID));
        m_Grid.Fill([.. cards ?? []], ShowRow, m_Item);
    }

    private void ShowRow(Node row, tagShopItemConfig good)
    {
        var card = good.ItemInfo.ItemID;
        var held = CountOf(card);
        var multiple = OceanCards.MultipleOf(card);
        // Shop can't be null here, because the rows come from its own ShopItemMap.
        var texts = Shop!.ShopItemStrMap[good.ItemInde];
        var isChosen = multiple == Table.UseMul;
        var isDescribed = card == m_DescribedCard;
        if (isDescribed)
        {
            // The card's picture is named after its multiple.
            m_TipMul.Text = $"x{texts.ItemIcon}";
            m_TipText.Text = StringTable.Instance.GetString(texts.ItemDec);
        }

        row.SetSprite("Picture", texts.ItemIcon);
        row.SetText("Name", StringTable.Instance.GetString(texts.ItemName));
        row.SetText("ItemNum", held.ToString(CultureInfo.InvariantCulture));
        row.At("Selected").Shown = isDescribed;
        row.At("TipSprite").Shown = isDescribed;
        row.OnClick("Picture", () => Describe(card));

        row.At("UseBtn").Need<PushButton>().Look = isChosen ? "button-green" : "button-orange";
        var key = held > 0 ? "UseProps" : "BuyProps";
        // Being chosen outranks the count: a chosen card with none held still reads UnuseProps,
        // not BuyProps.
        if (isChosen)
            key = "UnuseProps";
        row.SetText("UseBtn/Label", StringTable.Instance.GetString(key));
        row.OnClick("UseBtn", UseOrBuy);

        void UseOrBuy()
        {
            // Matches the multiplier that RolePloom starts with, so no card's row should have the
            // multiple 1.
            const int noCard = 1;
            if (isChosen)
                Table.UseMul = noCard;
            else if (held > 0)
                Table.UseMul = multiple;
            else
            {
                const uint count = 1;
                const bool isGuided = false;
                GlobalHallUIMgr.Instance.ShowConfirmBuyWnd(good.ItemInde, ShopID, count, isGuided);
            }
            // The handler keeps the isChosen and held of its own row drawing. Filling the grid
            // again binds handlers with the new values, so a second click on a chosen card drops
            // it.
            Describe(card);
        }
    }

    private void Describe(uint card)
    {
        m_DescribedCard = card;
        ShowRows();
    }
}
