using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Profile;

/// <summary>
/// Binds a phone. The player also enters a password for logging on with its number. The client may remember it, but
/// doesn't send it to the hall.
/// </summary>
public sealed class BindMobile : PhoneBinding
{
    [At("Password")] private readonly TextField m_Password = null!;
    [At("Again")] private readonly TextField m_Again = null!;

    public BindMobile(Node page)
        : base(page) => Done += () => RememberedAccounts.Instance.SavePhonePassWord(m_Password.Text);

    protected override bool CheckFields()
    {
        if (m_Password.Text.Length == 0)
            return Refuse("Ec_BindPhone_psemtpy");
        if (m_Again.Text.Length == 0)
            return Refuse("Ec_BindPhone_ps2emtpy");
        if (m_Password.Text != m_Again.Text)
            return Refuse("Ec_BindPhone_psnotsame");
        return true;
    }

    protected override void Bind(ulong phone, uint code) =>
        PlayerRole.Instance.RoleOperate.OnBindPhone(code, m_Password.Text);
}
