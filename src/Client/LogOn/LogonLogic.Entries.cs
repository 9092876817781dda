using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using static Dorvane.Client.LogOn.LogonState;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.LogOn;

/// <summary>The methods of logging on and registering. While an attempt is running, no other one can start.</summary>
public partial class LogonLogic
{
    private static PhoneLogonData Phone => GlobalLogon.Instance.PhoneLogonData;

    /// <summary>Logs on with the remembered account; without one, as a new guest.</summary>
    public void GuestLogon()
    {
        if (Account.AccountInfo.UID.Length > 0)
            _Logon(Account.Refresh());
        else
            Begin(LOGON_FAST_LOGINNING);
    }

    /// <summary>
    /// Creates a guest account; if the servers don't allow guests, opens the registration. The accounts that this
    /// device remembers stay.
    /// </summary>
    public void BeginAnew()
    {
        if (ServerSetting.Instance.ReadServerConfig("guest", false))
        {
            GlobalEffectMgr.Instance.ShowLoadingMessage();
            Begin(LOGON_FAST_LOGINNING);
        }
        else
        {
            LogicUI.ChangeLogonWnd(LogonWnd_Status.LogonWnd_Resgiter);
        }
    }

    public void Logon(AccountInfo entered)
    {
        if (!IsWaitLogon)
            return;
        if (!AccountRules.IsName(entered.UID))
            Refuse(UOM_Logon_NormalLogon_Failed_1);
        else if (!AccountRules.IsPassword(entered.PWD))
            Refuse(UOM_Logon_NormalLogon_Failed_2);
        else
            _Logon(NormalAccountInfo.Of(entered.UID, entered.PWD));
    }

    /// <summary>Logs on with a password whose digests are already known.</summary>
    public void _Logon(NormalAccountInfo entry) => Begin(LOGON_NORMAL_LOGINNING, entry);

    public void RegisterLogon(AccountInfo entered)
    {
        if (IsWaitLogon && CheckNewAccount(entered))
            Begin(LOGON_REGISTER_LOGINNING, NormalAccountInfo.Of(entered.UID, entered.PWD));
        else
            LogicUI.RegisterFail();
    }

    /// <summary>
    /// Registers with a phone number. The code from the text message must already be in <see cref="PhoneLogonData"/>.
    /// </summary>
    public void PhoneRegisterLogon(AccountInfo entered)
    {
        if (!IsWaitLogon)
            return;
        if (!AccountRules.IsPassword(entered.PWD))
        {
            Refuse(UOM_Logon_Register_Failed_2);
            return;
        }
        GlobalHallUIMgr.Instance.phoneRegister = true;
        Begin(LOGON_REGISTER_PHONE, NormalAccountInfo.Of(entered.UID, entered.PWD));
    }

    public void SecPasswordLogon(PhoneAccountInfo entry)
    {
        if (!IsWaitLogon)
            return;
        if (!FishDataInfo.IsCanUsePhone(entry.PhoneNumber))
        {
            RefusePhone(UOM_SecPass_Failed_1);
            return;
        }
        Account.ClearPending();
        Account.TempPhoneInfo = entry;
        Begin(LOGON_PHONE_SECPWD);
    }

    public void SecPasswordLogon(AccountInfo entered)
    {
        var phone = ReadNumber(entered.UID);
        if (!FishDataInfo.IsCanUsePhone(phone))
        {
            // The player is only told if no other attempt is running.
            if (IsWaitLogon)
                RefusePhone(UOM_SecPass_Failed_1);
            return;
        }
        if (!AccountRules.IsPassword(entered.PWD))
        {
            RefusePhone(UOM_SecPass_Failed_2);
            return;
        }
        NativeInterface.ComputeCrc("", entered.PWD, out var crc1, out var crc2, out var crc3);
        SecPasswordLogon(new PhoneAccountInfo(phone, crc1, crc2, crc3));
    }

    public void PhoneAndCodeLogon(AccountInfo entered)
    {
        Phone.PhoneNumber = ReadNumber(entered.UID);
        var code = (uint)ReadNumber(entered.PWD);
        Phone.Password = code;
        Begin(LOGON_PHONEANDCODELOGON);
    }

    /// <summary>Asks the server which accounts are bound to a phone.</summary>
    public void _GetAccount(long phone)
    {
        Phone.TelPhone = phone;
        Begin(LOGON_GETACCOUNT);
    }

    /// <summary>Sets a new password for one of the accounts that are bound to a phone.</summary>
    public void _CheckCode(long phone, uint code, string newPassword, uint userID)
    {
        Phone.TelPhone = phone;
        Phone.CheckCode = code;
        Phone.NewPassword = newPassword;
        Phone.dwUserID = userID;
        Begin(LOGON_CHECKCODE_REQUEST);
    }

