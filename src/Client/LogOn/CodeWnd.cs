using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>
/// A window that requests a code by text message, and counts down until the player can request another one.
/// </summary>
public abstract class CodeWnd : LogonWnd
{
    [At("Phone")] protected readonly TextField m_PhoneInput = null!;
    private bool m_IsCountingDown;

    protected abstract CodeWait Wait { get; }

    /// <summary>
    /// True for windows that also need the phone number for something else: the field is neither locked during the
    /// countdown nor cleared after it.
    /// </summary>
    protected virtual bool KeepsPhone => false;

    public override void Update(float delta)
    {
        if (m_BaseWndObject is null || !m_IsCountingDown)
            return;
        if (Wait.Left > 0)
            ShowSeconds((int)Wait.Left);
        else
            CloseIdentifyMsg();
    }

    public override void ShutDown()
    {
        m_IsCountingDown = false;
        base.ShutDown();
    }

    /// <summary>If the countdown of an earlier code is still running, the window continues it.</summary>
    protected override void InitAndBindEvent()
    {
        Hear<OnGetPhoneVerificationNumReuslt>(OnGetPhoneVerificationNumResult);
        if (Wait.Left <= 0)
            return;
        m_PhoneInput.Text = Wait.Phone;
        BeginCountdown();
    }

    /// <summary>
    /// True if the player has entered a valid phone number. Otherwise he is told, and the cursor is put into the field.
    /// </summary>
    protected bool CheckPhone()
    {
        if (ReadPhone(m_PhoneInput.Text) != 0)
            return true;
        if (m_PhoneInput.Text.Length == 0)
            Tip("EC_BindPhone_PhoneIsEmpty", 1.5f);
        else
            MsgEventHandle.Tell(UserOperateMessage.UOM_Operate_GetPhoneVerificationNum_Failed_1);
        Focus(m_PhoneInput);
        return false;
    }

    protected void AskForCode((string Name, uint UserID)? account = null)
    {
        Wait.Start(m_PhoneInput.Text, account);
        BeginCountdown();
        PlayerRole.Instance.RoleOperate.OnGetPhoneVerification(ReadPhone(m_PhoneInput.Text));
    }

    /// <summary>Ends the countdown, so that the player can request another code.</summary>
    protected void CloseIdentifyMsg()
    {
        m_IsCountingDown = false;
        if (!KeepsPhone)
            m_PhoneInput.Text = "";
        ShowWaiting(false);
    }

    /// <summary>
    /// Locks or unlocks the input when the countdown starts or ends. Unless <see cref="KeepsPhone"/> is true, the phone
    /// number can't be changed while a code is on its way to it.
    /// </summary>
    protected virtual void ShowWaiting(bool isWaiting)
    {
        if (!KeepsPhone)
            m_PhoneInput.IsOn = !isWaiting;
    }

    protected abstract void ShowSeconds(int seconds);

    protected abstract void TellFailure(string error);

    private void BeginCountdown()
    {
        m_IsCountingDown = true;
        ShowWaiting(true);
        ShowSeconds((int)Wait.Left);
    }

    /// <summary>Only handles failures. After a success, the player gets the code on his phone.</summary>
    private void OnGetPhoneVerificationNumResult(OnGetPhoneVerificationNumReuslt result)
    {
        if (result.IsSuccess)
            return;
        Wait.Stop();
        CloseIdentifyMsg();
        TellFailure(result.Error);
    }
}
