using System.Numerics;
using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Notices;

/// <summary>
/// The bar across the screen in which one notice scrolls from right to left. Touches pass through it.
/// </summary>
[Layout(Folder, "SystyemNoticeNormal")]
public sealed class GlobalNotice : BaseWnd
{
    private const string Folder = "ExtraRes/UI/Predab/";

    /// <summary>In layout units per second.</summary>
    private const float RollSpeed = 120;

    private const float HalfWidth = 400;
    private const float FadeSeconds = 0.2f;

    /// <summary>Position in a fish room: below the cannons on the far side.</summary>
    private static readonly Vector3 m_PlaceInRoom = new(0, -44, 0);

    [At("Bar/Text")] private readonly Label m_NoticeLable = null!;
    private float m_SecondsLeft;
    private bool m_IsHidden;

    protected override PanleLayer Layer => PanleLayer.HorseLamp;

    public void ShowNotice(NoticeInfo info)
    {
        if (info.StrNotic.Length == 0)
            return;
        if (m_BaseWndObject is null)
            OpenUI(OpenUIStyle.None);
        if (m_BaseWndObject is null)
            return;
        m_NoticeLable.Text = info.StrNotic;
        m_SecondsLeft = (m_NoticeLable.Size.X + 2 * HalfWidth) / RollSpeed;
        PlaceText();
    }

    /// <summary>
    /// Called once a frame. The text stops while the bar is hidden or has to wait for more important messages.
    /// </summary>
    public void Update(float delta)
    {
        m_BaseWndObject?.Shown = !m_IsHidden && Speakers.Instance.MaySpeak(Speaker.News);
        if (!IsShow())
            return;
        m_SecondsLeft -= delta;
        if (m_SecondsLeft > 0)
            PlaceText();
        else
            ShutDown();
    }

    public void AdjustNoticePos()
    {
        var isInRoom = LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_SCENE;
        m_BaseWndObject?.Place = isInRoom ? m_PlaceInRoom : default;
    }

    public void HideNotice() => SetHidden(true);

    public void OpenNotice() => SetHidden(false);

    /// <summary>Loads the bar. Some sub-games have their own, in their colours.</summary>
    protected override Node? Init()
    {
        var name = GlobalHallUIMgr.Instance.GameLogicMgr.Open.FirstOrDefault()?.NewsBar;
        if (name is null)
            return base.Init();
        return ResManager.Instance.LoadObject<Node>(name, Folder, ResType.ExtraRes);
    }

    protected override void InitAndBindEvent()
    {
        AdjustNoticePos();
        m_BaseWndObject!.Stage!.Motions.Alpha(m_BaseWndObject, 0, 1, FadeSeconds);
    }

    private void SetHidden(bool isHidden)
    {
        m_IsHidden = isHidden;
        Update(delta: 0);
    }

    /// <summary>Moves the text. At the end of its time, its right edge has reached the bar's left one.</summary>
    private void PlaceText()
    {
        var left = m_SecondsLeft * RollSpeed - HalfWidth - m_NoticeLable.Size.X;
        m_NoticeLable.Node.Place = new(left, m_NoticeLable.Node.Place.Y, 0);
    }
}
