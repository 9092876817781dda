using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Lobby.Profile;

/// <summary>
/// Page on which the player changes his password. A guest chooses an account name and a password here instead.
/// </summary>
public sealed class UserInfo_PassWord
{
    private const float TipSeconds = 1;

    [At("LastPassWord")] private readonly TextField m_LastPassWord = null!;
    [At("NewPassWord")] private readonly TextField m_NewPassWord = null!;
    [At("NewPassWordConfirm")] private readonly TextField m_NewPassWordConfirm = null!;
    [At("Rules")] private readonly Label m_Rules = null!;
    [At("BtnConfirm")] private readonly PushButton m_Confirm = null!;
    private readonly Func<string, string, bool> m_Change;

    /// <param name="change">Sends the old and the new password to the hall. Returns false if nothing was sent.</param>
    public UserInfo_PassWord(Node page, Func<string, string, bool> change)
    {
        Lookup.Bind(this, page);
        m_Change = change;
        m_Confirm.Clicked += ModifeidPassWordConfirm;
        m_NewPassWordConfirm.Submitted += _ => m_Confirm.Click();
        News.Instance.Hear<tagUserOperationEvent>(page, e =>
        {
            if (e.pCode is UOM_Role_ResetAccount_Sucess or UOM_Role_ChangePassword_Sucess or UOM_ChangeSecPass_Success)
                Clear();
        });
        Clear();
    }

    private static bool IsGuest => PlayerRole.Instance.RoleMe.GetIsCanResetAccount();

    public void Clear()
    {
        m_NewPassWordConfirm.Text = "";
        m_NewPassWord.Text = "";
        m_LastPassWord.Text = "";
        m_LastPassWord.Kind = IsGuest ? FieldKind.Latin : FieldKind.Password;
        m_LastPassWord.Hint = StringTable.Instance.GetString(IsGuest ? "Logon_AccountName" : "Profile_OldPassword");
        m_Rules.Text = StringTable.Instance.GetString(IsGuest ? "Logon_Rules" : "Profile_PasswordRule");
    }

    private void ModifeidPassWordConfirm()
    {
        // A guest types his new account name here, other players their old password.
        var nameOrPassword = m_LastPassWord.Text;
        var newPassword = m_NewPassWord.Text;
        if (!AccountRules.IsPassword(newPassword))
            MsgEventHandle.Tell(UOM_Logon_Register_Failed_2);
        else if (nameOrPassword.Length == 0)
            GlobalHallUIMgr.Instance.Tip(IsGuest ? "EC_ResetAccount_Error1" : "EC_ChangePassword_Error1", TipSeconds);
        else if (newPassword != m_NewPassWordConfirm.Text)
            GlobalHallUIMgr.Instance.Tip("EC_ChangePassword_Error", TipSeconds);
        else
            SendPassword(nameOrPassword, newPassword);
    }

    /// <param name="nameOrPassword">A guest's new account name, or another player's old password.</param>
    private void SendPassword(string nameOrPassword, string newPassword)
    {
        if (IsGuest)
        {
            var isSent = PlayerRole.Instance.RoleInfo.ResetAccountInfo(nameOrPassword, newPassword);
            m_Confirm.Await<LC_Cmd_AccountResetAccount>(isSent, ButtonVerbs.Moment);
        }
        else
        {
            var isSent = m_Change(nameOrPassword, newPassword);
            m_Confirm.Await<LC_Cmd_ResetPassword, LC_Cmd_ChangeSecondPassword>(isSent, ButtonVerbs.Moment);
        }
    }
}
