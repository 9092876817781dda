using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Input;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// The buttons on the left: unlocking the next bullet rate (the price of a shot), the lottery, buying and exchanging,
/// and free gold for players who have none.
/// </summary>
public sealed partial class SkillBar
{
    [At("Left")] private readonly Node m_LeftBtnObj = null!;
    [At("Left/Unlock")] private readonly PushButton m_UnLockBtnObj = null!;
    [At("Left/Lottery")] private readonly PushButton m_LotteryBtn = null!;
    [At("Left/Pay")] private readonly PushButton m_PayBtn = null!;
    [At("Left/Exchange")] private readonly PushButton m_ExchangeBtn = null!;
    [At("Left/Benefit")] private readonly PushButton m_BenefitBtn = null!;
    [At("Left/UnlockPanel")] private readonly Node m_UnlockNode = null!;
    [At("Left/UnlockPanel/Panel/Bar")] private readonly Node m_ProgressPart = null!;
    [At("Left/UnlockPanel/Panel/Bar/Progress")] private readonly Gauge m_ProgressSprite = null!;
    [At("Left/UnlockPanel/Panel/Bar/ProgressLabel")] private readonly Label m_ProgressLabel = null!;
    [At("Left/UnlockPanel/Panel/Reward")] private readonly Node m_RewardPart = null!;
    [At("Left/UnlockPanel/Panel/Reward/Price/Label")] private readonly Label m_PriceLabel = null!;
    [At("Left/UnlockPanel/Panel/Reward/Label")] private readonly Label m_RewardLabel = null!;
    [At("Left/LotteryPanel")] private readonly Node m_LotteryNode = null!;
    [At("Left/LotteryPanel/Panel/Progress")] private readonly Gauge m_LotteryProgress = null!;
    [At("Left/LotteryPanel/Panel/ProgressLabel")] private readonly Label m_LotteryProgressLabel = null!;
    private readonly Benefit m_Benefit = new();
    private FoldingPanel m_Unlock = null!;
    private FoldingPanel m_Lottery = null!;

    /// <summary>The next bullet rate and the player's diamonds, as the panel shows them; null at first.</summary>
    private (byte Rate, uint Have)? m_ShownRate;

    private static Touches Touches => RunningClient.Current.Stage.Touches;

    private static BulletSetting Rates => BulletSetting.Instance;

    public void HideLeftBtn()
    {
        if (m_Root is not null)
            m_LeftBtnObj.Shown = false;
    }

    public void ShowLeftBtn()
    {
        if (m_Root is not null && !MatchJudge.IsMatch())
            m_LeftBtnObj.Shown = true;
    }

    /// <summary>
    /// Shows how many diamonds the player has and needs for the next bullet rate. Called after every shot and every
    /// catch, so it returns early if nothing has changed.
    /// </summary>
    public void UpdateUnLockDataInfo()
    {
        if (m_Root is null)
            return;

        var role = PlayerRole.Instance.RoleInfo;
        var highestUnlocked = role.GetRoleLockRateIndex();
        var hasAllRates = highestUnlocked + 1 == Rates.BulletRate.Length;
        if (hasAllRates)
        {
            m_Unlock.Fold();
            m_UnlockNode.Shown = false;
            m_UnLockBtnObj.Node.Shown = false;
            m_Unlock.IsReady = false;
            return;
        }
        var next = role.GetRoleUnLockRateIndex();
        var have = Me.GetCurrency();
        if (m_ShownRate == (next, have))
            return;
        m_ShownRate = (next, have);
        // This also finds out whether he has enough diamonds. As soon as he does, the panel unfolds.
        ShowNextRate(next, have);
        if (m_Unlock.IsReady)
            PopUnlock();
    }

    /// <summary>
    /// Called when the player has received diamonds: unfolds the panel that shows how close he is to the next bullet
    /// rate, unless he has already seen there that he can pay for it.
    /// </summary>
    public void ShowUnLockDataInfo()
    {
        UpdateUnLockDataInfo();
        if (m_Root is not null && m_UnLockBtnObj.Node.Shown)
            PopUnlock();
    }

    /// <summary>
    /// Unfolds the panel that unlocks the next bullet rate, because the player tried to select a locked one.
    /// </summary>
    public void OfferRate()
    {
        if (m_Root is not null && !m_Unlock.IsOpen)
            ToggleUnlock();
    }

