using System.Globalization;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>A window of the log-on. It lives as long as the log-on does, and takes what the player enters; whether it will do is decided elsewhere.</summary>
public abstract class LogonWnd : BaseWnd
{
    protected override PanleLayer Layer => PanleLayer.PopWnd;

    protected static LogonLogic? Logic => LogonRuntime.LogonLogic;

    protected static AccountData Remembered => GlobalLogon.Instance.AccountData;

    /// <summary>One that is open already stays as the player left it.</summary>
    public virtual void Open()
    {
        if (m_BaseWndObject is null)
            OpenUI(OpenUIStyle.ScaleFade);
    }

    public virtual void Update(float delta)
    {
    }

    /// <summary>A field that is empty is told, and can be typed at once.</summary>
    protected static bool IsFilled(TextField field, string missing)
    {
        if (field.Text.Length > 0)
            return true;
        Tip(missing, 1.5f);
        Focus(field);
        return false;
    }

    /// <summary>0 for what is no phone number.</summary>
    protected static ulong ReadPhone(string text) =>
        ulong.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var phone) && FishDataInfo.IsCanUsePhone(phone) ? phone : 0;

    /// <summary>0 for what is no code.</summary>
    protected static uint ReadCode(string text) => uint.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var code) ? code : 0;

    protected static void GoTo(LogonWnd_Status next) => LogonRuntime.LogonLogicUI?.ChangeLogonWnd(next);

    /// <summary>Gives way to another window.</summary>
    protected void Leave(LogonWnd_Status next)
    {
        ShutDown();
        GoTo(next);
    }

    protected override void OnClose()
    {
        ShutDown();
        GoTo(LogonWnd_Status.LogonWnd_Init);
    }
}
