using System.Globalization;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;

namespace Dorvane.Client.LogOn;

/// <summary>Log-on with a phone number and the password that belongs to it.</summary>
[Layout("LogonRes/UI/", "LogonWidget2")]
public sealed class PhoneLogon : LogonNormalWnd
{
    protected override void FillLogonInfo()
    {
        var phone = Remembered.PhoneInfo;
        m_InputAccount.Text = phone.PhoneNumber == 0 ? "" : phone.PhoneNumber.ToString(CultureInfo.InvariantCulture);
        var isPasswordRemembered = Remembered.bIsSavePhonePassword && phone.HasPassword;
        m_Inputps.Text = isPasswordRemembered ? Mask : "";
    }

    protected override void SetSprite() => m_Remember.IsTicked = Remembered.bIsSavePhonePassword;

    protected override void ChangeState()
    {
        Remembered.bIsSavePhonePassword = !Remembered.bIsSavePhonePassword;
        Remembered.SaveAccountData();
        SetSprite();
    }

    protected override void Logon()
    {
        if (!CheckFilled(m_InputAccount, "EC_BindPhone_PhoneIsEmpty"))
            return;
        if (!CheckFilled(m_Inputps, "UOM_SecPass_Failed_2"))
            return;
        var text = m_InputAccount.Text;
        var password = m_Inputps.Text;
        if (!ulong.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var phone))
        {
            Tip("Ec_PhoneLogon_Error", 2);
            return;
        }
        ShutDown();
        GlobalEffectMgr.Instance.ShowLoadingMessage();
        // The mask stands for the remembered password: the player hasn't typed another one.
        var isRemembered = password == Mask && phone == Remembered.PhoneInfo.PhoneNumber;
        if (isRemembered)
            Logic?.SecPasswordLogon(Remembered.PhoneInfo);
        else
            Logic?.SecPasswordLogon(new AccountInfo(text, password));
    }
}
