using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.SystemNotice;

/// <summary>A word of the web site to whoever has just logged on.</summary>
[Layout("ExtraRes/UI/Predab/", "SystemNoitce")]
public sealed class HallLoginUI_SystemNotice : BaseWnd
{
    [At("1/0")] private readonly Label m_Text = null!;

    public SystemNoticeInfo Info { get; } = new();

    protected override bool IsPopUp => true;

    /// <summary>Asked anew whenever the lobby opens. What comes too late for the greetings waits for the next log-on.</summary>
    public void Init(IOwner lobby)
    {
        Info.ReadFromLocal();
        WebCall.Ask(lobby, $"/api/notice/update?channelID={3}&lang={StringTable.Instance.GetLanguage()}", Info.Read);
    }

    /// <summary>The first greeting. It counts before it shows.</summary>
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
