using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Asks a new player for a nickname. He can't cancel: the window closes when the hall has accepted a name.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "LogonChangeNickName")]
public sealed class LogonChangeNickName : BaseWnd
{
    [At("Confirm")] private readonly PushButton m_Confirm = null!;
    [At("Name")] private readonly TextField m_NickInput = null!;

    /// <summary>True if the window is closed.</summary>
    public bool isNull => m_BaseWndObject is null;

    protected override bool IsPopUp => true;

    public void ShowChangeNickName()
    {
        if (isNull)
            OpenUI(OpenUIStyle.ScaleFade);
    }

    protected override void InitAndBindEvent()
    {
        if (GlobalHallUIMgr.Instance.logonType == LogonRequests.ByChatApp)
            m_NickInput.Text = GlobalHallUIMgr.Instance.nickname;
        m_Confirm.Clicked += TakeName;
        m_NickInput.Submitted += _ => m_Confirm.Click();
        Focus(m_NickInput);
    }

    private void TakeName()
    {
        if (m_NickInput.Text.Length > 0)
            PlayerRole.Instance.RoleInfo.FirstNickName(m_NickInput.Text);
    }
}
