using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.FishPool;

/// <summary>
/// Lets the player choose how much of his fish to sell. Chosen amounts add up, but "all" replaces them.
/// </summary>
[Layout("TamselRes/Prefab/", "FishSell")]
public sealed class TamselSell : BaseWnd
{
    private const byte SellAll = 4;

    [At("Center/MyWeight")] private readonly Label m_MyWeight = null!;
    [At("Center/SellNum")] private readonly Label m_SellNum = null!;
    [At("Center/GetNum")] private readonly Label m_GetNum = null!;
    [At("Center/Grid")] private readonly Grid m_Grid = null!;
    [At("Center/ConfirmBtn")] private readonly PushButton m_Confirm = null!;

    private AmountPanel m_BuyConfirmPanel = null!;

    /// <summary>The amount chosen so far, in grams.</summary>
    private long m_SellFishNum;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    private static RoleTamsel Pool => RoleTamsel.Instance;

    private static tagTamselConfig Rules => RoleTamsel.Config;

    private static uint Rate => Math.Max(1, Rules.FishRate);

    private static long Box => Pool.Sellable;

    protected override void InitAndBindEvent()
    {
        var window = m_BaseWndObject!;
        m_BuyConfirmPanel = new(window.At("Center/BuyConfirm"), units => Choose((long)units));
        window.OnClick("Center/CloseBtn", OnClose);
        window.OnClick("Center/ResetBtn", () => Show(0));
        m_Confirm.Clicked += () =>
        {
            if (m_SellFishNum == 0)
                Tip("Tamsel_ShopTips4", 2);
            else if (Pool.OnSellFish((uint)(m_SellFishNum * Rate)))
                m_Confirm.Await(Pool.Reply);
        };
        m_Grid.Fill(
            [.. Rules.Tamsel_SellFishDict.Values.OrderBy(static option => option.ID)],
            (row, option) =>
            {
                row.SetSprite("Icon", "Pool/" + option.SellIcon);
                row.SetText("Name", option.SellName);
                row.OnClick(() =>
                {
                    if (option.ID == SellAll)
                        ChooseAll();
                    else
                        Choose(option.SellNum);
                });
            },
            window.At("Center/Option")
        );
        Follow<TamselChanged>(() =>
        {
            m_MyWeight.Text = StringTable.Instance.GetString("MyWeightNow") + Pool.GetWeightStr(true, 0);
            // The fish may have become lighter: no more can be sold than is left.
            Show(Math.Min(m_SellFishNum, Math.Max(0, Box / Rate)));
        });
        window.At("Center/Kept").Shown = Rules.FirstGold > 0;
        window.SetText(
            "Center/Kept",
            StringTable.Instance.GetString("Tamsel_Kept", Pool.GetWeightStr(false, Rules.FirstGold))
        );
        Show(0);
    }

    private void Choose(long grams)
    {
        if (grams == 0)
        {
            m_BuyConfirmPanel.Show();
            return;
        }
        if (Box / Rate < m_SellFishNum + grams)
        {
            var left = Box - m_SellFishNum * Rate;
            if (left <= 0)
            {
                Tip("Tamsel_SellFailur3", 2);
                return;
            }
            grams = Math.Min(grams, left / Rate);
            Tip("Tamsel_SellFailur5", 2);
        }
        var total = m_SellFishNum + grams;
        if (total < Rules.SellMiniNum / Rate)
            Tip("Tamsel_SellFailur2", 2, Pool.GetWeightStr(false, Rules.SellMiniNum));
        else if (Rules.SellMaxNum / Rate < total)
            Tip("Tamsel_SellFailur4", 2, Pool.GetWeightStr(false, Rules.SellMaxNum));
        else
        {
            m_BuyConfirmPanel.Hide();
            Show(total);
        }
    }

    private void ChooseAll()
    {
        var grams = Box / Rate;
        if (grams < Rules.SellMiniNum / Rate)
            Tip("Tamsel_SellFailur2", 2, Pool.GetWeightStr(false, Rules.SellMiniNum));
        else
            Show(Math.Min(grams, Rules.SellMaxNum / Rate));
    }

    private void Show(long grams)
    {
        m_SellFishNum = grams;
        m_SellNum.Text = (grams / 1000m).ToString("0.###", CultureInfo.InvariantCulture);
        m_GetNum.Text = Money.Harvest.Write(grams * Rate);
    }
}
