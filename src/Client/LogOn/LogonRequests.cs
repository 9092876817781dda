using System.Security.Cryptography;
using System.Text;
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using static Dorvane.Client.LogOn.LogonState;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.LogOn;

/// <summary>Sends the log-on requests to the servers. Passwords are only sent as digests.</summary>
internal sealed class LogonRequests
{
    /// <summary>Values of <see cref="LogonType"/>: the kind of service with which a player has logged on.</summary>
    public const byte ByChatApp = 2;
    public const byte ByOtherService = 3;

    /// <summary>
    /// Value of <see cref="GlobalHallUIMgr.logonType"/> if the account belongs to no service that the lobby knows.
    /// </summary>
    private const byte NoService = 0;

    /// <summary>The player's ID at another service.</summary>
    public string OpenID { get; set; } = "";

    public string Token { get; set; } = "";

    /// <summary>User ID and key from the log-on server, with which the client enters the hall.</summary>
    public (uint UserID, uint OnlyID) Pass { get; set; }

    public byte LogonType { get; set; }

    public EAccountType AccountType { get; private set; }

    private static AccountData Account => GlobalLogon.Instance.AccountData;

    private static PhoneLogonData Phone => GlobalLogon.Instance.PhoneLogonData;

    /// <summary>
    /// Checks what the player has entered, before the request of a log-on state is sent. Returns why it can't be sent;
    /// null if it can. Remembered names are checked, too, since a word in them may have been banned in the meantime.
    /// </summary>
    public static UserOperateMessage? Refusal(LogonState state)
    {
        var name = Account.TempAccountInfo.UID;
        var isRegistration = state is LOGON_REGISTER_LOGINNING or LOGON_REGISTER_PHONE;
        if (isRegistration && !AccountRules.IsName(name))
            return UserOperateMessage.UOM_Logon_Register_Failed_1;
        if (state == LOGON_NORMAL_LOGINNING && !AccountRules.IsName(name))
            return UserOperateMessage.UOM_Logon_NormalLogon_Failed_1;

        var setsPassword = state is LOGON_PHONE_LOGINNING or LOGON_CHECKCODE_REQUEST;
        if (setsPassword && !AccountRules.IsPassword(Phone.NewPassword))
            return UserOperateMessage.UOM_PhoneLog_Failed_2;
        return null;
    }

    /// <summary>
    /// Sends the request that belongs to a state of the log-on, such as registration or log-on by phone.
    /// </summary>
    public void Send(LogonState state)
    {
        var entered = Account.TempAccountInfo;
        switch (state)
        {
            case LOGON_FAST_LOGINNING:
                var guest = NormalAccountInfo.Of("", RandomPassword());
                SendFilled(CMD_CL_GetNewAccount, new CL_Cmd_GetNewAccount(), guest);
                break;
            case LOGON_REGISTER_LOGINNING:
                SendFilled(CMD_CL_AccountRsg, new CL_Cmd_AccountRsg(), entered);
                break;
            case LOGON_REGISTER_PHONE:
                SendFilled(CMD_CL_PhoneRsg, new CL_Pkt_PhoneRsg { iCheckCode = Phone.CheckCode }, entered);
                break;
            case LOGON_NORMAL_LOGINNING:
                var logon = Fill(new CL_Cmd_AccountLogon(), entered);
                logon.dwChannelID = 0;
                Send(CMD_CL_AccountLogon, logon);
                break;
            case LOGON_PHONE_GETCHECK
                or LOGON_PHONE_LOGINNING
                or LOGON_PHONE_SECPWD
                or LOGON_GETACCOUNT
                or LOGON_CHECKCODE_REQUEST
                or LOGON_PHONEANDCODELOGON:
                SendByPhone(state);
                break;
            case LOGON_SDK_LOGINNING:
                SendSDKLogonData();
                break;
            case LOGON_CONNECT_HALL:
                EnterHall();
                break;
            default:
                SendOpenID(state);
                break;
        }
    }

    /// <summary>Sends the hall the token and ID of a new player who has logged on with another service.</summary>
    public void UpdateAccountInfo() =>
        Send(
            CMD_CL_UpdateAccount,
            new CL_Cmd_UpdateAccount { bType = LogonType, Info = Texts<AccountSDKInfo>(Token, OpenID) }
        );

