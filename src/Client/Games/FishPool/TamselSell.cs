using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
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

    /// <summary>Gold that a gram of fish is worth.</summary>
    private static uint GoldPerGram => Math.Max(1, Rules.FishRate);

    private static long SellableGold => Pool.Sellable;

    /// <summary>Smallest and largest weight that can be sold at once. The rules give them in gold.</summary>
    private static long LeastGrams => Rules.SellMiniNum / GoldPerGram;

    private static long MostGrams => Rules.SellMaxNum / GoldPerGram;

    /// <summary>Whether no gold is left to choose, not even a remainder that is worth less than a gram.</summary>
    private bool IsAllChosen => m_SellFishNum * GoldPerGram >= SellableGold;

    protected override void InitAndBindEvent()
    {
        var window = m_BaseWndObject!;
        m_BuyConfirmPanel = new(window.At("Center/BuyConfirm"), units => Choose((long)units));
        window.OnClick("Center/CloseBtn", OnClose);
        window.OnClick("Center/ResetBtn", () => Show(0));
        m_Confirm.Clicked += Sell;
        var options = Rules.Tamsel_SellFishDict.Values.OrderBy(static option => option.ID);
        m_Grid.Fill([.. options], ShowOption, window.At("Center/Option"));
        Follow<TamselChanged>(ShowWeight);
        var kept = Pool.GetWeightStr(isMine: false, Rules.FirstGold);
        window.At("Center/Kept").Shown = Rules.FirstGold > 0;
        window.SetText("Center/Kept", StringTable.Instance.GetString("Tamsel_Kept", kept));
        Show(0);
    }

    private void ShowOption(Node row, tagTamsel_SellFish option)
    {
        row.SetSprite("Icon", "Pool/" + option.SellIcon);
        row.SetText("Name", option.SellName);
        if (option.ID == SellAll)
            row.OnClick(ChooseAll);
        else
            row.OnClick(() => Choose(option.SellNum));
    }

    private void ShowWeight()
    {
        m_MyWeight.Text = StringTable.Instance.GetString("MyWeightNow") + Pool.GetWeightStr(isMine: true, goldNum: 0);
        // The fish may have become lighter: no more can be sold than is left.
        var sellableGrams = Math.Max(0, SellableGold / GoldPerGram);
        Show(Math.Min(m_SellFishNum, sellableGrams));
    }

    private void Sell()
    {
        if (m_SellFishNum == 0)
        {
            Tip("Tamsel_ShopTips4", 2);
            return;
        }
        var gold = (uint)(m_SellFishNum * GoldPerGram);
        if (Pool.OnSellFish(gold))
            m_Confirm.Await(Pool.Reply);
    }

    /// <param name="grams">The weight to add; 0 to let the player enter one.</param>
    private void Choose(long grams)
    {
        if (grams == 0)
        {
            m_BuyConfirmPanel.Show();
            return;
        }
        var totalGrams = m_SellFishNum + grams;
        var sellableGrams = SellableGold / GoldPerGram;
        if (totalGrams > sellableGrams)
        {
            if (IsAllChosen)
            {
                Tip("Tamsel_SellFailur3", 2);
                return;
            }
            // Chooses all whole grams that are left. There may be none, if only less than a gram is.
            totalGrams = sellableGrams;
            Tip("Tamsel_SellFailur5", 2);
        }
        if (totalGrams < LeastGrams)
            Tip("Tamsel_SellFailur2", 2, Pool.GetWeightStr(isMine: false, Rules.SellMiniNum));
        else if (totalGrams > MostGrams)
            Tip("Tamsel_SellFailur4", 2, Pool.GetWeightStr(isMine: false, Rules.SellMaxNum));
        else
        {
            m_BuyConfirmPanel.Hide();
            Show(totalGrams);
        }
    }

    private void ChooseAll()
    {
        var grams = SellableGold / GoldPerGram;
        if (grams < LeastGrams)
            Tip("Tamsel_SellFailur2", 2, Pool.GetWeightStr(isMine: false, Rules.SellMiniNum));
        else
            Show(Math.Min(grams, MostGrams));
    }

    private void Show(long grams)
    {
        m_SellFishNum = grams;
        m_SellNum.Text = (grams / 1000m).ToString("0.###", CultureInfo.InvariantCulture);
        m_GetNum.Text = Money.Harvest.Write(grams * GoldPerGram);
    }
}
