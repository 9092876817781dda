using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.SystemNotice;

/// <summary>Shows the web site's notice after log-on.</summary>
[Layout("ExtraRes/UI/Predab/", "SystemNoitce")]
public sealed class HallLoginUI_SystemNotice : BaseWnd
{
    [At("1/0")] private readonly Label m_Text = null!;

    public SystemNoticeInfo Info { get; } = new();

    protected override bool IsPopUp => true;

    /// <summary>
    /// Requests the notice each time the lobby opens. If it arrives too late for the pop-ups after log-on, it isn't
    /// shown before the next log-on.
    /// </summary>
    public void Init(IOwner lobby)
    {
        Info.ReadFromLocal();
        WebCall.Ask(lobby, $"/api/notice/update?channelID=3&lang={StringTable.Instance.GetLanguage()}", Info.Read);
    }

    /// <summary>
    /// The first pop-up after log-on. If the notice is due, counts it as shown and opens the window; otherwise goes on
    /// to the next pop-up.
    /// </summary>
    public void IsCanCheck()
    {
        if (!Info.IsNeedShow())
        {
            HallRunTimeInfo.Instance.Login_UI?.CheckNext();
            return;
        }
        Info.SaveToLocal();
        OpenUI(OpenUIStyle.None);
    }

    protected override void InitAndBindEvent() => m_Text.Text = Info.msg;

    protected override void OnClose()
    {
        ShutDown();
        HallRunTimeInfo.Instance.Login_UI?.CheckNext();
    }
}
