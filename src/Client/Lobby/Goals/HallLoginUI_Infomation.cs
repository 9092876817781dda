/*
 * Puts the profile and the achievements on two tabs and connects them to the news about the
 * player. The profile object listens to nothing itself, so this panel calls its update methods;
 * the achievement list subscribes on its own. The windows for avatar and personal data are created
 * with the panel and opened by buttons on the profile tab.
 */
using Dorvane.Client.Lobby.Panels;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Goals;

/// <summary>Lobby panel with the player's profile and his achievements.</summary>
[Layout("HallRes/UI/", "InformationWind")]
public sealed class HallLoginUI_Infomation : HallLoginUI_BaseWind
{
    [At("TopBtn")] private readonly Node m_TopBtn = null!;
    [At("User")] private readonly Node m_UserTab = null!;
    [At("User/Head")] private readonly PushButton m_ChangeHead = null!;
    [At("User/Modify")] private readonly PushButton m_ChangeInfo = null!;
    [At("Achievement")] private readonly Node m_AchievementTab = null!;
    private readonly ChangeUserHead m_Faces = new();
    private readonly ChangeUserInfo m_Form = new();

    /// <summary>
    /// The two windows belong to this panel and are shut down with it, before the panel itself.
    /// </summary>
    public override void ShutDown()
    {
        m_Faces.ShutDown();
        m_Form.ShutDown();
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        var user = new HallLoginUI_UserInfo(m_UserTab);
        // No reference is kept, as the object registers its own listeners on the tab's node.
        _ = new HallLoginUI_Achievement(m_AchievementTab);
        _ = new Tabs(m_TopBtn.Children, m_UserTab, m_AchievementTab);
        m_ChangeHead.Clicked += () => m_Faces.OpenUI(OpenUIStyle.ScaleFade);
        m_ChangeInfo.Clicked += () => m_Form.OpenUI(OpenUIStyle.ScaleFade);
        Follow<tagRoleChangeEvent>(user.UpdateUserInfo);
        Hear<ChangeHeadIconEvent>(_ => user.UpdateUserInfo());
        Follow<tagGameDataChangeEvent>(user.UpdatePlayerGameDate);
    }
}
