using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby;

/// <summary>
/// The head bar in the corner of the screen: the player's avatar, name, level and VIP level. In a contest it shows his
/// score and rank instead, and in other fish rooms also the delay of his connection.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "HeadWind")]
public sealed class HeadWind : BaseWnd
{
    [At("Player")] private readonly Node m_Player = null!;
    [At("Player/Face")] private readonly PushButton m_FaceButton = null!;
    [At("Player/Face/Picture")] private readonly Photo m_HeadTexture = null!;
    [At("Player/Exp")] private readonly Gauge m_Exp = null!;
    [At("Player/Exp/Level")] private readonly Label m_Level = null!;
    [At("Player/Name")] private readonly Label m_NameLabel = null!;
    [At("Player/Warning")] private readonly Node m_WarningObj = null!;
    [At("Player/Vip")] private readonly PushButton m_VipButton = null!;
    [At("Player/Vip/Level")] private readonly Node m_VipObj = null!;
    [At("Player/Vip/Level/Label")] private readonly Label m_VipLevel = null!;
    [At("Player/MonthCardIcon")] private readonly Node m_MonthCardIcon = null!;
    [At("Contest")] private readonly Node m_Contest = null!;
    [At("Delay")] private readonly Node m_Delay = null!;
    private HeadContest m_ContestInfo = null!;
    private HeadDelay m_DelayInfo = null!;
    private uint? m_ShownFace;

    protected override PanleLayer Layer => PanleLayer.MiniGame;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    private bool IsInFishRoom => IsShow() && Me.GetSeat() != RoleMe.NoSeat;

    public void ShowHeadWind(HeadStatue statue)
    {
        if (m_BaseWndObject is null)
            return;
        m_Contest.Shown = statue == HeadStatue.Head_Contest;
        m_Player.Shown = !m_Contest.Shown;
        if (m_Contest.Shown)
            m_ContestInfo.ShowAll();
        ShowWarning();
    }

    /// <summary>Called once a frame.</summary>
    public void Update()
    {
        if (!IsShow())
            return;
        m_ContestInfo.ShowTime();
        // In a contest, the room itself shows the delay.
        m_Delay.Shown = IsInFishRoom && !m_Contest.Shown;
        m_DelayInfo.Show(BulletTime.Instance.CurTime);
    }

    /// <summary>World position to which a contest's coins fly; zero while the head bar is closed.</summary>
    public Vector3 MatchScorePos() => m_BaseWndObject is null ? default : m_ContestInfo.ScorePlace;

    protected override void InitAndBindEvent()
    {
        // Requests the player's personal data: IfKnown opens his windows only when it has arrived.
        PlayerRole.Instance.EntityManager.GetRoleEntityInfo();
        m_ContestInfo = new(m_Contest);
        m_DelayInfo = new(m_Delay);
        m_FaceButton.Clicked += static () => HallRunTimeInfo.Instance.Login_UI?.IfKnown(() => Windows.ShowUserInfo());
        TweenControl.Enliven(m_FaceButton, m_HeadTexture.Node);
        TweenControl.Enliven(m_VipButton, m_VipButton.Node.At("Picture"));
        m_VipButton.Clicked += static () => Windows.ShowVipWnd();
        Follow<ChangeHeadIconEvent>(ChangeFace);
        Hear<tagRoleChangeEvent>(_ => ShowPlayer());
        Hear<tagRoleVipChangeEvent>(_ => ShowProgress());
        Follow<tagRoleStatesChangeEvent>(ShowWarning);
        Hear<tagMatchScoreAddEvent>(_ => m_ContestInfo.ShowScore());
        Hear<tagMonthAddEvent>(_ => m_ContestInfo.ShowAll());
        Hear<tagMonthChangeEvent>(_ => m_ContestInfo.ShowAll());
        Hear<tagMonthSignUpSumChangeEvent>(_ => m_ContestInfo.ShowAll());
    }

    /// <summary>Shows the player's current data. This runs often, because every shot changes his record.</summary>
    private void ShowPlayer()
    {
        ShowFace();
        m_NameLabel.Text = Me.GetNickName();
        m_MonthCardIcon.Shown = PlayerRole.Instance.RoleMonthCard.IsInMonthCard();
        m_Level.Write($"LV  {Me.GetLevel()}");
        ShowProgress();
    }

    private void ShowProgress()
    {
        m_Exp.Value = Me.GetCurExperience();
        m_VipObj.Shown = Me.GetVipLevel() != 0;
        m_VipLevel.Write($"v{Me.GetVipLevel()}");
    }

    private void ChangeFace()
    {
        // Loads the picture again, even if its number is still the same.
        m_ShownFace = null;
        ShowPlayer();
    }

    private void ShowFace()
    {
        var face = Me.GetFaceID();
        if (face == m_ShownFace)
            return;
        // Avatars 0 to 2 are for men, 3 to 5 for women.
        var isWoman = Me.GetGender();
        var firstOfGender = isWoman ? 3u : 0;
        var builtIn = firstOfGender + Me.GetGameID() % 3;
        // If the servers have switched off players' own pictures, a built-in avatar takes their place.
        var isOwnPicture = face > Faces.LastBuiltIn;
        if (isOwnPicture && !ServerSetting.Instance.IsShowSystem(GameSystem.CustomHeader))
        {
            face = builtIn;
            Me.SetFaceID(face);
        }
        m_ShownFace = face;
        Faces.Show(m_HeadTexture, face, Me.GetUserID(), builtIn);
    }

    /// <summary>Shows a mark if the reward of a task can be collected, but only in a fish room.</summary>
    private void ShowWarning() =>
        m_WarningObj.Shown = IsInFishRoom && PlayerRole.Instance.RoleStatesMessage.GetTaskStates();
}
