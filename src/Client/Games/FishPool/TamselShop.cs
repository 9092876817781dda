/*
 * Collects an amount of feed, then has the pool buy it. A click on a pack and an amount typed into
 * the panel both go through Choose, which checks the new total and passes it to ShowChoice to be
 * stored in m_BuyNum. Feed checks the minimum and opens a question; only its confirm button calls
 * Buy, which sends the order. Amounts are kept in units of feed, while the rules, the pool's order
 * and the weight texts use gold, so GoldPerUnit converts between them.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Client.Shop;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.FishPool;

/// <summary>Lets the player buy feed for the fish that he is visiting. Chosen packs add up.</summary>
[Layout("TamselRes/Prefab/", "TamselShop")]
public sealed class TamselShop : BaseWnd
{
    [At("Center/Coin/Label")] private readonly Label m_CoinNum = null!;
    [At("Center/SelectFeed/FeedWeight")] private readonly Label m_SelectFeedWeight = null!;
    [At("Center/SelectFeed/GoldNum")] private readonly Label m_SelectGoldNum = null!;
    [At("Center/SelectFeed/TaxFeed")] private readonly Label m_SelectTaxFeed = null!;
    [At("Center/Grid")] private readonly Grid m_Grid = null!;
    [At("Center/BuyTips")] private readonly Node m_BuyTipsPanel = null!;
    [At("Center/BuyTips/Label")] private readonly Label m_BuyTipsLabel = null!;

    private AmountPanel m_BuyConfirmPanel = null!;

    /// <summary>Units of feed chosen so far.</summary>
    private uint m_BuyNum;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    private static RoleTamsel Pool => RoleTamsel.Instance;

    private static tagTamselConfig Rules => RoleTamsel.Config;

    /// <summary>Price of a unit of feed, in gold.</summary>
    private static uint GoldPerUnit => Math.Max(1, Rules.FeedRate);

    protected override void InitAndBindEvent()
    {
        var window = m_BaseWndObject!;
        // Must exist before a pack can be clicked, since Choose shows and hides it.
        m_BuyConfirmPanel = new(window.At("Center/BuyConfirm"), Choose);
        var least = Pool.GetWeightStr(isMine: false, Rules.FeedMinNum);
        // FishRate is gold per gram, so a rate of 5 gives 5000 per kilo. The decimal keeps a high
        // rate from overflowing 32 bits.
        var goldPerKilo = Utility.NumberToStr(1000 * (decimal)Rules.FishRate);
        window.SetText("Center/SelectFeed/FeedDescrib", StringTable.Instance.GetString("Tamsel_ShopTips", least));
        window.SetText("Center/SelectFeed/Tips", StringTable.Instance.GetString("Tamsel_ShopTips3", goldPerKilo));
        window.OnClick("Center/CloseBtn", OnClose);
        window.OnClick("Center/FeedBtn", Feed);
        window.OnClick("Center/ResetBtn", Reset);
        window.OnClick("Center/Coin/CoinBtn", static () => GlobalHallUIMgr.Instance.ShowPayWnd(PayType.Gold));
        window.OnClick("Center/BuyTips/CancelBtn", () => m_BuyTipsPanel.Shown = false);
        window.OnClick("Center/BuyTips/ConfirmBtn", Buy);
        // Sorted by ID because a dictionary promises no order of its own.
        var packs = Rules.Tamsel_FeedShopDict.Values.OrderBy(static pack => pack.ID);
        m_Grid.Fill([.. packs], ShowPack, window.At("Center/Pack"));
        Follow<tagRoleChangeEvent>(ShowGold);
        Hear<GoldBought>(_ => CoinFlight.To(Stage.PlaceOf(m_CoinNum.Node)));
        Reset();
    }

    private void ShowPack(Node row, tagTamsel_FeedShop pack)
    {
        row.SetSprite("Icon", "Pool/" + pack.FeedIcon);
        row.SetText("Name", pack.FeedName);
        // A pack without an amount lets the player enter one.
        var isOwnAmount = pack.FeedNum == 0;
        // The cast comes before the multiplication, so the product is computed in 64 bits: 500
        // units at 10 gold give 5000.
        var gold = (long)pack.FeedNum * GoldPerUnit;
        var weight = isOwnAmount ? "" : Pool.GetWeightStr(isMine: false, gold);
        row.SetText("Weight", weight);
        row.OnClick(() => Choose(pack.FeedNum));
    }

    private void Buy()
    {
        m_BuyTipsPanel.Shown = false;
        // The product stays within FeedMaxNum, because Choose caps the units. The button waits for
        // the reply only if OnFeedFish returns true.
        if (Pool.OnFeedFish(m_BuyNum * GoldPerUnit))
            m_BaseWndObject!.At("Center/FeedBtn").Need<PushButton>().Await(Pool.Reply);
    }

    private void Reset()
    {
        m_BuyNum = 0;
        m_SelectFeedWeight.Text = "0kg";
        m_SelectTaxFeed.Text = "0kg";
        m_SelectGoldNum.Text = "0" + StringTable.Instance.GetString("GoldCoin");
    }

    /// <param name="units">The feed to add; 0 to let the player enter an amount.</param>
    private void Choose(ulong units)
    {
        // The checks apply to the whole new total, not just to the added units. With FeedMaxNum
        // 1005 and 10 gold per unit, mostUnits is 100: if 80 are chosen, a pack of 30 makes 110
        // and is refused, and the 80 stay chosen.
        var total = m_BuyNum + units;
        var mostUnits = Rules.FeedMaxNum / GoldPerUnit;
        if (units == 0)
            m_BuyConfirmPanel.Show();
        else if (total > mostUnits)
            Tip("Tamsel_Feedfaulue2", 2, Pool.GetWeightStr(isMine: false, Rules.FeedMaxNum));
        else if (PlayerRole.Instance.RoleMe.GetGlobel() < GoldPerUnit * total)
            GlobalEffectMgr.Instance.ShowMessageBox("金币", MssageType.GoldLack_Msg_4, roomId: 0, exData: 0);
        else
        {
            // Hidden only once the amount is accepted; after a refusal an open panel stays, so
            // that the player can enter another amount.
            m_BuyConfirmPanel.Hide();
            ShowChoice((uint)total);
        }
    }

    private void ShowGold() => m_CoinNum.Text = Utility.NumberToStr(PlayerRole.Instance.RoleMe.GetGlobel());

    private void ShowChoice(uint units)
    {
        // Widened to 64 bits before multiplying. The weight is worked out from this gold, but
        // GetTaxRate takes the units.
        var gold = (ulong)units * GoldPerUnit;
        m_BuyNum = units;
        m_SelectFeedWeight.Text = StringTable.Instance.GetString("Feed") + Pool.GetWeightStr(isMine: false, (long)gold);
        m_SelectTaxFeed.Text = Pool.GetTaxRate(units);
        m_SelectGoldNum.Text = Utility.NumberToStr(gold) + StringTable.Instance.GetString("GoldCoin");
    }

    private void Feed()
    {
        // The minimum is checked here and not in Choose, so that small packs can add up to it.
        // With FeedMinNum 1000 and 10 gold per unit, 60 units are refused, but 60 + 40 pass.
        var leastUnits = Rules.FeedMinNum / GoldPerUnit;
        if (m_BuyNum < leastUnits)
        {
            Tip("Tamsel_Feedfaulue", 2, Pool.GetWeightStr(isMine: false, Rules.FeedMinNum));
            return;
        }
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_BtnMusic);
        var owner = Pool.curTamsel?.dwGameID;
        m_BuyTipsLabel.Text = StringTable.Instance.GetString("Tamsel_ShopTips2", owner, Pool.GetTaxRateGet(m_BuyNum));
        m_BuyTipsPanel.Shown = true;
    }
}
