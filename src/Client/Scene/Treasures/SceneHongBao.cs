using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// The room's red packet. The player's shots fill it, except those of rapid fire, and he can open it when it is full.
/// </summary>
[Layout("SceneRes/UI/", "SenceHongBao")]
public sealed class SceneHongBao : BaseWnd
{
    private const float ResetSeconds = 1.7f;
    private const float PulseSeconds = 0.45f;

    [At("HongBao")] private readonly Node m_Root = null!;
    [At("HongBao/SliderLabel")] private readonly Label m_SliderLabel = null!;
    [At("HongBao/Slider")] private readonly Gauge m_Slider = null!;
    [At("HongBao/HongBaoTips")] private readonly Node m_HongBaoTips = null!;
    [At("HongBao/BgSelect")] private readonly Node m_SelectTrans = null!;
    [At("HongBao/GetBtn")] private readonly PushButton m_GetBtn = null!;
    [At("HongBao/HelpBtn")] private readonly PushButton m_HelpBtn = null!;
    private bool m_IsInResetAnim;

    protected override PanleLayer Layer => PanleLayer.Normal;

    private static RoleLottery Lottery => PlayerRole.Instance.RoleLottery;

    protected override void InitAndBindEvent()
    {
        m_IsInResetAnim = false;
        m_GetBtn.Clicked += Lottery.TakeRoomLotteryReward;
        m_HelpBtn.Clicked += static () => GlobalHallUIMgr.Instance.ShowHongBaoHelpWnd();
        Hear<RoomLotteryChange>(OnChange);
        Refresh();
    }

    private void OnChange(RoomLotteryChange change)
    {
        if (change.IsReset)
            m_BaseWndObject!.Stage!.Schedule.Run(m_BaseWndObject, RunEmpty());
        else
            Refresh();
    }

    private void Refresh()
    {
        if (m_IsInResetAnim)
            return;
        // Rooms of contests have no red packet.
        var tables = FishConfig.Instance.m_TableInfo.m_TableConfig;
        var table = tables.GetValueOrDefault(PlayerRole.Instance.RoleMe.GetTableTypeID());
        var hasPacket = table?.MaxWinMedal != 0;
        m_Root.Shown = hasPacket;

        var percent = Lottery.GetLoadRoomLotteryInfoPercent();
        Show(percent / 100f, isFull: percent == 100);
    }

    /// <param name="filled">How full the packet is, 0 to 1.</param>
    private void Show(float filled, bool isFull)
    {
        m_Slider.Value = filled;
        var percent = (int)(filled * 100 + 0.5f); // rounded
        m_SliderLabel.Write($"{percent}%");
        // The rest changes only when the packet has become full, or isn't full any more.
        if (m_GetBtn.Node.Shown == isFull)
            return;

        m_SliderLabel.Node.Shown = !isFull;
        m_Slider.Node.Shown = !isFull;
        m_SelectTrans.Shown = isFull;
        m_GetBtn.Node.Shown = isFull;
        var motions = m_Root.Stage!.Motions;
        if (isFull)
        {
            motions.Scale(m_HongBaoTips, Vector3.One, new(1.18f), PulseSeconds, new(Ease.Smooth, Repeat: Repeat.Swing));
            TutorialManager.Instance.curScene = ETutorialScene.Lottery;
        }
        else
        {
            motions.Scale(m_HongBaoTips, null, Vector3.One, PulseSeconds);
            TutorialManager.Instance.curScene = ETutorialScene.Game;
        }
    }

    /// <summary>
    /// Lets the gauge run back to empty after the player has taken the packet's prize. Then it shows the current state
    /// again.
    /// </summary>
    private IEnumerable<Wait> RunEmpty()
    {
        m_IsInResetAnim = true;
        var since = Utility.GetTickCount();
        var passed = Utility.TickSpan(since);
        while (passed < ResetSeconds)
        {
            Show(1 - passed / ResetSeconds, isFull: false);
            yield return Wait.Frame;
            passed = Utility.TickSpan(since);
        }
        m_IsInResetAnim = false;
        Refresh();
    }
}
