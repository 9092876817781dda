using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Social.Chat;

/// <summary>Sends a short message to all players in the hall. It costs a horn.</summary>
[Layout("ExtraRes/UI/Predab/ShopSys/", "ShopSysWndUI7")]
public sealed class CBugleWnd : BaseWnd
{
    private const int LongestCall = 50;
    private const uint Yellow = 0xFFFF00;

    [At("1")] private readonly PushButton m_Use = null!;
    [At("2/0")] private readonly TextField m_InputMessage = null!;

    protected override PanleLayer Layer => PanleLayer.PopWnd3;

    protected override bool IsPopUp => true;

    protected override void InitAndBindEvent()
    {
        m_Use.Clicked += EventUse;
        m_InputMessage.Submitted += _ => EventUse();
        Focus(m_InputMessage);
    }

    /// <summary>
    /// Sends the message. If that fails, the window stays open, so that the player can correct his text.
    /// <see cref="RoleMessage.SendMessageToServer"/> itself tells him if the text isn't allowed or he has no horn.
    /// </summary>
    private void EventUse()
    {
        var text = m_InputMessage.Text;
        if (text.Length == 0)
        {
            Tip("Show_Laba_Tips", 1.5f);
            return;
        }
        if (text.Length > LongestCall)
        {
            Tip("Show_Laba_Tips1", 1.5f);
            return;
        }
        var isSent = PlayerRole.Instance.RoleMessage.SendMessageToServer(text, Yellow, rolls: 2, interval: 1);
        if (isSent)
            CloseUI(null, CloseUIStyle.ScaleFade);
    }
}
