using Dorvane.Engine.Layout;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Log-on with a phone number and a code. While the window is open, only one attempt per minute is allowed.
/// </summary>
[Layout("LogonRes/UI/", "LogonWidget8")]
public sealed class LogonPhoneAndCode : PhoneCodeWnd
{
    private static readonly TimeSpan m_BetweenTries = TimeSpan.FromMinutes(1);

    private long m_LoginClickTicks;

    protected override void InitAndBindEvent()
    {
        m_LoginClickTicks = 0;
        base.InitAndBindEvent();
    }

    protected override void Confirm()
    {
        if (LogonLogic.LocalTicks - m_LoginClickTicks < m_BetweenTries.Ticks)
        {
            Tip("LogonError_PhoneCode", 1.5f);
            return;
        }
        if (!CheckPhone())
            return;
        if (!CheckCode())
            return;
        Logic?.PhoneAndCodeLogon(new(Phone, Code));
        m_LoginClickTicks = LogonLogic.LocalTicks;
    }
}
