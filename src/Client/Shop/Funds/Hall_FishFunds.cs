using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop.Funds;

/// <summary>
/// Shows the growth fund with the gifts of all its days. One button buys the fund; once the player has the fund, it
/// collects today's gift.
/// </summary>
[Layout("HallRes/", "FundsWnd")]
public sealed class Hall_FishFunds : BaseWnd
{
    [At("BtnClose")] private readonly PushButton m_Close = null!;
    [At("BuyBtn")] private readonly PushButton m_BuyBtn = null!;
    [At("BuyBtn/Label")] private readonly Label m_BuyBtnLabel = null!;
    [At("AllReward/Day1/Label")] private readonly Label m_Day1RewardNum = null!;
    [At("AllReward/Day1")] private readonly Node m_FirstDay = null!;
    [At("AllReward/ScrollView/1")] private readonly Grid m_Days = null!;
    [At("bg/FundTip1")] private readonly Label m_Tip = null!;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    private static RoleFunds Fund => PlayerRole.Instance.RoleFunds;

    private static SRechargeInfo? Offer => Offers.Find(ERechargeType.FundCard);

    protected override void InitAndBindEvent()
    {
        m_Close.Clicked += ShutDown;
        m_BuyBtn.Clicked += BuyOrCollect;
        Follow<FundsWndRefreshUI>(RefresUI);
        Hear<OffersChanged>(_ => RefresUI());
        // Raised when a new day begins, which brings a new gift.
        Hear<tagOnlineRewardChangeEvent>(_ => RefresUI());
    }

    private void BuyOrCollect()
    {
        if (Fund.IsBuyFunds())
        {
            var isSent = Fund.OnTakeFundReward();
            m_BuyBtn.Await<LC_Pkt_TakeFundReward>(isSent);
        }
        else if (Offer is { } offer)
        {
            GlobalHallUIMgr.Instance.ShowRechargeWnd(offer.RechargeID);
        }
    }

    private void RefresUI()
    {
        ShowButton();
        if (Offer is not { } offer)
            return;
        var rewards = FishConfig.Instance.m_fishFundsConfig.FundsRewardInfo;
        if (rewards is not { Count: > 0 })
            return;
        if (Fund.IsBuyFunds())
        {
            var day = Math.Clamp(Fund.GetNowDay() + 1, 1, rewards.Count);
            m_Tip.Text = StringTable.Instance.GetString("FundTip2", day, rewards.Count);
        }
        else
        {
            m_Tip.Text = StringTable.Instance.GetString("FundTip1", offer.PriceString);
        }
        ShowGifts(rewards);
    }

    private void ShowButton()
    {
        var text = "Buy";
        var isTaken = false;
        if (Fund.IsBuyFunds())
        {
            isTaken = Fund.IsToDayHaveGet();
            text = isTaken ? "Collected" : "Collect_Reward";
        }
        m_BuyBtnLabel.Text = StringTable.Instance.GetString(text);
        m_BuyBtn.IsEnabled = !isTaken;
    }

    /// <summary>Shows the gift of the first day at the top, and those of the other days in the list.</summary>
    private void ShowGifts(IReadOnlyList<uint> rewards)
    {
        var firstGifts = Grants.Of(rewards[0]);
        if (firstGifts.Count > 0)
        {
            m_Day1RewardNum.Text = firstGifts[0].Amount;
            ShowMark(m_FirstDay, day: 0);
        }

        var otherDays = Enumerable.Range(1, rewards.Count - 1);
        m_Days.Fill([.. otherDays], (row, day) => ShowGift(row, day, rewards[day]));
    }

    /// <param name="day">0 for the first day.</param>
    private static void ShowGift(Node row, int day, uint rewardID)
    {
        var gifts = Grants.Of(rewardID);
        if (gifts.Count == 0)
            return;
        var gift = gifts[0];
        row.SetSprite("ItemIcon", gift.Item.ItemIcon);
        row.SetText("ItemDes", StringTable.Instance.GetString("DayN", day + 1));
        row.SetText("ItemPrice", gift.Amount);
        ShowMark(row, day);
    }

    /// <summary>
    /// Marks a day's gift as collected or missed, and today's gift as today's. Shows no marks until the player has
    /// bought the fund.
    /// </summary>
    private static void ShowMark(Node entry, int day)
    {
        var isTaken = Fund.IsCheckByDay((byte)day);
        var isOver = isTaken || day < Fund.GetNowDay();
        entry.At("GetSign").Shown = Fund.IsBuyFunds() && isOver;
        entry.SetSprite("GetSign", isTaken ? "FundWndHaveGet" : "FundWndHaveOver");
        entry.At("Today").Shown = Fund.IsBuyFunds() && day == Fund.GetNowDay();
    }
}
