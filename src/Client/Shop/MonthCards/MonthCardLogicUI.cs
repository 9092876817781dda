using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop.MonthCards;

/// <summary>The two month cards: what each is worth, and one button that sells it or hands out today's gift.</summary>
[Layout("ExtraRes/UI/Predab/Vip/", "MonthCardWnd")]
public sealed class MonthCardLogicUI : BaseWnd
{
    private const int DaysOfMonth = 30;
    private const float TipSeconds = 3;

    [At("DianmondItem")] private readonly Node m_Diamond = null!;
    [At("PlatinumItem")] private readonly Node m_Platinum = null!;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    private static RoleMonthCard Cards => PlayerRole.Instance.RoleMonthCard;

    /// <summary>A card has the number of the kind of offer that sells it.</summary>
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
        // With the new day comes a new gift.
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

    /// <summary>What comes at once, what comes each day, and both together over a month.</summary>
    private static void ShowWorth(Node item, ERechargeType type)
    {
        if (FishConfig.Instance.GetRewardOnceByID(CardOf(type).OnceDayRewardID) is not { } reward)
            return;
        var total = 0L;
        if (Offers.Find(type) is { } offer)
        {
            total = offer.Number;
            item.SetText("PriceLabel", offer.PriceString);
            item.SetText("Grid/GetItem/Num", Utility.NumberToStr(offer.Number));
        }
        foreach (var gift in reward.RewardItemVec.Where(static gift => FishConfig.Instance.m_ItemInfo.m_ItemMap.ContainsKey(gift.ItemID)))
        {
            total += (long)gift.ItemSum * DaysOfMonth;
            item.SetText("Grid/GetItem2/Num", Utility.NumberToStr(gift.ItemSum));
        }
        item.SetText("Get30Days", StringTable.Instance.GetString("ShopSysWndUI_Tag1", Utility.NumberToStr(total)));
    }

    private static void ShowButton(Node item, ERechargeType type)
    {
        var isOwned = Cards.IsInMonthCardByID((uint)type);
        var isDue = Cards.IsCanGetRoleMonthCardRewardByID((uint)type);
        item.At("TimeLabel").Shown = isOwned;
        item.SetText("TimeLabel", isOwned ? StringTable.Instance.GetString("MonthCardEndTime", $"{PlayerRole.Instance.RoleMe.GetMonthCardEndTime():yyyy-MM-dd}") : StringTable.Instance.GetString("MonthCardNotBuy"));
        item.SetText("BtnGet/Label", StringTable.Instance.GetString(!isOwned ? "Buy" : isDue ? "Collect_Reward" : "Collected"));
        var button = item.At("BtnGet").Need<PushButton>();
        button.IsEnabled = !isOwned || isDue;
        button.OnClick(() =>
        {
            if (isOwned)
                button.Await<LC_Cmd_GetMonthCardReward>(Cards.GetRoleMonthCardReward());
            else
                Buy(type);
        });
    }

    /// <summary>A better card takes the place of the one that runs, so it is asked first; a lesser one can't.</summary>
    private static void Buy(ERechargeType type)
    {
        var (owned, wanted) = (Cards.IsInMonthCard() ? PlayerRole.Instance.RoleMe.GetMonthCardID() : (byte)0, (byte)type);
        if (owned == 0 || owned == wanted)
            BuyMonthCard(wanted);
        else if (wanted < owned)
            Tip("CannotBuyLowLevelMonthCard", TipSeconds, NameOf(owned), NameOf(wanted));
        else
            GlobalEffectMgr.Instance.ShowMessageBox(
                StringTable.Instance.GetString("CannotBuyLowLevelMonthCardTips", NameOf(wanted), NameOf(owned)), MssageType.MonthCardBuyTips, 0, wanted);
    }

    private static tagMonthCard CardOf(ERechargeType type) => FishConfig.Instance.m_MonthCardConfig.MonthCardMap[(byte)type];

    /// <summary>Nothing for a card that our tables lack.</summary>
    private static string NameOf(byte card) => StringTable.Instance.GetString(FishConfig.Instance.m_MonthCardConfig.MonthCardMap.GetValueOrDefault(card)?.MonthCardName ?? "");
}