    private static void Send<T>(NetCmdType id, T cmd)
        where T : NetCmdBase => NetServices.Instance.Send(id, cmd);

    /// <summary>Sends a request after <see cref="Fill"/> has completed it.</summary>
    private static void SendFilled<T>(NetCmdType id, T cmd, NormalAccountInfo? account = null, byte? platform = null)
        where T : NetCmdBase => Send(id, Fill(cmd, account, platform));

    /// <summary>
    /// Returns a random password for a guest account. Nobody needs to know it, since the server replies with the
    /// account's digests.
    /// </summary>
    private static string RandomPassword()
    {
        const string letters = "ABCDEFGHIJKLMNOPQRSTUVWXY";
        var length = RandomNumberGenerator.GetInt32(FishDataInfo.PasswordMinLength, FishDataInfo.PasswordLength);
        return RandomNumberGenerator.GetString(letters, length);
    }

    /// <summary>
    /// Fills in the fields that the log-on requests have in common. They have the same names in all requests; those
    /// that a request lacks are skipped.
    /// </summary>
    private static T Fill<T>(T cmd, NormalAccountInfo? account = null, byte? platform = null)
        where T : NetCmdBase
    {
        foreach (var field in typeof(T).GetFields())
        {
            object? value = field.Name switch
            {
                nameof(CL_Cmd_AccountRsg.AccountName) => account?.UID,
                nameof(CL_Cmd_AccountRsg.PasswordCrc1) => account?.CRC1,
                nameof(CL_Cmd_AccountRsg.PasswordCrc2) => account?.CRC2,
                nameof(CL_Cmd_AccountRsg.PasswordCrc3) => account?.CRC3,
                nameof(CL_Cmd_AccountRsg.MacAddress) => Utility.GetMacAddress(),
                nameof(CL_Cmd_AccountRsg.PlateFormID) => platform ?? RuntimeInfo.Instance.GetPlatform(),
                nameof(CL_Cmd_AccountRsg.VersionID) => ServerSetting.Instance.AppVersion,
                nameof(CL_Cmd_AccountRsg.PathCrc) => ServerSetting.Instance.ResVersion,
                nameof(CL_Cmd_AccountRsg.dwChannelID) => ChannelInfo.ID,
                nameof(CL_Cmd_AccountRsg.dwClientIP) => Utility.StringToIP(Utility.GetClientIP()),
                _ => null,
            };
            if (value is not null)
                field.SetValue(cmd, value);
        }
        return cmd;
    }

    private static T Texts<T>(params ReadOnlySpan<string> texts)
        where T : TextList, new() => TextList.Of<T>(Encoding.ASCII, texts);

    /// <summary>Sends a request that identifies the player by his phone number.</summary>
    private static void SendByPhone(LogonState state)
    {
        switch (state)
        {
            case LOGON_PHONE_GETCHECK:
                Send(CMD_CL_PhoneLogon, new CL_Cmd_PhoneLogon { PhoneNumber = Phone.PhoneNumber });
                break;
            case LOGON_PHONE_LOGINNING:
                var check = new CL_Cmd_PhoneLogonCheck
                {
                    PhoneNumber = Phone.PhoneNumber,
                    Password = Phone.Password,
                    IsFirOrSecPass = Phone.IsFirOrSec,
                };
                SendFilled(CMD_CL_PhoneLogonCheck, check, NewPasswordDigests());
                break;
            case LOGON_PHONE_SECPWD:
                var phone = Account.TempPhoneInfo;
                var digests = new NormalAccountInfo("", phone.phoneCRC1, phone.phoneCRC2, phone.phoneCRC3);
                SendFilled(CMD_CL_PhoneSecPwd, new CL_Cmd_PhoneSecPwd { PhoneNumber = phone.PhoneNumber }, digests);
                break;
            case LOGON_GETACCOUNT:
                Send(CL_Cmd_GetAccountByTelphone, new CL_Pkt_GetAccountByTelphone { TELPHONE = Phone.TelPhone });
                break;
            case LOGON_CHECKCODE_REQUEST:
                var change = new CL_Pkt_ForgetPassword
                {
                    dwUserID = Phone.dwUserID,
                    TELPHONE = Phone.TelPhone,
                    CHECKCODE = Phone.CheckCode,
                };
                SendFilled(CL_Cmd_ForgetPassword, change, NewPasswordDigests());
                break;
            case LOGON_PHONEANDCODELOGON:
                var logon = new CL_Pkt_BindPhoneLogon { nPhone = Phone.PhoneNumber, nCheckCode = Phone.Password };
                SendFilled(CMD_CL_BindPhoneLogon, logon);
                break;
        }

        static NormalAccountInfo NewPasswordDigests() => NormalAccountInfo.Of("", Phone.NewPassword);
    }

