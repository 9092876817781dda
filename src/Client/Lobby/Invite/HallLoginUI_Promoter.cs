using System.Globalization;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Invite;

/// <summary>
/// Asks who invited the player. He enters that player's ID twice, because it can't be changed later. Nothing in the
/// client opens this window.
/// </summary>
[Layout("HallRes/UI/", "Promoter_Wnd")]
public sealed class HallLoginUI_Promoter : BaseWnd
{
    private const float TipSeconds = 1;

    [At("0/0")] private readonly Node m_Left = null!;
    [At("0/0/0")] private readonly PushButton m_Ok = null!;
    [At("0/0/1")] private readonly TextField m_UIInput = null!;
    [At("0/0/2")] private readonly TextField m_ConfirmUIInput = null!;
    [At("0/1")] private readonly PushButton m_Close = null!;
    [At("0/3")] private readonly Node m_HaveNone = null!;

    protected override bool IsPopUp => true;

    private static RolePromoter Promoter => PlayerRole.Instance.RolePromoter;

    protected override void InitAndBindEvent()
    {
        m_Ok.Clicked += OnOK;
        m_Close.Clicked += OnClose;
        m_HaveNone.Shown = Promoter.GetIsBind();
        m_Left.Shown = !m_HaveNone.Shown;
        Hear<PromoterBound>(_ => OnClose());
    }

    /// <summary>Checks both fields and sends the ID. Text that isn't a number is ignored.</summary>
    private void OnOK()
    {
        if (m_UIInput.Text.Length == 0 || m_ConfirmUIInput.Text.Length == 0)
            Tip("PromoterIsNotEmpty", TipSeconds);
        else if (m_UIInput.Text != m_ConfirmUIInput.Text)
            Tip("PromoterIsNotSame", TipSeconds);
        else if (int.TryParse(m_UIInput.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
            SendPromoter(number);
    }

    private void SendPromoter(int promoterID)
    {
        var isSent = Promoter.OnBindAgent(promoterID);
        m_Ok.Await<LC_Pkt_BindAgent>(isSent);
    }
}
