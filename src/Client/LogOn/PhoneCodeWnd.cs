using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Base class of the windows that ask for a phone number and the code that was sent to it by text message.
/// </summary>
public abstract class PhoneCodeWnd : CodeWnd
{
    [At("Confirm")] protected readonly PushButton m_Confirm = null!;
    [At("CodeRow/Code")] private readonly TextField m_CodeInput = null!;
    [At("CodeRow/GetCode")] private readonly PushButton m_GetCode = null!;
    [At("CodeRow/GetCode/Label")] private readonly Label m_CodeLable = null!;

    protected override CodeWait Wait { get; } = new();

    protected string Phone => m_PhoneInput.Text;

    protected string Code => m_CodeInput.Text;

    protected override void InitAndBindEvent()
    {
        m_GetCode.Clicked += GetCode;
        m_Confirm.Clicked += Confirm;
        m_CodeInput.Submitted += _ => m_Confirm.Click();
        base.InitAndBindEvent();
        Focus(Phone.Length == 0 ? m_PhoneInput : m_CodeInput);
    }

    protected abstract void Confirm();

    /// <summary>
    /// True if the player has entered a code. Otherwise he is told, and the cursor is put into the field.
    /// </summary>
    protected bool CheckCode()
    {
        if (ReadCode(Code) != 0)
            return true;
        Tip(Code.Length == 0 ? "Ec_BindPhone_codeempty" : "Ec_BindPhone_invaliedcode", 1.5f);
        Focus(m_CodeInput);
        return false;
    }

    protected override void ShowWaiting(bool isWaiting)
    {
        base.ShowWaiting(isWaiting);
        m_GetCode.IsEnabled = !isWaiting;
        m_CodeLable.Text = StringTable.Instance.GetString("GetVerificationCode");
    }

    protected override void ShowSeconds(int seconds) =>
        m_CodeLable.Text = seconds.ToString(CultureInfo.InvariantCulture) + "s";

    /// <summary>Writes the network error to the log, and shows the player a general message instead.</summary>
    protected override void TellFailure(string error)
    {
        LogMgr.Log("No code: " + error);
        m_CodeInput.Text = "";
        Focus(m_PhoneInput);
        Tip("connect_server_err", 1.5f);
    }

    private void GetCode()
    {
        if (!CheckPhone())
            return;
        AskForCode();
        Focus(m_CodeInput);
    }
}