    /// <summary>Asks the hall to admit the player, with the key from the log-on server.</summary>
    private void EnterHall()
    {
        var (width, height) = RunningClient.Current.Host.Device.Screen;
        var cmd = new CL_Cmd_AccountOnlyID
        {
            dwUserID = Pass.UserID,
            dwOnlyID = Pass.OnlyID,
            ScreenPoint = (uint)((width << 16) | height),
        };
        SendFilled(CMD_CL_AccountOnlyID, cmd);
    }

    private static void SendSDKLogonData()
    {
        var player = SDKMgr.Instance.LoginData;
        var info = TextList.Of<ChannelUserInfo>(
            Encoding.Unicode,
            player.UID,
            player.ChannelLabel,
            player.ChannelUid,
            player.ProductCode,
            player.ChannelCode,
            player.UserName,
            player.Token
        );
        var cmd = Fill(new CL_Cmd_ChannelLogon { channelInfo = info }, platform: 0);
        cmd.dwClientIP = 0;
        cmd.dwChannelID = 0;
        Send(CMD_CL_ChannelLogon, cmd);
    }

    /// <summary>
    /// Logs on with an account of another service, and notes which kind of service it is. The lobby suggests the
    /// nickname from the chat app to players who come from there.
    /// </summary>
    private void SendOpenID(LogonState state)
    {
        switch (state)
        {
            case LOGON_WEIXIN_LOGINNING:
                var chatApp = new CL_Cmd_WeiXinLogon { CodeInfo = Texts<WeiXinUserCodeInfo>(OpenID) };
                SendFilled(CMD_CL_WeiXinLogon, chatApp);
                RememberService(ByChatApp, lobbyType: ByChatApp);
                break;
            case LOGON_QQ_LOGINNING:
                var qq = new CL_Cmd_QQLogon { TokenInfo = Texts<QQUserCodeInfo>(OpenID) };
                SendFilled(CMD_CL_QQLogon, qq);
                // The lobby isn't told about this service.
                LogonType = ByOtherService;
                break;
            case LOGON_Channel_LOGINNING:
                var channel = new CL_Cmd_ChannelLogon { channelInfo = Texts<ChannelUserInfo>(OpenID) };
                SendFilled(CMD_CL_ChannelLogon, channel, platform: 0);
                // The hall gets the same type as for the chat app, but the lobby has no nickname to suggest.
                RememberService(ByChatApp, lobbyType: NoService);
                break;
            case LOGON_SHANYANLOGON:
                var shanYan = new CL_Pkt_ShanYanLogon { CodeInfo = Texts<ShanYanUserCodeInfo>(OpenID) };
                SendFilled(CMD_CL_ShanYanLogon, shanYan, platform: 0);
                RememberService(ByOtherService, lobbyType: ByOtherService);
                break;
            case LOGON_FACEBOOK_LOGON:
                var facebook = new CL_Pkt_FacebookLogon { CodeInfo = Texts<ShanYanUserCodeInfo>(OpenID) };
                SendFilled(CMD_CL_FacebookLogon, facebook, platform: 0);
                RememberService(ByOtherService, lobbyType: ByOtherService, EAccountType.Facebook);
                break;
            case LOGON_GOOGLE_LOGON:
                var google = new CL_Pkt_GoogleLogon { CodeInfo = Texts<ShanYanUserCodeInfo>(OpenID) };
                SendFilled(CMD_CL_GoogleLogon, google, platform: 0);
                RememberService(ByOtherService, lobbyType: ByOtherService, EAccountType.Google);
                break;
        }
    }

    private void RememberService(byte logonType, uint lobbyType, EAccountType? accountType = null)
    {
        LogonType = logonType;
        GlobalHallUIMgr.Instance.logonType = lobbyType;
        if (accountType is null)
            return;
        AccountType = accountType.Value;
        SDKFirebase.Instance.EventLogin(AccountType.ToString());
    }
}
