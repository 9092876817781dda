namespace Dorvane.Client.LogOn;

/// <summary>The log-on windows. The layout of each is "LogonWidget" followed by its number here.</summary>
public enum LogonWnd_Status
{
    LogonWnd_Init,
    LogonWnd_Account,
    LogonWnd_Phone,
    LogonWnd_FindPS,
    LogonWnd_Resgiter,
    LogonChangeAccout,
    LogonUserAgreement,
    LogonWnd_phoneRegister,
    LogonWnd_PhoneAndCodeLogon,
}