    public void UpdateUnLockRateReward(uint rewardID)
    {
        if (m_Root is null)
            return;
        SceneRuntime.EffectMgr!.ShowUnLockRateReward(Stage.PlaceOf(m_UnLockBtnObj.Node));
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_Brolla17);
    }

    public void UpdateLotteryInfo()
    {
        if (m_Root is null)
            return;
        var count = Me.GetLotteryFishSum();
        var most = FishConfig.Instance.m_LotteryConfig.MaxLotteryFishSum;
        var points = GetLotteryLevelInfo.PointsOf(Me.GetLotteryScore());
        m_Lottery.Label.Write($"{points:N0}");
        m_LotteryProgressLabel.Write($"{Math.Min(count, most)}/{most}");
        m_LotteryProgress.Value = most == 0 ? 1 : (float)count / most;
        var wasReady = m_Lottery.IsReady;
        m_Lottery.IsReady = count >= most;
        // Unfold the panel when the lottery becomes available, and not again with every further catch.
        var hasBecomeReady = m_Lottery.IsReady && !wasReady;
        // It unfolds only if the player has used the side button since he last opened the lottery: the button sets
        // HasPopped, and opening the lottery resets it.
        var hasUsedButton = m_Lottery.HasPopped;
        if (hasBecomeReady && hasUsedButton && !m_Lottery.IsOpen)
            m_Lottery.Toggle();
    }

    /// <summary>Unlocks the next bullet rate, or offers diamonds if the player has too few.</summary>
    public void OnClickUnlockedUnfoldUI()
    {
        if (!m_Unlock.IsReady)
        {
            GlobalEffectMgr.Instance.ShowMessageBox("钻石", MssageType.GoldLack_Msg_4, 0, 0);
            return;
        }

        var role = PlayerRole.Instance.RoleInfo;
        var next = role.GetRoleUnLockRateIndex();
        role.ChangeRoleRateValue(next);
        m_Unlock.Renew();
        m_Unlock.HasPopped = true;
    }

    public void OnClickExchange() => GlobalHallUIMgr.Instance.ShowExchangeShop();

    private void InitSides()
    {
        m_Unlock = new(m_UnlockNode, m_UnLockBtnObj.Node);
        m_Lottery = new(m_LotteryNode, m_LotteryBtn.Node);
        m_ShownRate = null;

        m_UnLockBtnObj.Clicked += ToggleUnlock;
        m_LotteryBtn.Clicked += OnClickLottery;
        m_Unlock.Panel.Clicked += OnClickUnlockPanel;
        m_Unlock.Panel.Node.Add(new TutorialStep(ETutorialStep.UpgradeRate));
        m_Lottery.Panel.Clicked += OnClickLotteryUnfoldUI;
        m_PayBtn.Clicked += static () => GlobalHallUIMgr.Instance.ShowPayWnd(PayType.Gold);
        m_ExchangeBtn.Clicked += OnClickExchange;
        m_BenefitBtn.Clicked += m_Benefit.OnClick;
        m_Benefit.Init(m_BenefitBtn.Node, true);

        PushButton[] buttons = [m_UnLockBtnObj, m_LotteryBtn, m_Unlock.Panel, m_Lottery.Panel, m_BenefitBtn];
        foreach (var button in buttons)
            button.Pressed += OnPressMsg;

        m_LotteryBtn.Node.Shown = ServerSetting.Instance.IsShowSystem(GameSystem.FishLottery);
        Touches.Missed += OnTap;
    }

    private void ShutDownSides() => Touches.Missed -= OnTap;

    private void UpdateSides(float delta)
    {
        // Fold panels that have been open long enough. The one for the next rate stays open if the player can pay for
        // it.
        if (m_Unlock is { IsOld: true, IsReady: false })
            ToggleUnlock();
        if (m_Lottery.IsOld)
            m_Lottery.Toggle();
        m_Benefit.Update(delta);
        var mayShowPanels = Speakers.Instance.MaySpeak(Speaker.Panel);
        m_Lottery.Panel.Node.Shown = mayShowPanels;
        // The tutorial step UpgradeRate points at this panel, so it must be visible then.
        m_Unlock.Panel.Node.Shown = mayShowPanels || TutorialManager.Instance.ShownStep == ETutorialStep.UpgradeRate;
    }

    /// <summary>
    /// Shows the next bullet rate: its price and, once the player can pay for it, its reward. Then the panel is ready.
    /// </summary>
    /// <param name="next">Index of the rate.</param>
    /// <param name="have">The player's diamonds.</param>
    private void ShowNextRate(byte next, uint have)
    {
        var need = Rates.RateUnlock[next];
        var isReady = have >= need;
        m_ProgressPart.Shown = !isReady;
        m_RewardPart.Shown = isReady;

        var infoKey = isReady ? "UnLockedInfo" : "UnLockedInfo2";
        m_Unlock.Label.Text = StringTable.Instance.GetString(infoKey, Rates.BulletRate[next]);
        m_ProgressLabel.Write($"{Math.Min(have, need)}/{need}");
        m_ProgressSprite.Value = need == 0 ? 1 : (float)have / need;
        // If the reward has several items, the last one is shown.
        var reward = FishConfig.Instance.GetRewardOnceByID(Rates.RateReward[next]);
        foreach (var item in reward?.RewardItemVec ?? [])
            if (FishConfig.Instance.m_ItemInfo.m_ItemMap.ContainsKey(item.ItemID))
                m_RewardLabel.Text = "+" + Utility.NumberToStr(item.ItemSum);
        m_PriceLabel.Write($"{need}");
        m_Unlock.IsReady = isReady;
    }

    private void OnClickUnlockPanel()
    {
        if (!m_Unlock.IsFresh)
            OnClickUnlockedUnfoldUI();
    }

    private void PopUnlock()
    {
        if (m_Unlock is { IsOpen: false, HasPopped: false })
            ToggleUnlock();
    }

    /// <summary>
    /// Unfolds or folds the panel for the next bullet rate. If the player can't pay for the rate yet, this doesn't
    /// count as seen: the panel unfolds by itself again once he can.
    /// </summary>
    private void ToggleUnlock()
    {
        m_Unlock.Toggle();
        if (m_Unlock is { IsOpen: true, IsReady: true })
            m_Unlock.HasPopped = true;
        else if (m_Unlock is { IsOpen: false, IsReady: false })
            m_Unlock.HasPopped = false;
    }

    private void OnClickLottery()
    {
        m_Lottery.Toggle();
        m_Lottery.HasPopped = true;
    }

    private void OnClickLotteryUnfoldUI()
    {
        SceneRuntime.LogicUI!.ShowLotteryDraw();
        m_Lottery.HasPopped = false;
    }

    /// <summary>
    /// Folds the panels when the player taps the sea, so that they don't cover it. A panel that offers something to
    /// take stays open.
    /// </summary>
    private void OnTap(InputEvent input)
    {
        if (input.Kind != InputKind.Press)
            return;
        if (m_Unlock is { IsOpen: true, IsReady: false })
            ToggleUnlock();
        if (!m_Lottery.IsReady)
            m_Lottery.Fold();
    }
}
