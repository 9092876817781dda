using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Log-on with a name and a password. A remembered password is shown as a mask; if the player doesn't change it, its
/// remembered digests are sent.
/// </summary>
[Layout("LogonRes/UI/", "LogonWidget1")]
public class LogonNormalWnd : LogonWnd
{
    protected const string Mask = "********";

    [At("Account")] protected readonly TextField m_InputAccount = null!;
    [At("Password")] protected readonly TextField m_Inputps = null!;
    [At("Options/Remember")] protected readonly CheckBox m_Remember = null!;
    [At("Options/Forgot")] private readonly PushButton m_Forgot = null!;
    [At("Buttons/Register")] private readonly PushButton m_Register = null!;
    [At("Buttons/Logon")] private readonly PushButton m_Logon = null!;
    private string m_Lastaccout = "";

    /// <summary>
    /// Opens the window. If it is already open, it opens again and shows the remembered account instead of what the
    /// player has entered.
    /// </summary>
    public override void Open() => OpenUI(OpenUIStyle.ScaleFade);

    protected override void InitAndBindEvent()
    {
        m_Forgot.Clicked += () => Leave(LogonWnd_Status.LogonWnd_FindPS);
        m_Register.Clicked += () => Leave(LogonWnd_Status.LogonWnd_Resgiter);
        m_Remember.Clicked += ChangeState;
        m_Logon.Clicked += Logon;
        m_InputAccount.Submitted += InputSubmit;
        m_InputAccount.Changed += ClearMask;
        m_Inputps.Submitted += _ => m_Logon.Click();
        SetSprite();
        FillLogonInfo();
        m_Lastaccout = m_InputAccount.Text;
        Focus(m_InputAccount.Text.Length == 0 ? m_InputAccount : m_Inputps);
    }

    protected virtual void FillLogonInfo()
    {
        // If no account is remembered, the window shows the name that the player typed last.
        var remembered = Remembered.AccountInfo.UID;
        m_InputAccount.Text = remembered.Length > 0 ? remembered : m_Lastaccout;
        var isPasswordRemembered = Remembered.bIsSavePassword && Remembered.AccountInfo.HasPassword;
        m_Inputps.Text = isPasswordRemembered ? Mask : "";
    }

    protected virtual void SetSprite() => m_Remember.IsTicked = Remembered.bIsSavePassword;

    /// <summary>
    /// Keeps the option to remember the password switched on: in this window, the player can't switch it off.
    /// </summary>
    protected virtual void ChangeState()
    {
        Remembered.bIsSavePassword = true;
        Remembered.SaveAccountData();
        SetSprite();
    }

    protected virtual void Logon()
    {
        if (!CheckFilled(m_InputAccount, "UOM_Logon_NormalLogon_Failed_1"))
            return;
        if (!CheckFilled(m_Inputps, "UOM_Logon_NormalLogon_Failed_2"))
            return;
        var account = m_InputAccount.Text;
        var password = m_Inputps.Text;
        m_Lastaccout = account;
        ShutDown();
        GlobalEffectMgr.Instance.ShowLoadingMessage();
        // If nothing was changed, GuestLogon logs on with the remembered account.
        var isRemembered = password == Mask && account == Remembered.AccountInfo.UID;
        if (isRemembered)
            Logic?.GuestLogon();
        else
            Logic?.Logon(new(account, password));
    }

    /// <summary>
    /// Clears the mask when the player edits the account: it stands for the password of the remembered one.
    /// </summary>
    private void ClearMask(string _) => m_Inputps.Text = m_Inputps.Text == Mask ? "" : m_Inputps.Text;

    /// <summary>Clears the password if the player has entered another account.</summary>
    private void InputSubmit(string account)
    {
        if (account.Length > 0 && account != m_Lastaccout)
        {
            m_Inputps.Text = "";
            m_Lastaccout = account;
        }
        Focus(m_Inputps);
    }
}
