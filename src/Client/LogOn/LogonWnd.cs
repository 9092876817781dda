using System.Globalization;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Base class of the log-on windows, and of <see cref="HallLogicUI_RealnameAuth"/> in the lobby. They only do simple
/// checks, such as for empty fields; <see cref="LogonLogic"/> checks the rest of what the player enters to log on. The
/// log-on's window objects are reused until it ends.
/// </summary>
public abstract class LogonWnd : BaseWnd
{
    protected override PanleLayer Layer => PanleLayer.PopWnd;

    protected static LogonLogic? Logic => LogonRuntime.LogonLogic;

    protected static AccountData Remembered => GlobalLogon.Instance.AccountData;

    /// <summary>Opens the window. If it is already open, it keeps what the player has entered.</summary>
    public virtual void Open()
    {
        if (m_BaseWndObject is null)
            OpenUI(OpenUIStyle.ScaleFade);
    }

    public virtual void Update(float delta) { }

    /// <summary>
    /// Whether a field has text. If it is empty, shows the tip <paramref name="missing"/> and puts the cursor into the
    /// field.
    /// </summary>
    protected static bool CheckFilled(TextField field, string missing)
    {
        if (field.Text.Length > 0)
            return true;
        Tip(missing, 1.5f);
        Focus(field);
        return false;
    }

    /// <summary>Parses a phone number. Returns 0 if it isn't valid.</summary>
    protected static ulong ReadPhone(string text)
    {
        var isNumber = ulong.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var phone);
        return isNumber && FishDataInfo.IsCanUsePhone(phone) ? phone : 0;
    }

    /// <summary>Parses a code from a text message. Returns 0 if it isn't valid.</summary>
    protected static uint ReadCode(string text) =>
        uint.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var code) ? code : 0;

    protected static void GoTo(LogonWnd_Status next) => LogonRuntime.LogonLogicUI?.ChangeLogonWnd(next);

    /// <summary>Closes this window and opens another one.</summary>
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
