using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Panels;

/// <summary>
/// Asks for a gift code. The window closes when a code is accepted; after a refused one, the player can try again.
/// </summary>
[Layout("HallRes/", "CDKey_Wnd")]
public sealed class HallLoginUI_CDKey : BaseWnd
{
    [At("0/0")] private readonly PushButton m_Close = null!;
    [At("0/1")] private readonly PushButton m_Ok = null!;
    [At("0/2")] private readonly TextField m_UIInput = null!;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    public void ShowCDKeyWnd()
    {
        if (!IsShow())
            OpenUI(OpenUIStyle.None);
    }

    protected override void InitAndBindEvent()
    {
        m_Close.Clicked += ShutDown;
        m_Ok.Clicked += () =>
        {
            var isSent = PlayerRole.Instance.RoleExChange.OnUseExChangeCode(m_UIInput.Text);
            m_Ok.Await<LC_Cmd_RoleUseExChangeCode>(isSent);
        };
        m_UIInput.Submitted += _ => m_Ok.Click();
        Focus(m_UIInput);
        Hear<tagUseExChangeEvent>(_ => ShutDown());
        Hear<tagUserOperationEvent>(e =>
        {
            if (RoleExChange.IsRefusal(e.pCode))
                Focus(m_UIInput);
        });
    }
}
