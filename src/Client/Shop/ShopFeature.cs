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
    private PayType m_Lacking = PayType.Diamond;
    private string m_SecondQuestion = "";

    private static PlayerRole Player => PlayerRole.Instance;

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.OwnsForGood = static thing =>
            Array.Exists(LauncherSetting.Instance.LauncherDataList, cannon =>
                cannon.nItemid == thing && Player.RoleLauncher.IsCanUseLauncherByAllTime(cannon.ID)
            );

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

        windows.SiteLists.AddRange([
            new(
                static () => $"/api/recharge/getlist?channelID=3&lang={StringTable.Instance.GetLanguage()}",
                static answer => Player.ShopManager.LoadRrechargeList(answer)
            ),
            new(
                static () =>
                    $"/api/recharge/getstatistics?userID={Player.RoleMe.GetUserID()}&webToken={ServerSetting.Instance.webToken}",
                static answer =>
                {
                    Player.ShopManager.LoadRechargeStatistics(answer);
                    // The web site can be reached, so payments that couldn't be reported earlier are reported again.
                    PayManager.Instance.ReportAgain();
                }
            ),
            new(
                static () =>
                    $"/api/normal/shopnum?userID={Player.RoleMe.GetUserID()}&webToken={ServerSetting.Instance.webToken}",
                Player.ShopManager.LoadShopNumList
            ),
        ]);

        var answers = windows.Answers;
        answers.On(PayScuess_Mag_0, static _ => new(0, IsSilent: true));
        answers.On(GoldLack_Msg_4, ask => new(0, () => windows.ShowPayWnd(m_Lacking)) { Text = Lack(ask.Text) });
        answers.On(VIP_UnLock_Msg_7, _ => new(0, () => windows.ShowVipWnd()));
        answers.On(Gillo_Skill_Msg, _ => new(0, () => windows.ShowGiftShopUI()));
        answers.On(MonthCardBuyTips, ask => new(0, () => windows.BuyMonthCard(ask.Extra), IsSilent: true));
        answers.On(ExchangeShopTips, ask =>
        {
            (var first, m_SecondQuestion) = ask.Parts;
            return new(
                2,
                () => GlobalEffectMgr.Instance.ShowMessageBox("", ExchangeShopTips2, ask.Room, ask.Extra),
                Close: () => windows.ShowExchangeShopHelp()
            )
            {
                Text = first,
            };
        });
        answers.On(ExchangeShopTips2, ask => Buy(ask) with { Text = m_SecondQuestion });
        answers.On(ExchangeShopTips3, Buy);
        answers.On(LottryDrawTipss, Buy);

        news.Hear<LinkBack>(static _ => PayManager.Instance.ReportAgain());
        news.Hear<tagRoleMonthCardRewardEvent>(static e =>
        {
            if (!e.Result)
                MsgEventHandle.Tell(UserOperateMessage.UOM_Role_MonthCardReward_Failed);
            else if (
                FishConfig.Instance.m_MonthCardConfig.MonthCardMap.TryGetValue(
                    Player.RoleMe.GetMonthCardID(),
                    out var card
                )
            )
                ShowReward(card.OnceDayRewardID);
        });
        news.Hear<tagRechargeResultEvent>(e =>
        {
            if (!e.Result)
            {
                windows.Tip("EC_Recharge_Failed", 0.5f);
                return;
            }
            GlobalEffectMgr.Instance.ShowMessageBox(
                StringTable.Instance.GetString("EC_Recharge_Sucess"),
                PayScuess_Mag_0,
                0,
                0
            );
            windows.ShutDownPayBuyConfirm();
        });
        news.Hear<tagAddRechargeOrderInfoEvent>(static e =>
        {
            if (e.Result && FishConfig.Instance.m_FishRecharge.m_FishRechargeMap.ContainsKey(e.ShopID))
                SDKMgr.Instance.SDK.Pay(1, "1", 1, e.Transid, e.Sign, (int)e.ShopID);
        });
        news.Hear<tagPackageResultEvent>(e =>
        {
            if (e.Result)
                windows.ShowRewardWnd(e.RewardID ?? []);
            else
                windows.Tip("EC_Package_NonItem", 1);
        });
        news.Hear<tagUseExChangeEvent>(static e => ShowReward(e.RewardID));
    }

    /// <summary>Opens a window, unless it is already open.</summary>
    private static void Open(BaseWnd window)
    {
        if (!window.IsShow())
            window.OpenUI(OpenUIStyle.None);
    }

    private static MessageRule Buy(MessageAsk ask) =>
        new(0, () => Player.ShopManager.ShopItem(ask.Room, (byte)ask.Extra, 1), IsSilent: true);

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
    private string Lack(string currency)
    {
        (var key, m_Lacking) = currency switch
        {
            "金币" => ("Coin", PayType.Gold),
            "钻石" => ("Diamond", PayType.Diamond),
            _ => ("", m_Lacking),
        };
        return key.Length == 0
            ? ""
            : StringTable.Instance.GetString("Ec_RoleCharm_GlodNotEnough", StringTable.Instance.GetString(key));
    }
}
