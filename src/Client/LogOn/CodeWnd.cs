using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>A window that asks for a code by text message, and shows how long the next one takes.</summary>
public abstract class CodeWnd : LogonWnd
{
    [At("Phone")] protected readonly TextField m_PhoneInput = null!;
    private bool m_IsCountCD;

    protected abstract CodeWait Wait { get; }

    /// <summary>Where the number has other uses, no code on its way locks it, and it stays when the next may be asked for.</summary>
    protected virtual bool KeepsPhone => false;

    public override void Update(float delta)
    {
        if (m_BaseWndObject is null || !m_IsCountCD)
            return;
        if (Wait.Left > 0)
            ShowSeconds((int)Wait.Left);
        else
            CloseIdentifyMsg();
    }

    public override void ShutDown()
    {
        m_IsCountCD = false;
        base.ShutDown();
    }

    /// <summary>The wait goes on where the window was closed.</summary>
    protected override void InitAndBindEvent()
    {
        Hear<OnGetPhoneVerificationNumReuslt>(OnGetPhoneVerificationNumResult);
        if (Wait.Left <= 0)
            return;
        m_PhoneInput.Text = Wait.Phone;
        BeginCount();
    }

    /// <summary>What is missing is told, and can be typed at once.</summary>
    protected bool HasPhone()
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
        BeginCount();
        PlayerRole.Instance.RoleOperate.OnGetPhoneVerification(ReadPhone(m_PhoneInput.Text));
    }

    /// <summary>Another code may be asked for.</summary>
    protected void CloseIdentifyMsg()
    {
        m_IsCountCD = false;
        if (!KeepsPhone)
            m_PhoneInput.Text = "";
        ShowWaiting(false);
    }

    /// <summary>While a code is on its way, the phone that it goes to stays.</summary>
    protected virtual void ShowWaiting(bool isWaiting)
    {
        if (!KeepsPhone)
            m_PhoneInput.IsOn = !isWaiting;
    }

    protected abstract void ShowSeconds(int seconds);

    protected abstract void TellFailure(string error);

    private void BeginCount()
    {
        m_IsCountCD = true;
        ShowWaiting(true);
        ShowSeconds((int)Wait.Left);
    }

    /// <summary>Only failures are heard of: a code comes to the phone.</summary>
    private void OnGetPhoneVerificationNumResult(OnGetPhoneVerificationNumReuslt result)
    {
        if (result.IsSuccess)
            return;
        Wait.Stop();
        CloseIdentifyMsg();
        TellFailure(result.Error);
    }
}
