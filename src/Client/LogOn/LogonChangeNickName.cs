using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>A new player takes a name. There is no way round it: the server's consent closes the window.</summary>
[Layout("ExtraRes/UI/Predab/", "LogonChangeNickName")]
public sealed class LogonChangeNickName : BaseWnd
{
    [At("Confirm")] private readonly PushButton m_Confirm = null!;
    [At("Name")] private readonly TextField m_NickInput = null!;

    /// <summary>Nobody is asked for his name.</summary>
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
