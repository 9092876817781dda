using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Profile;

/// <summary>
/// Binds a phone to the account: the player pulls a knob to get a code by text message, and types it in. He has to wait
/// before he can request another code, even if he leaves the page and comes back.
/// </summary>
public abstract class PhoneBinding
{
    private const float TipSeconds = 1.5f;
    private const float AnswerSeconds = 2;
    // Codes in the hall's reply.
    private const byte TooSoon = 51;
    private const byte OthersPhone = 52;
    private const byte Bound = 55;

    [At("PhoneNumber")] private readonly TextField m_PhoneInput = null!;
    [At("CheckCode")] private readonly TextField m_CheckCode = null!;
    [At("ConfirmBtn")] private readonly PushButton m_Confirm = null!;
    [At("Slider")] private readonly Node m_Slider = null!;
    [At("RewardItem/{0}", 3)] private readonly Node[] m_Reward = null!;
    private readonly PullKnob m_Knob;

    /// <summary>
    /// Seconds, as shown, until the player can request another code; -1 if he can now, null before anything is shown.
    /// </summary>
    private int? m_ShownSeconds;

    protected PhoneBinding(Node page)
    {
        Lookup.Bind(this, page);
        m_Knob = new(m_Slider, OnGetSecruityCode);
        m_Confirm.Clicked += OnBindMobile;
        m_CheckCode.Submitted += _ => m_Confirm.Click();
        ShowReward();
        m_PhoneInput.Text = CodeRequest.Left > 0 ? CodeRequest.Phone : "";
        page.Stage!.Schedule.Run(page, ShowSecondsLeft());
        News.Instance.Hear<OnGetPhoneVerificationNumReuslt>(page, OnGetPhoneVerificationNumResult);
        News.Instance.Hear<IsCanBindTelphone>(page, static e =>
        {
            if (e.Result != 0)
                GlobalHallUIMgr.Instance.Tip("Profile_PhoneRefused", AnswerSeconds);
        });
        News.Instance.Hear<BindTelphoneResult>(page, OnBound);
        News.Instance.Hear<tagEntityBindPhoneEvent>(page, UpdateAccountMindState);
    }

    /// <summary>Raised when the phone is bound.</summary>
    public event Action? Done;

    /// <summary>
    /// The phone that the player has bound; null if there is none, or if the hall hasn't sent his personal data yet.
    /// </summary>
    public static ulong? BoundPhone
    {
        get
        {
            if (PlayerRole.Instance.EntityManager.GetRoleEntityInfo() is not { } entity)
                return null;
            return FishDataInfo.IsCanUsePhone(entity.Phone) ? entity.Phone : null;
        }
    }

    private static CodeWait CodeRequest => HallRunTimeInfo.Instance.BindPhoneWait;

    /// <summary>
    /// The phone number with which the player logs on: he can't bind another one. Null if he logs on in another way.
    /// </summary>
    private static string? LogOnNumber
    {
        get
        {
            if (GlobalHallUIMgr.Instance.logonType == LogonRequests.ByChatApp)
                return null;
            // An account that begins with a digit counts as a phone number.
            var account = RememberedAccounts.Instance.AccountData.AccountInfo.UID;
            return account is [>= '0' and <= '9', ..] ? account : null;
        }
    }

    protected abstract void Bind(ulong phone, uint code);

    /// <summary>
    /// Checks the page's other fields before the code is checked. Returns false, and shows a tip, if one is missing or
    /// wrong.
    /// </summary>
    protected virtual bool CheckFields() => true;

    protected static bool Refuse(string why)
    {
        GlobalHallUIMgr.Instance.Tip(why, TipSeconds);
        return false;
    }

    /// <summary>Shows the reward for binding a phone. At most three items fit.</summary>
    private void ShowReward()
    {
        var gifts = Grants.Of(FishConfig.Instance.m_SystemConfig.FirstBindPhoneRewardID);
        foreach (var (row, (item, amount)) in m_Reward.Zip(gifts))
        {
            row.Shown = true;
            row.SetSprite("Good", item.ItemIcon);
            row.SetText("Label", amount);
        }
    }

    private IEnumerable<Wait> ShowSecondsLeft()
    {
        while (true)
        {
            var seconds = CodeRequest.Left > 0 ? (int)CodeRequest.Left : -1;
            if (seconds != m_ShownSeconds)
                ShowWait(seconds);
            yield return Wait.EndOfFrame;
        }
    }

