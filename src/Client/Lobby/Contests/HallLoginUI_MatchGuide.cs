using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Contests;

/// <summary>
/// Introduces the contests to a player who has reached the level for them: a notice, a lock that he opens himself, and
/// the entrance. Shown until he has gone through it once.
/// </summary>
[Layout("HallRes/", "Ef_JingsaiYindao")]
public sealed class HallLoginUI_MatchGuide : BaseWnd
{
    private const byte HasEntered = 0;
    private const float AnimTime = 1.5f;

    [At("0")] private readonly Node m_Notice = null!;
    [At("0/2")] private readonly Label m_UIMsgLabel = null!;
    [At("1")] private readonly Node m_Lock = null!;
    [At("1/0")] private readonly Node m_Closed = null!;
    [At("1/1")] private readonly Node m_Open = null!;
    [At("1/2")] private readonly Node m_PressLock = null!;
    [At("2")] private readonly Node m_Entry = null!;

    protected override bool IsPopUp => true;

    private static string GuideFile => RuntimeInfo.Instance.GetMatchGuideFileName();

    /// <summary>
    /// Opens the guide if the contests are open, and the player has reached the level for them, hasn't gone through the
    /// guide yet, and has seen all greetings of the lobby.
    /// </summary>
    public void GetMathGuide()
    {
        if (PlayerRole.Instance.RoleMe.GetLevel() < FishConfig.Instance.m_MatchInfo.BeginMonthLevel)
            return;
        if (!GlobalHallUIMgr.Instance.HasGreeted || !ServerSetting.Instance.ShowMatchGuide || IsShow())
            return;
        if (GuideMark.Read(GuideFile) != HasEntered)
            OpenUI(OpenUIStyle.ScaleFade);
    }

    protected override void InitAndBindEvent()
    {
        m_UIMsgLabel.Text = StringTable.Instance.GetString("Match_OpenLock_Success");
        m_Notice.OnClick("0", ShowLock);
        m_Notice.OnClick("1", ShowLock);
        m_Lock.OnClick(OpenLock);
        m_Entry.OnClick(EnterContests);
    }

    private void ShowLock()
    {
        m_Notice.Shown = false;
        m_Lock.Shown = true;
    }

    private void OpenLock()
    {
        if (m_Entry.Shown || m_Open.Shown)
            return;
        m_Closed.Shown = false;
        m_PressLock.Shown = false;
        m_Open.Shown = true;
        var smallScale = new Vector3(0.6f);
        var spring = new MotionStyle(Ease.Spring);
        m_Open.Stage!.Motions.Scale(m_Open, from: smallScale, to: Vector3.One, AnimTime / 2, spring);
        m_Open.Stage.Schedule.After(AnimTime, m_Open, () =>
        {
            m_Lock.Shown = false;
            m_Entry.Shown = true;
        });
    }

    private void EnterContests()
    {
        GuideMark.Write(GuideFile, HasEntered);
        ShutDown();
        HallRunTimeInfo.Instance.Login_UI?.ChangeHallWind(Hall_State.Hall_Contest);
    }
}
