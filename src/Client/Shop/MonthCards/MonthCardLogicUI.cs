using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop.MonthCards;

/// <summary>
/// Shows what the two month cards are worth. Each has one button, which buys the card; once the player has the card, it
/// collects today's gift.
/// </summary>
[Layout("ExtraRes/UI/Predab/Vip/", "MonthCardWnd")]
public sealed class MonthCardLogicUI : BaseWnd
{
    private const int DaysOfMonth = 30;
    private const float TipSeconds = 3;

    [At("DianmondItem")] private readonly Node m_Diamond = null!;
    [At("PlatinumItem")] private readonly Node m_Platinum = null!;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    private static RoleMonthCard Cards => PlayerRole.Instance.RoleMonthCard;

    /// <summary>Buys a month card. Its ID is also the <see cref="ERechargeType"/> of the offer that sells it.</summary>
    public static void BuyMonthCard(uint monthCardRechargeType)
    {
        if (Offers.Find((ERechargeType)monthCardRechargeType) is { } offer)
            GlobalHallUIMgr.Instance.ShowRechargeWnd(offer.RechargeID);
    }

    protected override void InitAndBindEvent()
    {
        Follow<OffersChanged>(ShowCards);
        Hear<tagRoleMonthCardChangeEvent>(_ => UpdateMonthCardData());
        Hear<tagRoleMonthCardRewardEvent>(_ => UpdateMonthCardData());
        // Raised when a new day begins, which brings a new gift.
        Hear<tagOnlineRewardChangeEvent>(_ => UpdateMonthCardData());
    }

    protected override void OnClose() => ShutDown();

    private void ShowCards()
    {
        ShowWorth(m_Diamond, ERechargeType.MonthCard2);
        ShowWorth(m_Platinum, ERechargeType.MonthCard);
        UpdateMonthCardData();
    }

    private void UpdateMonthCardData()
    {
        ShowButton(m_Diamond, ERechargeType.MonthCard2);
        ShowButton(m_Platinum, ERechargeType.MonthCard);
    }

    /// <summary>Shows what a card brings at once, what it brings each day, and the total over a month.</summary>
    private static void ShowWorth(Node card, ERechargeType type)
    {
        var dailyReward = CardOf(type).OnceDayRewardID;
        if (FishConfig.Instance.GetRewardOnceByID(dailyReward) is not { } reward)
            return;
        var total = 0L;
        if (Offers.Find(type) is { } offer)
        {
            total = offer.Number;
            card.SetText("PriceLabel", offer.PriceString);
            card.SetText("Grid/GetItem/Num", Utility.NumberToStr(offer.Number));
        }
        // If the daily reward has several items, the card shows the amount of the last one.
        foreach (var gift in reward.RewardItemVec)
        {
            if (!FishConfig.Instance.m_ItemInfo.m_ItemMap.ContainsKey(gift.ItemID))
                continue;
            total += (long)gift.ItemSum * DaysOfMonth;
            card.SetText("Grid/GetItem2/Num", Utility.NumberToStr(gift.ItemSum));
        }
        var totalText = Utility.NumberToStr(total);
        card.SetText("Get30Days", StringTable.Instance.GetString("ShopSysWndUI_Tag1", totalText));
    }

    private static void ShowButton(Node card, ERechargeType type)
    {
        var isOwned = Cards.IsInMonthCardByID((uint)type);
        var isDue = Cards.IsCanGetRoleMonthCardRewardByID((uint)type);
        var button = card.At("BtnGet").Need<PushButton>();
        card.At("TimeLabel").Shown = isOwned;
        if (!isOwned)
        {
            card.SetText("TimeLabel", StringTable.Instance.GetString("MonthCardNotBuy"));
            card.SetText("BtnGet/Label", StringTable.Instance.GetString("Buy"));
            button.IsEnabled = true;
            button.OnClick(() => Buy(type));
            return;
        }
        var end = $"{PlayerRole.Instance.RoleMe.GetMonthCardEndTime():yyyy-MM-dd}";
        var action = isDue ? "Collect_Reward" : "Collected";
        card.SetText("TimeLabel", StringTable.Instance.GetString("MonthCardEndTime", end));
        card.SetText("BtnGet/Label", StringTable.Instance.GetString(action));
        button.IsEnabled = isDue;
        button.OnClick(() =>
        {
            var isSent = Cards.GetRoleMonthCardReward();
            button.Await<LC_Cmd_GetMonthCardReward>(isSent);
        });
    }

    /// <summary>
    /// Buys a card. A better card replaces the player's current one, so he is asked first. A lesser card can't be
    /// bought until the current one ends.
    /// </summary>
    private static void Buy(ERechargeType type)
    {
        // 0 if the player has no card.
        byte owned = 0;
        if (Cards.IsInMonthCard())
            owned = PlayerRole.Instance.RoleMe.GetMonthCardID();
        var wanted = (byte)type;
        if (owned == 0 || owned == wanted)
        {
            BuyMonthCard(wanted);
            return;
        }
        if (wanted < owned)
        {
            Tip("CannotBuyLowLevelMonthCard", TipSeconds, NameOf(owned), NameOf(wanted));
            return;
        }
        var question = StringTable.Instance.GetString(
            "CannotBuyLowLevelMonthCardTips", NameOf(wanted), NameOf(owned)
        );
        GlobalEffectMgr.Instance.ShowMessageBox(question, MssageType.MonthCardBuyTips, roomId: 0, exData: wanted);
    }

    private static tagMonthCard CardOf(ERechargeType type) =>
        FishConfig.Instance.m_MonthCardConfig.MonthCardMap[(byte)type];

    /// <summary>Returns the name of a card; empty if the tables don't contain it.</summary>
    private static string NameOf(byte card)
    {
        var key = FishConfig.Instance.m_MonthCardConfig.MonthCardMap.GetValueOrDefault(card)?.MonthCardName;
        return StringTable.Instance.GetString(key ?? "");
    }
}