    public bool _GetPhoneLogonCheck(ulong phone)
    {
        if (!FishDataInfo.IsCanUsePhone(phone))
            return false;
        Phone.PhoneNumber = phone;
        Begin(LOGON_PHONE_GETCHECK);
        return true;
    }

    public void _PhoneLogon(ulong phone, uint password, string newPassword, bool isFirstOrSecond)
    {
        Phone.Password = password;
        Phone.NewPassword = newPassword;
        Phone.IsFirOrSec = isFirstOrSecond;
        Begin(LOGON_PHONE_LOGINNING);
    }

    /// <summary>Logs on with the player's account in the chat app.</summary>
    public void OnHandleLogonResult(string openid, string token)
    {
        if (!IsWaitLogon)
            return;
        LogicUI.CloseLogonInitWnd();
        GlobalEffectMgr.Instance.ShowLoadingMessage();
        BeginOpenID(LOGON_WEIXIN_LOGINNING, openid, token);
    }

    public void _QQLogon(string openid, string token) => BeginOpenID(LOGON_QQ_LOGINNING, openid, token);

    public void OnChannelLogon(string signOnID, string nickname) =>
        BeginOpenID(LOGON_Channel_LOGINNING, signOnID, nickname);

    public void OnShanYanlLogon(string openid, string phone) => BeginOpenID(LOGON_SHANYANLOGON, openid, phone);

    public void OnFacebookLogon(string openid, string accessToken) =>
        BeginOpenID(LOGON_FACEBOOK_LOGON, openid, accessToken);

    public void OnGoogleLogon(string email, string idToken) => BeginOpenID(LOGON_GOOGLE_LOGON, email, idToken);

    /// <summary>Starts the log-on at the publisher's service.</summary>
    public void SDKLogin()
    {
        if (State is not (LOGON_INIT or LOGON_ERROR))
            return;
        if (!SDKMgr.Instance.InitOK)
        {
            Windows.Tip("sdkiniterr", 3);
            State = LOGON_INIT;
            return;
        }
        State = LOGON_SDK_LOGON_WAIT;
        GlobalEffectMgr.Instance.ShowLoadingMessage();
        SDKMgr.Instance.SDKLogin();
    }

    public void SDKLogoned(bool result)
    {
        if (!IsWaitLogon && State != LOGON_SDK_LOGON_WAIT)
            return;
        State = LOGON_INIT;
        if (!result)
            return;
        GlobalEffectMgr.Instance.ShowLoadingMessage();
        Begin(LOGON_SDK_LOGINNING);
    }

    /// <summary>Returns 0 if the text isn't a number.</summary>
    private static ulong ReadNumber(string text) =>
        ulong.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private void BeginOpenID(LogonState state, string openid, string token)
    {
        if (IsWaitLogon)
            Ask(state, new(), openid, token);
    }

    private void Begin(LogonState state, NormalAccountInfo entry)
    {
        if (!IsWaitLogon)
            return;
        Account.ClearPending();
        Ask(state, entry);
    }

    /// <summary>
    /// Starts an attempt without a name and a password. Unlike the other overload, it keeps
    /// <see cref="AccountData.TempPhoneInfo"/>, where SecPasswordLogon stores the phone number. If the log-on succeeds,
    /// the client remembers that number.
    /// </summary>
    private void Begin(LogonState state)
    {
        if (IsWaitLogon)
            Ask(state, new());
    }

    /// <summary>
    /// Connects and sends the request. The ID and token of another service are only kept for this attempt: the next one
    /// may be for a different account.
    /// </summary>
    private void Ask(LogonState state, NormalAccountInfo entry, string openid = "", string token = "")
    {
        m_Requests.OpenID = openid;
        m_Requests.Token = token;
        m_Requests.LogonType = 0;
        m_IsNewRsg = false;
        Account.TempAccountInfo = entry;
        State = state;
        BeginConnect();
    }

    private bool CheckNewAccount(AccountInfo entered)
    {
        if (entered.UID.Length > 0 && char.IsAsciiDigit(entered.UID[0]))
        {
            Windows.Tip("UOM_Logon_Register_Failed_9", 1);
            Fail();
            return false;
        }
        var isName = AccountRules.IsName(entered.UID);
        if (isName && AccountRules.IsPassword(entered.PWD))
            return true;
        Refuse(isName ? UOM_Logon_Register_Failed_2 : UOM_Logon_Register_Failed_1);
        return false;
    }

    /// <summary>Refuses a log-on by phone, and forgets the remembered phone.</summary>
    private void RefusePhone(UserOperateMessage code)
    {
        Account.ClearPhoneInfo();
        Refuse(code);
    }

    private void Refuse(UserOperateMessage code)
    {
        MsgEventHandle.Tell(code);
        Fail();
    }
}