    /// <param name="seconds">The new value of <see cref="m_ShownSeconds"/>.</param>
    private void ShowWait(int seconds)
    {
        var mustWait = seconds >= 0;
        m_Knob.Text = mustWait
            ? StringTable.Instance.GetString("Ec_BindPhone_GetCode", seconds)
            : StringTable.Instance.GetString("Ec_BindPhone_GetCode1");
        // While the seconds count down, the knob and the field are already locked.
        var isLocked = m_ShownSeconds >= 0;
        if (!mustWait || !isLocked)
        {
            m_Knob.IsHeld = mustWait;
            m_PhoneInput.IsOn = !mustWait;
        }
        m_ShownSeconds = seconds;
    }

    /// <summary>
    /// Reads the phone number. Returns false, and shows a tip, if it is missing, invalid or not the player's own.
    /// </summary>
    /// <param name="isPulled">True while the player pulls the knob: an invalid number, which may be incomplete, then
    /// shows no tip.</param>
    private bool TryReadPhone(out ulong phone, bool isPulled = false)
    {
        phone = 0;
        if (m_PhoneInput.Text.Length == 0)
            return Refuse("EC_BindPhone_PhoneIsEmpty");
        var isNumber = ulong.TryParse(m_PhoneInput.Text, NumberStyles.None, CultureInfo.InvariantCulture, out phone);
        if (!isNumber || !FishDataInfo.IsCanUsePhone(phone))
        {
            if (!isPulled)
                Refuse("UOM_Operate_GetPhoneVerificationNum_Failed_1");
            return false;
        }
        var required = LogOnNumber;
        if (required is not null && required != m_PhoneInput.Text)
            return Refuse("EC_BindPhone_PhoneDisagree");
        return true;
    }

    private bool OnGetSecruityCode()
    {
        if (!TryReadPhone(out var phone, isPulled: true))
            return false;
        var isRequested = PlayerRole.Instance.RoleOperate.OnGetPhoneVerificationNum(phone);
        if (isRequested)
            CodeRequest.Start(m_PhoneInput.Text);
        return isRequested;
    }

    private void OnBindMobile()
    {
        if (!CheckFields())
            return;
        if (m_CheckCode.Text.Length == 0)
        {
            Refuse("Ec_BindPhone_codeempty");
            return;
        }
        if (!TryReadPhone(out var phone))
            return;
        var isNumber = uint.TryParse(m_CheckCode.Text, NumberStyles.None, CultureInfo.InvariantCulture, out var code);
        if (!isNumber || code == 0)
        {
            Refuse("Ec_BindPhone_invaliedcode");
            return;
        }
        Bind(phone, code);
        m_Confirm.Await<LC_Pkt_BindTelphone, LC_Cmd_BindPhone>();
    }

    /// <summary>
    /// Handles a failed request for a code. Nothing happens on success: the code arrives on the phone.
    /// </summary>
    private void OnGetPhoneVerificationNumResult(OnGetPhoneVerificationNumReuslt result)
    {
        if (result.IsSuccess)
            return;
        CodeRequest.Stop();
        LogMgr.Log("No code: " + result.Error);
        Refuse("connect_server_err");
    }

    private void OnBound(BindTelphoneResult answer)
    {
        switch (answer.Result)
        {
            case 0:
                FinishBinding();
                break;
            case 1:
                GlobalHallUIMgr.Instance.Tip("UOM_PhoneLog_Failed_4", AnswerSeconds);
                break;
            case 2:
                GlobalHallUIMgr.Instance.Tip("UOM_PhoneLogon_Check_Failed_6", AnswerSeconds);
                break;
        }
    }

    private void UpdateAccountMindState(tagEntityBindPhoneEvent answer)
    {
        if (answer is { Result: false, EventType: TooSoon or OthersPhone })
        {
            CodeRequest.Stop();
        }
        else if (answer is { Result: true, EventType: Bound })
        {
            // 0 if the number isn't known any more.
            _ = ulong.TryParse(CodeRequest.Phone, NumberStyles.None, CultureInfo.InvariantCulture, out var phone);
            RememberedAccounts.Instance.SavePhoneNum(phone);
            FinishBinding();
        }
    }

    private void FinishBinding()
    {
        CodeRequest.Stop();
        Rewards.Show(FishConfig.Instance.m_SystemConfig.FirstBindPhoneRewardID, TipBox_0_ZiTi.Mission);
        Done?.Invoke();
    }
}
