using Dorvane.Engine.Layout;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Log-on by phone, for new players and for those who already have an account. The password is calculated from the
/// phone number and the device's ID, so that the player needn't choose one.
/// </summary>
[Layout("LogonRes/UI/", "LogonWidget7")]
public sealed class LogonPhoneRegister : PhoneCodeWnd
{
    protected override void InitAndBindEvent()
    {
        if (Utility.IsMobilePhone(Remembered.AccountInfo.UID))
            m_PhoneInput.Text = Remembered.AccountInfo.UID;
        base.InitAndBindEvent();
    }

    protected override void Confirm()
    {
        if (!CheckFilled(m_PhoneInput, "EC_BindPhone_PhoneIsEmpty"))
            return;
        if (!CheckCode())
            return;
        GlobalEffectMgr.Instance.ShowLoadingMessage();
        GlobalLogon.Instance.PhoneLogonData.CheckCode = ReadCode(Code);
        Logic?.PhoneRegisterLogon(new(Phone, Utility.CalcPassword(Phone)));
    }
}
