using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;
using static Dorvane.Client.Windows.MssageType;

namespace Dorvane.Client.Shop;

/// <summary>
/// Registers the windows that sell things, the questions about purchases, and the messages about their results, which
/// appear on any screen.
/// </summary>
internal sealed class ShopFeature : IFeature
{
    private readonly PayLogicUI m_PayLogicUI = new();
    private readonly GiftShopUI m_GiftShopUI = new();
    private readonly ActivityGift m_ActivityGift = new();
    private readonly ConfirmBuyLogicUI m_ConfirmBryWnd = new();
    private PayType m_PageForLack = PayType.Diamond;

    /// <summary>The question that follows if the player agrees to the first one in <see cref="AskTwice"/>.</summary>
    private string m_SecondQuestion = "";

    private static PlayerRole Player => PlayerRole.Instance;

    private static uint UserID => Player.RoleMe.GetUserID();

    private static string Token => ServerSetting.Instance.webToken;

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        AddWindows(windows);
        AddSiteLists(windows);
        AddAnswers(windows);
        ShowResults(windows, news);
    }

    private void AddWindows(GlobalHallUIMgr windows)
    {
        windows.OwnsForGood = OwnsForGood;
        windows.ShowPayWnd = (page, layout) => m_PayLogicUI.ShowPayWndUI(page, layout as Node);
        windows.ShutDownPayWnd = m_PayLogicUI.ShutDown;
        windows.ShowRechargeWnd = static offer =>
            PayManager.Instance.Pay(Player.RoleMe.GetUserID(), offer, EPayType.GooglePay, "googlepay");
        windows.ShowGiftShopUI = () =>
        {
            if (Offers.IsHaveFirstCharge())
                windows.ShowPayWnd(PayType.Gold);
            else
                Open(m_GiftShopUI);
        };
        windows.CloseGiftShopUI = m_GiftShopUI.ShutDown;
        windows.ShowActivityGift = () => Open(m_ActivityGift);
        windows.ShowConfirmBuyWnd = (item, shop, sum, isGuided) =>
            m_ConfirmBryWnd.ShowConfirmBuyWnd(item, shop, sum, isGuided);
        windows.LastingWindows.AddRange([m_PayLogicUI, m_GiftShopUI, m_ActivityGift, m_ConfirmBryWnd]);
    }

    private static bool OwnsForGood(ushort item) =>
        Array.Exists(LauncherSetting.Instance.LauncherDataList, cannon =>
            cannon.nItemid == item && Player.RoleLauncher.IsCanUseLauncherByAllTime(cannon.ID)
        );

    private static void AddSiteLists(GlobalHallUIMgr windows)
    {
        windows.SiteLists.Add(new WebList(AskForOffers, LoadOffers));
        windows.SiteLists.Add(new WebList(AskForStatistics, LoadStatistics));
        windows.SiteLists.Add(new WebList(AskForStock, Player.ShopManager.LoadShopNumList));

        static FormattableString AskForOffers() =>
            $"/api/recharge/getlist?channelID=3&lang={StringTable.Instance.GetLanguage()}";
        static FormattableString AskForStatistics() =>
            $"/api/recharge/getstatistics?userID={UserID}&webToken={Token}";
        static FormattableString AskForStock() => $"/api/normal/shopnum?userID={UserID}&webToken={Token}";
        static void LoadOffers(WebAnswer answer) => Player.ShopManager.LoadRrechargeList(answer);
    }

    private static void LoadStatistics(WebAnswer answer)
    {
        Player.ShopManager.LoadRechargeStatistics(answer);
        // The web site can be reached, so payments that couldn't be reported earlier are reported again.
        PayManager.Instance.ReportAgain();
    }

    private void AddAnswers(GlobalHallUIMgr windows)
    {
        var answers = windows.Answers;
        answers.On(PayScuess_Mag_0, static _ => new MessageRule(Layout: 0, IsSilent: true));
        answers.On(GoldLack_Msg_4, ask => OfferCurrency(windows, ask.Text));
        answers.On(VIP_UnLock_Msg_7, _ => new MessageRule(Layout: 0, Confirm: () => windows.ShowVipWnd()));
        answers.On(Gillo_Skill_Msg, _ => new MessageRule(Layout: 0, Confirm: () => windows.ShowGiftShopUI()));
        answers.On(MonthCardBuyTips, ask => MonthCardRule(windows, ask.Extra));
        answers.On(ExchangeShopTips, ask => AskTwice(windows, ask));
        answers.On(ExchangeShopTips2, ask => BuyRule(ask) with { Text = m_SecondQuestion });
        answers.On(ExchangeShopTips3, BuyRule);
        answers.On(LottryDrawTipss, BuyRule);
    }

    /// <summary>Tells the player which currency he lacks, and opens the page that sells it if he agrees.</summary>
    /// <param name="currency">The currency's Chinese name.</param>
    private MessageRule OfferCurrency(GlobalHallUIMgr windows, string currency)
    {
        // Also sets the page.
        var text = LackText(currency);
        return new(Layout: 0, () => windows.ShowPayWnd(m_PageForLack)) { Text = text };
    }

    /// <summary>
    /// Asks the first of the two questions that <paramref name="ask"/> contains. If the player agrees, the next box
    /// asks <see cref="m_SecondQuestion"/>.
    /// </summary>
    private MessageRule AskTwice(GlobalHallUIMgr windows, MessageAsk ask)
    {
        var questions = ask.Parts;
        m_SecondQuestion = questions.Second;
        return new(Layout: 2, AskAgain, Close: () => windows.ShowExchangeShopHelp()) { Text = questions.First };

        void AskAgain() => GlobalEffectMgr.Instance.ShowMessageBox("", ExchangeShopTips2, ask.Room, ask.Extra);
    }

    private static void ShowResults(GlobalHallUIMgr windows, News news)
    {
        news.Hear<LinkBack>(static _ => PayManager.Instance.ReportAgain());
        news.Hear<tagRoleMonthCardRewardEvent>(ShowMonthCardReward);
        news.Hear<tagRechargeResultEvent>(e => ShowPaymentResult(windows, e));
        news.Hear<tagAddRechargeOrderInfoEvent>(PayOrder);
        news.Hear<tagPackageResultEvent>(e =>
        {
            if (e.Result)
                windows.ShowRewardWnd(e.RewardID ?? []);
            else
                windows.Tip("EC_Package_NonItem", 1);
        });
        news.Hear<tagUseExChangeEvent>(static e => ShowReward(e.RewardID));
    }

    private static void ShowMonthCardReward(tagRoleMonthCardRewardEvent e)
    {
        var cards = FishConfig.Instance.m_MonthCardConfig.MonthCardMap;
        if (!e.Result)
            MsgEventHandle.Tell(UserOperateMessage.UOM_Role_MonthCardReward_Failed);
        else if (cards.TryGetValue(Player.RoleMe.GetMonthCardID(), out var card))
            ShowReward(card.OnceDayRewardID);
    }

    private static void ShowPaymentResult(GlobalHallUIMgr windows, tagRechargeResultEvent e)
    {
        if (!e.Result)
        {
            windows.Tip("EC_Recharge_Failed", 0.5f);
            return;
        }
        var text = StringTable.Instance.GetString("EC_Recharge_Sucess");
        GlobalEffectMgr.Instance.ShowMessageBox(text, PayScuess_Mag_0, roomId: 0, exData: 0);
        windows.ShutDownPayBuyConfirm();
    }

    /// <summary>Passes an order that the hall has created to the publisher's payment service.</summary>
    private static void PayOrder(tagAddRechargeOrderInfoEvent e)
    {
        if (e.Result && FishConfig.Instance.m_FishRecharge.m_FishRechargeMap.ContainsKey(e.ShopID))
            SDKMgr.Instance.SDK.Pay(amount: 1, itemName: "1", count: 1, e.Transid, e.Sign, (int)e.ShopID);
    }

    /// <summary>Opens a window, unless it is already open.</summary>
    private static void Open(BaseWnd window)
    {
        if (!window.IsShow())
            window.OpenUI(OpenUIStyle.None);
    }

    private static MessageRule MonthCardRule(GlobalHallUIMgr windows, uint card) =>
        new(Layout: 0, Confirm: () => windows.BuyMonthCard(card), IsSilent: true);

    private static MessageRule BuyRule(MessageAsk ask) =>
        new(Layout: 0, () => Player.ShopManager.ShopItem(ask.Room, (byte)ask.Extra, 1), IsSilent: true);

    private static void ShowReward(ushort rewardID)
    {
        if (FishConfig.Instance.GetRewardOnceByID(rewardID) is { } reward)
            Rewards.Show(reward.RewardItemVec, TipBox_0_ZiTi.Mission);
        else
            StrayIds.Instance.Tell("reward", rewardID);
    }

    /// <summary>
    /// Returns the text that tells the player which currency he lacks, and remembers the page of the shop that sells
    /// it. The callers pass the currency's Chinese name; for any other text the result is empty.
    /// </summary>
    private string LackText(string currency)
    {
        string key;
        switch (currency)
        {
            case "金币":
                key = "Coin";
                m_PageForLack = PayType.Gold;
                break;
            case "钻石":
                key = "Diamond";
                m_PageForLack = PayType.Diamond;
                break;
            default:
                return "";
        }
        var name = StringTable.Instance.GetString(key);
        return StringTable.Instance.GetString("Ec_RoleCharm_GlodNotEnough", name);
    }
}
