using Dorvane.Client.Config;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Input;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// Window that shows the kinds of fish one at a time, the cheapest first; dragging turns the fish. In lottery mode,
/// only kinds that count for the lottery.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "FishShowWind")]
public sealed class FishShow : BaseWnd
{
    /// <summary>Fish ID of an entry without a fish.</summary>
    private const byte Nothing = 255;

    /// <summary>The mask that covers what is behind this window in lottery mode.</summary>
    private const int LotteryMask = 9;
    private const float LongestWaitSeconds = 60;

    [At("Sea/Fish")] private readonly Node m_RTTex = null!;
    [At("Card/Name")] private readonly Label m_TopFishName = null!;
    [At("Card/Index")] private readonly Label m_FishIndex = null!;
    [At("Card/Text")] private readonly Label m_FishDecl = null!;
    [At("Card/Multiple")] private readonly Label m_Multiple = null!;
    [At("Tip")] private readonly Node m_Tip = null!;
    private RenderTarget? m_RT;

    /// <summary>Index of the shown fish in <see cref="All"/>.</summary>
    private int m_FishObjIndex;

    /// <summary>True while the fish can't be shown because their file is still being read.</summary>
    private bool m_IsWaiting;
    private bool m_IsLottery;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    protected override bool IsPopUp => true;

    private static List<FishSetting.OrderFishByGold> All => FishSetting.Instance.SortFishList;

    public void Show(bool isLottery)
    {
        m_IsLottery = isLottery;
        OpenUI(OpenUIStyle.ScaleFade);
    }

    public void Update(float delta)
    {
        if (m_IsWaiting && PathManager.Instance.IsInitOK)
        {
            m_IsWaiting = false;
            GlobalHallUIMgr.Instance.ShutDownSystemTipsUI();
            LoadFishByIndex();
        }
        m_RT?.Update(delta);
    }

    public override void ShutDown()
    {
        if (m_IsWaiting)
            GlobalHallUIMgr.Instance.ShutDownSystemTipsUI();
        m_RT = null;
        m_IsWaiting = false;
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        m_RT = new(m_RTTex.Need<Vista>());
        var touch = m_RTTex.Need<TouchArea>();
        touch.Dragged += movement => m_RT?.RotateObj(-movement.X);
        touch.Clicked += () => m_RT?.Play(ReliefClip.Taunt);
        m_BaseWndObject!.OnClick("Sea/Next", () => Turn(1));
        m_BaseWndObject!.OnClick("Sea/Previous", () => Turn(-1));
        m_BaseWndObject!.At("TipBtn").Shown = m_IsLottery;
        m_BaseWndObject!.OnClick("TipBtn", () => m_Tip.Shown = !m_Tip.Shown);
        // Shows the first fish.
        m_FishObjIndex = -1;
        Turn(1);
    }

    /// <summary>Also closes the settings window or, in lottery mode, removes the mask behind this window.</summary>
    protected override void OnClose()
    {
        if (m_IsLottery)
            GlobalHallUIMgr.Instance.ShowMask(false, LotteryMask);
        else
            GlobalHallUIMgr.Instance.CloseSettingWind();
        base.OnClose();
    }

    /// <summary>Shows the next kind of fish (1) or the previous one (-1). After the last comes the first.</summary>
    private void Turn(int step)
    {
        var scores = FishConfig.Instance.m_LotteryConfig.FishScore;
        for (var i = 0; i < All.Count; i++)
        {
            m_FishObjIndex = (m_FishObjIndex + step + All.Count) % All.Count;
            if (!m_IsLottery || scores.ContainsKey(All[m_FishObjIndex].FishID))
                break;
        }
        LoadFishByIndex();
    }

    /// <summary>
    /// Shows the current fish. While the file with all fish is still being read, only shows a tip; <see cref="Update"/>
    /// then tries again.
    /// </summary>
    private void LoadFishByIndex()
    {
        if (m_IsWaiting)
            return;
        if (!PathManager.Instance.IsInitOK)
        {
            m_IsWaiting = true;
            Tip("WaitLoadFishRes", LongestWaitSeconds);
            return;
        }
        if (m_FishObjIndex >= All.Count)
            return;
        var fish = All[m_FishObjIndex];
        if (fish.FishID == Nothing)
            return;
        m_RT!.RenderSingleFish(fish.FishID);
        var data = FishSetting.Instance.FishDataList[fish.ArrIndex];
        m_TopFishName.Text = data.Name;
        m_FishDecl.Text = data.Decl;
        m_FishIndex.Text = $"{m_FishObjIndex + 1}/{All.Count}";
        m_Multiple.Text = data.Gold + StringTable.Instance.GetString("Multiple");
    }
}
