namespace Dorvane.Client.LogOn;

/// <summary>The windows of the log-on. Each has the layout "LogonWidget" of its number.</summary>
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
