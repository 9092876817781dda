using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Gems;

/// <summary>
/// The end of the gem game, when all locks are open: a falling ball decides what percentage of the gold won in the game
/// is paid out. The window stays open until the ball has fallen, since the hall doesn't pay the gold before it throws
/// the ball.
/// </summary>
[Layout("QuibRes/Prefab/UI/", "QuibFinalGet")]
public sealed class QuibFinalGet : BaseWnd
{
    private readonly Request m_Reply = new();

    [At("Panel")] private readonly Node m_Panel = null!;
    [At("Percent")] private readonly Node m_Percents = null!;
    [At("Slots")] private readonly Node m_Slots = null!;
    [At("LabelAllMoney")] private readonly Label m_AllMoney = null!;
    [At("LabelCurMoney")] private readonly Label m_CurMoney = null!;
    [At("BtnBegin")] private readonly PushButton m_Begin = null!;
    [At("ShowGet")] private readonly Node m_ShowGet = null!;
    [At("ShowGet/LabelRate")] private readonly Label m_Rate = null!;
    [At("ShowGet/LabelGetMoney")] private readonly Label m_GetMoney = null!;

    private QuibDragBall? m_Ball;
    private Action? m_Closed;

    /// <summary>The hall has been asked to throw the ball, and its reply may still be shown.</summary>
    private bool m_IsReplyWanted;

    /// <summary>The ball falls or has fallen.</summary>
    private bool m_IsDropped;

    /// <summary>The ball has reached the floor.</summary>
    private bool m_IsDown;

    /// <summary>Gold won in the game, of which the ball decides the percentage.</summary>
    private long m_GameGold;

    /// <summary>The player's other gold.</summary>
    private long m_OtherGold;

    /// <summary>Gold that the hall has paid; 0 if its reply didn't say so.</summary>
    private long m_Reward;

    /// <summary>For each slot, from 1, the paths on which the ball can fall into it.</summary>
    private static Dictionary<sbyte, List<tagQuibDragLine>> Paths => RoleQuib.Config.DragLineDic;

    /// <param name="closed">Called when the window has closed.</param>
    public void Show(long allMoney, long curMoney, Action closed)
    {
        m_GameGold = curMoney;
        m_OtherGold = allMoney - curMoney;
        m_Closed = closed;
        OpenUI(OpenUIStyle.ScaleFade);
        m_AllMoney.Text = Utility.NumberToStr(allMoney);
        m_CurMoney.Text = Utility.NumberToStr(curMoney);
        GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound11);
    }

    public void Update(float delta) => m_Ball?.Update(delta);

    /// <summary>
    /// Closes the window, unless it already shows the ball falling. Needed if the hall has thrown the ball, but its
    /// reply was lost with the connection: the gold is paid, and there is nothing left to show.
    /// </summary>
    public void CloseUnlessDropped()
    {
        if (!m_IsDropped)
            ShutDown();
    }

    public override void ShutDown()
    {
        var wasOpen = m_BaseWndObject is not null;
        m_Reply.End();
        m_Ball = null;
        base.ShutDown();
        if (!wasOpen)
            return;
        GlobalAudioMgr.Instance.PlayerBGMusic(EffectBGType.EffectBGSound10);
        m_Closed?.Invoke();
    }

    protected override void InitAndBindEvent()
    {
        m_IsReplyWanted = false;
        m_IsDropped = false;
        m_IsDown = false;
        m_Ball = new(m_Panel);
        for (var target = 0; target < m_Percents.Children.Count; target++)
        {
            var slot = (sbyte)(target + 1);
            var anyPath = Paths[slot][0];
            m_Percents.SetText($"Label{target}", $"{anyPath.percent}%");
        }
        m_Begin.Clicked += AskForBall;
        m_BaseWndObject!.OnClick("ShowGet/OnBtnConfirm", () => CountUpAndClose(isConfirmed: true));
        m_BaseWndObject!.OnClick("ShowGet/OnBtnClose", () => CountUpAndClose(isConfirmed: false));
        Hear<CL_QuibGameInfo>(StartPlay);
    }

    private void AskForBall()
    {
        m_Begin.IsEnabled = false;
        m_IsReplyWanted = true;
        m_Reply.Begin(m_BaseWndObject!, GiveUp);
        RoleQuib.Instance.OnHandleStartDragonBall();
    }

    private void GiveUp()
    {
        Tip("MiniGame_NoAnswer", 3);
        m_Begin.IsEnabled = true;
    }

    private void StartPlay(CL_QuibGameInfo info)
    {
        if (!m_IsReplyWanted)
            return;
        m_IsReplyWanted = false;
        m_Reply.End();
        // cTarget counts the slots from 0.
        var slot = (sbyte)(info.cTarget + 1);
        var paths = Paths.GetValueOrDefault(slot);
        if (!info.Result || paths is null)
        {
            m_Begin.IsEnabled = true;
            return;
        }
        m_IsDropped = true;
        m_Begin.IsEnabled = false;
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_BtnMusic);
        var chance = new Random((int)GlobalTimer.Instance.Ticks);
        var path = paths[chance.Next(paths.Count)];
        m_Reward = 0;
        if (info.cTarget < info.pDragonBall.Length)
            m_Reward = info.pDragonBall[info.cTarget];
        m_Ball!.StartShow(path, () => Land(path));
    }

    /// <summary>
    /// Lights the slot that the ball has reached, then shows the reward. Ignores further calls, since the ball may
    /// touch the floor more than once.
    /// </summary>
    private void Land(tagQuibDragLine path)
    {
        if (m_IsDown)
            return;
        m_IsDown = true;
        var slot = m_Slots[path.LineID - 1];
        slot.At("Light").Shown = true;
        slot.At("Rays").Shown = true;
        TweenControl.TweenAlphaEffect(slot.At("Light"), 0.25f, 0, 1, isfrom: true, delaytime: 0);
        TweenControl.TweenScaleEffect(slot, 0.3f, 1.4f, 1, isfrom: true, delaytime: 0);
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.baoshixiaochu);
        RunningClient.Current.Stage.Schedule.After(0.8f, m_BaseWndObject!, () => ShowReward(path.percent));
    }

    private void ShowReward(uint percent)
    {
        var calculatedReward = (long)(percent / 100f * m_GameGold);
        var reward = m_Reward != 0 ? m_Reward : calculatedReward;
        m_Rate.Text = string.Create(CultureInfo.InvariantCulture, $"{m_GameGold}x{percent}%");
        m_GetMoney.Text = Utility.NumberToStr(reward);
        m_ShowGet.Shown = true;
        TweenControl.TweenScaleEffect(m_ShowGet, 0.3f, 0.5f, 1, isfrom: true, delaytime: 0);
        GlobalAudioMgr.Instance.PlayOrdianryMusic(percent >= 100 ? OrdianryMusic.megawin : OrdianryMusic.bigwin);
    }

    private void CountUpAndClose(bool isConfirmed)
    {
        m_ShowGet.Shown = !isConfirmed;
        CountUp.Run(m_BaseWndObject!, m_OtherGold, m_OtherGold + m_Reward, ShowGold, CloseSoon);

        void ShowGold(long gold) => m_AllMoney.Text = Utility.NumberToStr(gold);

        void CloseSoon()
        {
            ShowGold(PlayerRole.Instance.RoleMe.GetGlobel());
            RunningClient.Current.Stage.Schedule.After(1, m_BaseWndObject!, ShutDown);
        }
    }
}
