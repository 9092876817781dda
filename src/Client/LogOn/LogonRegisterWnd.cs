using Dorvane.Engine.Input;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>Registers an account with a name and a password. The input is locked until the attempt has ended.</summary>
[Layout("LogonRes/UI/", "LogonWidget4")]
public sealed class LogonRegisterWnd : LogonWnd
{
    [At("CloseBtn")] private readonly PushButton m_Close = null!;
    [At("Account")] private readonly TextField m_Uiinputaccount = null!;
    [At("Password")] private readonly TextField m_Uiinputps1 = null!;
    [At("Again")] private readonly TextField m_Uiinputps2 = null!;
    [At("Confirm")] private readonly PushButton m_Confirm = null!;

    /// <summary>Unlocks the input if <paramref name="isShow"/> is true, and locks it otherwise.</summary>
    public void RegisterDisable(bool isShow)
    {
        if (m_BaseWndObject is null)
            return;
        foreach (var area in (TouchArea[])[m_Uiinputaccount, m_Uiinputps1, m_Uiinputps2, m_Close, m_Confirm])
            area.IsOn = isShow;
    }

    protected override void InitAndBindEvent()
    {
        m_Confirm.Clicked += Register;
        m_Uiinputps2.Submitted += _ => m_Confirm.Click();
        Focus(m_Uiinputaccount);
    }

    private void Register()
    {
        if (!CheckFilled(m_Uiinputaccount, "UOM_Logon_Register_Failed_1"))
            return;
        if (!CheckFilled(m_Uiinputps1, "UOM_Logon_Register_Failed_2"))
            return;
        var account = m_Uiinputaccount.Text;
        var password = m_Uiinputps1.Text;
        var again = m_Uiinputps2.Text;
        if (password != again)
        {
            Tip("UOM_Logon_Register_psnotsame", 1);
            return;
        }
        if (account == password)
        {
            Tip("UOM_Logon_Register_Failed_5", 1);
            return;
        }
        // Locks the input until the attempt has ended.
        RegisterDisable(isShow: false);
        GlobalEffectMgr.Instance.ShowLoadingMessage();
        Logic?.RegisterLogon(new(account, password));
    }
}
