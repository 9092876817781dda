/*
 * Covers registration, log-on by several routes, reconnecting, and changes to accounts and
 * passwords. A log-on leads to LC_Cmd_AccountOnlyID, which names the gateway, the hall and a key.
 * The client connects there and sends the key in CL_Cmd_AccountOnlyID; LC_Cmd_AccountOnlyIDSuccess
 * then brings the role and RandID, the key for CL_Cmd_ResetLogonGameServer after a lost
 * connection. Passwords appear as three CRC values, never as text, so their length has to be
 * checked before the values are computed.
 */
namespace Dorvane.Client.Net.Commands;

// Accounts and log-on.

public sealed class CL_Cmd_AccountLogon : NetCmdBase
{
    /// <summary>
    /// Max_AccountName, which already counts the closing zero: 32 units of text.
    /// </summary>
    [TypeInfo(0, 33), Secret] public string AccountName = "";
    [TypeInfo(1), Secret] public uint PasswordCrc1;
    [TypeInfo(2), Secret] public uint PasswordCrc2;
    [TypeInfo(3), Secret] public uint PasswordCrc3;
    /// <summary>
    /// Holds 56 UTF-16 units and the closing zero.
    /// </summary>
    [TypeInfo(4, 57), Secret] public string MacAddress = "";
    [TypeInfo(5)] public byte PlateFormID;
    [TypeInfo(6)] public uint VersionID;

    [TypeInfo(7)]
    public uint PathCrc; // version of the resources
    [TypeInfo(8)] public uint dwChannelID;
}

/// <summary>
/// Starts with the same nine fields as CL_Cmd_AccountLogon, in the same order, and adds the
/// client's IP address.
/// </summary>
public sealed class CL_Cmd_AccountRsg : NetCmdBase
{
    [TypeInfo(0, 33), Secret] public string AccountName = "";
    [TypeInfo(1), Secret] public uint PasswordCrc1;
    [TypeInfo(2), Secret] public uint PasswordCrc2;
    [TypeInfo(3), Secret] public uint PasswordCrc3;
    [TypeInfo(4, 57), Secret] public string MacAddress = "";
    [TypeInfo(5)] public byte PlateFormID;
    [TypeInfo(6)] public uint VersionID;
    [TypeInfo(7)] public uint PathCrc;
    [TypeInfo(8)] public uint dwChannelID;

    /// <summary>
    /// The reverse of the order in GateIp and OperateIP. For an address a.b.c.d this field is a x
    /// 16777216 + b x 65536 + c x 256 + d, while those have a in the lowest byte, so a value can't
    /// be copied from one to the other.
    /// </summary>
    [TypeInfo(9)]
    public uint dwClientIP; // first octet in the highest byte
}

public sealed class LC_Cmd_AccountOnlyID : NetCmdBase
{
    /// <summary>
    /// Check this before using the other fields. Read as a signed number, the refusals are 0, -1,
    /// -2 and -3; valid IDs run from 1 to 0xFFFFFFFC.
    /// </summary>
    [TypeInfo(0)]
    public uint dwUserID; // 0 or from 0xFFFFFFFD up if the log-on was refused

    [TypeInfo(1), Secret]
    public uint dwOnlyID; // key with which the player enters the hall

    /// <summary>
    /// The two meanings can't clash in practice: a number from 1 to 254 would be an address whose
    /// last three octets are 0. Test for this range first and connect by name, or the connection
    /// would go to such an address.
    /// </summary>
    [TypeInfo(2)]
    public uint GateIp; // IP address, first octet in the lowest byte; 1 to 254 stand for a host name instead: 1 is gs1 in the web site's domain
    [TypeInfo(3)] public ushort GatePort;

    /// <summary>
    /// Not the address to connect to. The connection goes to GateIp and GatePort, and this pair
    /// only tells the gateway which hall is meant.
    /// </summary>
    [TypeInfo(4)]
    public uint GameIp; // the hall's own address behind the gateway (GateIp); the client names it in its greeting
    [TypeInfo(5)] public ushort GamePort;
    [TypeInfo(6)] public uint HallTimeOut;

    [TypeInfo(7)]
    public byte LogonTypeID; // 1 for a log-on, 2 for a registration
}

/// <summary>
/// First command to the hall that identifies the player. It repeats dwUserID and dwOnlyID from
/// LC_Cmd_AccountOnlyID, so neither the account name nor the password is needed again.
/// </summary>
public sealed class CL_Cmd_AccountOnlyID : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1), Secret] public uint dwOnlyID;
    [TypeInfo(2)] public byte PlateFormID;

    /// <summary>
    /// A screen of 1920 x 1080 gives 1920 x 65536 + 1080 = 125,830,200. The height has to stay
    /// below 65536, or it would spill into the width.
    /// </summary>
    [TypeInfo(3)]
    public uint ScreenPoint; // width x 65536 + height
    [TypeInfo(4, 57), Secret] public string MacAddress = "";
    [TypeInfo(5)] public uint dwClientIP;
}

public sealed class LC_Cmd_AccountOnlyIDFailed : NetCmdBase;

public sealed class LC_Cmd_AccountOnlyIDSuccess : NetCmdBase
{
    /// <summary>
    /// Must be kept for as long as the session lasts, since CL_Cmd_ResetLogonGameServer has to
    /// present it. It isn't the dwOnlyID with which the player entered the hall.
    /// </summary>
    [TypeInfo(0), Secret]
    public uint RandID; // key for reconnecting after the connection was lost

    [TypeInfo(1)]
    public uint OperateIP; // payment server, first octet in the lowest byte
    [TypeInfo(2)] public tagRoleInfo RoleInfo = new();
}

/// <summary>
/// Resumes a session with the user ID and RandID instead of a full log-on. The version fields are
/// sent again, so client and resources can be checked here too.
/// </summary>
public sealed class CL_Cmd_ResetLogonGameServer : NetCmdBase
{
    [TypeInfo(0)] public uint UserID;
    [TypeInfo(1), Secret] public uint RandID;
    [TypeInfo(2)] public uint VersionID;
    [TypeInfo(3)] public uint PathCrc;
}

public sealed class LC_Cmd_ResetLogonGameServer : NetCmdBase;

/// <summary>
/// Gives the table, seat, cannon, background, rate and energy in one command, which is enough to
/// put the player straight into a room. It also carries a RandID, but no role data.
/// </summary>
public sealed class LC_Cmd_AccountLogonToScreen : NetCmdBase
{
    [TypeInfo(0), Secret] public uint RandID;
    [TypeInfo(1)] public byte bTableTypeID;
    [TypeInfo(2)] public byte SeatID;
    [TypeInfo(3)] public byte LauncherType;
    [TypeInfo(4)] public byte BackgroundImage;
    [TypeInfo(5)] public byte RateIndex;
    [TypeInfo(6)] public int Energy;
}

public sealed class LC_Cmd_ServerChangeSocket : NetCmdBase;

/// <summary>
/// Sends the old password beside the new one, each as its three CRC values. The order matters: old
/// values have the indexes 0 to 2, new ones 3 to 5.
/// </summary>
public sealed class CL_Cmd_ResetPassword : NetCmdBase
{
    [TypeInfo(0), Secret] public uint OldPasswordCrc1;
    [TypeInfo(1), Secret] public uint OldPasswordCrc2;
    [TypeInfo(2), Secret] public uint OldPasswordCrc3;
    [TypeInfo(3), Secret] public uint NewPasswordCrc1;
    [TypeInfo(4), Secret] public uint NewPasswordCrc2;
    [TypeInfo(5), Secret] public uint NewPasswordCrc3;
}

/// <summary>
/// Returns the new CRC values, so a client that stores them can take them from here. They count
/// only if Result is true.
/// </summary>
public sealed class LC_Cmd_ResetPassword : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1), Secret] public uint NewPasswordCrc1;
    [TypeInfo(2), Secret] public uint NewPasswordCrc2;
    [TypeInfo(3), Secret] public uint NewPasswordCrc3;
}

public sealed class CL_Cmd_AccountResetAccount : NetCmdBase
{
    [TypeInfo(0, 33), Secret] public string NewAccountName = "";
    [TypeInfo(1), Secret] public uint PasswordCrc1;
    [TypeInfo(2), Secret] public uint PasswordCrc2;
    [TypeInfo(3), Secret] public uint PasswordCrc3;
}

/// <summary>
/// Returns nothing but the result, so the client has to remember the name and password that it
/// asked for in CL_Cmd_AccountResetAccount.
/// </summary>
public sealed class LC_Cmd_AccountResetAccount : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

public sealed class LC_Cmd_LogonQueueWrite : NetCmdBase
{
    [TypeInfo(0)]
    public uint WriteIndex; // position in the queue

    [TypeInfo(1)]
    public uint WriteSec; // seconds to wait
}

/// <summary>
/// Asks for an account without naming one. LC_Cmd_GetNewAccount brings the name, which the client
/// couldn't know otherwise.
/// </summary>
public sealed class CL_Cmd_GetNewAccount : NetCmdBase
{
    [TypeInfo(0), Secret] public uint PasswordCrc1;
    [TypeInfo(1), Secret] public uint PasswordCrc2;
    [TypeInfo(2), Secret] public uint PasswordCrc3;
    [TypeInfo(3, 57), Secret] public string MacAddress = "";
    [TypeInfo(4)] public byte PlateFormID;
    [TypeInfo(5)] public uint VersionID;
    [TypeInfo(6)] public uint PathCrc;
    [TypeInfo(7)] public uint dwChannelID;
    [TypeInfo(8)] public uint dwClientIP;
}

public sealed class LC_Cmd_GetNewAccount : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1, 33), Secret] public string NewAccountName = "";
    [TypeInfo(2), Secret] public uint PasswordCrc1;
    [TypeInfo(3), Secret] public uint PasswordCrc2;
    [TypeInfo(4), Secret] public uint PasswordCrc3;
}

/// <summary>
/// Holds the same pair as the log-on commands: VersionID for the program and PathCrc for the
/// resources. Compare them separately, since either can differ alone.
/// </summary>
public sealed class LC_Cmd_CheckVersionError : NetCmdBase
{
    [TypeInfo(0)] public uint VersionID;
    [TypeInfo(1)] public uint PathCrc;
}

public sealed class LC_Cmd_AccountIsFreeze : NetCmdBase
{
    /// <summary>
    /// A point in time and not a duration; subtract the present time in the same unit to get the
    /// seconds that remain.
    /// </summary>
    [TypeInfo(0)]
    public long EndTime; // seconds since 1970
}

public sealed class ChannelUserInfo : TextList;

/// <summary>
/// Log-on through a channel: no account name or password, but a list of texts in channelInfo. That
/// list starts as an empty object and not as null, as do the lists of the other log-ons of this
/// kind.
/// </summary>
public sealed class CL_Cmd_ChannelLogon : NetCmdBase
{
    [TypeInfo(0)] public byte PlateFormID;
    [TypeInfo(1)] public uint VersionID;
    [TypeInfo(2)] public uint PathCrc;
    [TypeInfo(3, 57), Secret] public string MacAddress = "";
    [TypeInfo(4)] public uint dwClientIP;
    [TypeInfo(5)] public uint dwChannelID;
    [TypeInfo(6)] public ChannelUserInfo channelInfo = new();
}

public sealed class LC_Cmd_ChannelLogon : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

/// <summary>
/// First of two steps: the number goes out here, and the code that arrives by text message goes
/// back in CL_Cmd_PhoneLogonCheck. LC_Cmd_PhoneLogon repeats the number and reports the outcome in
/// ErrorID, without a separate Result.
/// </summary>
public sealed class CL_Cmd_PhoneLogon : NetCmdBase
{
    [TypeInfo(0), Secret] public ulong PhoneNumber;
}

public sealed class LC_Cmd_PhoneLogon : NetCmdBase
{
    [TypeInfo(0), Secret] public ulong PhoneNumber;
    [TypeInfo(1)] public byte ErrorID;
}

public sealed class CL_Cmd_PhoneLogonCheck : NetCmdBase
{
    [TypeInfo(0), Secret] public ulong PhoneNumber;

    /// <summary>
    /// Not the account's password, which is in the three CRC fields below. As a number it can't
    /// keep leading zeros: 0123 and 123 are both sent as 123.
    /// </summary>
    [TypeInfo(1), Secret]
    public uint Password; // code from the text message
    [TypeInfo(2, 57), Secret] public string MacAddress = "";
    [TypeInfo(3), Secret] public uint PasswordCrc1;
    [TypeInfo(4), Secret] public uint PasswordCrc2;
    [TypeInfo(5), Secret] public uint PasswordCrc3;
    [TypeInfo(6)] public bool IsFirOrSecPass;
}

public sealed class LC_Cmd_PhoneLogonCheck : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public uint dwUserID;
    [TypeInfo(2)] public byte ErrorID;
}

/// <summary>
/// Brings an account name with its password CRC values and has no Result field, so there is nothing
/// in it to test for failure.
/// </summary>
public sealed class LC_Cmd_SaveAccountInfo : NetCmdBase
{
    [TypeInfo(0, 33), Secret] public string AccountName = "";
    [TypeInfo(1), Secret] public uint PasswordCrc1;
    [TypeInfo(2), Secret] public uint PasswordCrc2;
    [TypeInfo(3), Secret] public uint PasswordCrc3;
}

public sealed class CL_Cmd_PhoneSecPwd : NetCmdBase
{
    [TypeInfo(0), Secret] public ulong PhoneNumber;
    [TypeInfo(1), Secret] public uint PasswordCrc1;
    [TypeInfo(2), Secret] public uint PasswordCrc2;
    [TypeInfo(3), Secret] public uint PasswordCrc3;
    [TypeInfo(4, 57), Secret] public string MacAddress = "";
    [TypeInfo(5)] public byte PlateFormID;
    [TypeInfo(6)] public uint VersionID;
    [TypeInfo(7)] public uint PathCrc;
}

public sealed class WeiXinUserCodeInfo : TextList;

public sealed class CL_Cmd_WeiXinLogon : NetCmdBase
{
    [TypeInfo(0)] public byte PlateFormID;
    [TypeInfo(1)] public uint VersionID;
    [TypeInfo(2)] public uint PathCrc;
    [TypeInfo(3, 57), Secret] public string MacAddress = "";
    [TypeInfo(4)] public uint dwClientIP;
    [TypeInfo(5)] public uint dwChannelID;
    [TypeInfo(6)] public WeiXinUserCodeInfo CodeInfo = new();
}

public sealed class LC_Cmd_WeiXinLogon : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

public sealed class QQUserCodeInfo : TextList;

/// <summary>
/// Shorter than CL_Cmd_WeiXinLogon: the IP address and channel are missing, so the list has index 4
/// here and not 6. Code for one can't fill the other by position.
/// </summary>
public sealed class CL_Cmd_QQLogon : NetCmdBase
{
    [TypeInfo(0)] public byte PlateFormID;
    [TypeInfo(1)] public uint VersionID;
    [TypeInfo(2)] public uint PathCrc;
    [TypeInfo(3, 57), Secret] public string MacAddress = "";
    [TypeInfo(4)] public QQUserCodeInfo TokenInfo = new();
}

public sealed class LC_Cmd_QQLogon : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

public sealed class LC_Cmd_RsgNewAccount : NetCmdBase
{
    [TypeInfo(0)] public byte LogonType;
}

/// <summary>
/// Finds the accounts that belong to a phone number, so that the player can choose one and send its
/// ID in CL_Pkt_ForgetPassword.
/// </summary>
public sealed class CL_Pkt_GetAccountByTelphone : NetCmdBase
{
    /// <summary>
    /// Signed, while the phone log-on uses ulong. Eleven digits fit both, but IsCanUsePhone takes
    /// ulong, so a cast is needed; a negative number then becomes huge and is refused.
    /// </summary>
    [TypeInfo(0), Secret] public long TELPHONE;
}

public sealed class LC_Pkt_GetAccountByTelphone : NetCmdBase
{
    [TypeInfo(0)] public uint ClientID;
    [TypeInfo(1), Secret] public long iTelephone;

    [TypeInfo(2)]
    public byte bSum; // number of accounts found
    /// <summary>
    /// Has a fixed length of ten, so read only the first bSum entries.
    /// </summary>
    [TypeInfo(3, 10)] public uint[] iUserIDArray = [];

    /// <summary>
    /// One block and not an array of strings. The name with index i starts at i x 33: the third (i
    /// = 2) takes the units 66 to 98. Each name ends at its first zero, so the remaining units have
    /// to be cut off.
    /// </summary>
    [TypeInfo(4, 330), Secret]
    public char[] szAccountName = []; // ten names of 33 UTF-16 units each
}

/// <summary>
/// Replaces a password without the old one: the phone number and CHECKCODE stand in for it.
/// dwUserID is needed because one number can have several accounts.
/// </summary>
public sealed class CL_Pkt_ForgetPassword : NetCmdBase
{
    [TypeInfo(0)] public uint CLIENTID;
    [TypeInfo(1)] public uint dwUserID;
    [TypeInfo(2), Secret] public long TELPHONE;
    [TypeInfo(3), Secret] public uint CHECKCODE;
    [TypeInfo(4), Secret] public uint PasswordCrc1;
    [TypeInfo(5), Secret] public uint PasswordCrc2;
    [TypeInfo(6), Secret] public uint PasswordCrc3;
    [TypeInfo(7)] public byte RESUIT;
}

public sealed class LC_Pkt_ForgetPassword : NetCmdBase
{
    [TypeInfo(0)] public uint CLIENTID;
    [TypeInfo(1)] public uint dwUserID;
    [TypeInfo(2), Secret] public long TELPHONE;
    [TypeInfo(3), Secret] public uint CHECKCODE;
    [TypeInfo(4)] public byte RESULT;
}

/// <summary>
/// First step of binding a phone to an account. It has no check code; CL_Pkt_BindTelphone sends the
/// code together with the same user ID and number.
/// </summary>
public sealed class CL_BindTelphoneRequestCmd : NetCmdBase
{
    [TypeInfo(0)] public uint USERID;
    [TypeInfo(1), Secret] public long ITELPHONE;
    [TypeInfo(2)] public byte BRESULT;
}

public sealed class LC_BindTelphoneRequestCmd : NetCmdBase
{
    [TypeInfo(0)] public uint USERID;
    [TypeInfo(1), Secret] public long ITELPHONE;
    [TypeInfo(2)] public byte BRESULT;
}

public sealed class CL_Pkt_BindTelphone : NetCmdBase
{
    [TypeInfo(0)] public uint USERID;
    [TypeInfo(1), Secret] public long ITELPHONE;
    [TypeInfo(2), Secret] public uint ICHECKCODE;
    [TypeInfo(3)] public byte BRESULT;
}

public sealed class LC_Pkt_BindTelphone : NetCmdBase
{
    [TypeInfo(0)] public uint USERID;
    [TypeInfo(1), Secret] public long ITELPHONE;
    [TypeInfo(2), Secret] public uint ICHECKCODE;
    [TypeInfo(3)] public byte BRESULT;
}

/// <summary>
/// Registration with a phone code. Index 4 is the code, so each later field is one place further on
/// than in CL_Cmd_AccountRsg: MacAddress has 5 and not 4.
/// </summary>
public sealed class CL_Pkt_PhoneRsg : NetCmdBase
{
    [TypeInfo(0, 33), Secret] public string AccountName = "";
    [TypeInfo(1), Secret] public uint PasswordCrc1;
    [TypeInfo(2), Secret] public uint PasswordCrc2;
    [TypeInfo(3), Secret] public uint PasswordCrc3;
    [TypeInfo(4), Secret] public uint iCheckCode;
    [TypeInfo(5, 57), Secret] public string MacAddress = "";
    [TypeInfo(6)] public byte PlateFormID;
    [TypeInfo(7)] public uint VersionID;
    [TypeInfo(8)] public uint PathCrc;
    [TypeInfo(9)] public uint dwChannelID;
    [TypeInfo(10)] public uint dwClientIP;
}

/// <summary>
/// Logs on with a phone number and code only, without the password values that
/// CL_Cmd_PhoneLogonCheck also carries.
/// </summary>
public sealed class CL_Pkt_BindPhoneLogon : NetCmdBase
{
    [TypeInfo(0), Secret] public ulong nPhone;
    [TypeInfo(1), Secret] public uint nCheckCode;
    [TypeInfo(2, 57), Secret] public string MacAddress = "";
    [TypeInfo(3)] public byte PlateFormID;
    [TypeInfo(4)] public uint VersionID;
    [TypeInfo(5)] public uint PathCrc;
}

/// <summary>
/// Used by three log-ons below, CL_Pkt_ShanYanLogon, CL_Pkt_FacebookLogon and CL_Pkt_GoogleLogon,
/// so a change here alters all three commands.
/// </summary>
public sealed class ShanYanUserCodeInfo : TextList;

public sealed class CL_Pkt_ShanYanLogon : NetCmdBase
{
    [TypeInfo(0)] public byte PlateFormID;
    [TypeInfo(1)] public uint VersionID;
    [TypeInfo(2)] public uint PathCrc;
    [TypeInfo(3, 57), Secret] public string MacAddress = "";
    [TypeInfo(4)] public uint dwClientIP;
    [TypeInfo(5)] public uint dwChannelID;
    [TypeInfo(6)] public ShanYanUserCodeInfo CodeInfo = new();
}

public sealed class LC_Pkt_ShanYanLogon : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

/// <summary>
/// Identical in layout to CL_Pkt_ShanYanLogon and CL_Pkt_GoogleLogon; the type of the command is
/// what tells the server which service to ask.
/// </summary>
public sealed class CL_Pkt_FacebookLogon : NetCmdBase
{
    [TypeInfo(0)] public byte PlateFormID;
    [TypeInfo(1)] public uint VersionID;
    [TypeInfo(2)] public uint PathCrc;
    [TypeInfo(3, 57), Secret] public string MacAddress = "";
    [TypeInfo(4)] public uint dwClientIP;
    [TypeInfo(5)] public uint dwChannelID;
    [TypeInfo(6)] public ShanYanUserCodeInfo CodeInfo = new();
}

public sealed class LC_Pkt_FacebookLogon : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

public sealed class CL_Pkt_GoogleLogon : NetCmdBase
{
    [TypeInfo(0)] public byte PlateFormID;
    [TypeInfo(1)] public uint VersionID;
    [TypeInfo(2)] public uint PathCrc;
    [TypeInfo(3, 57), Secret] public string MacAddress = "";
    [TypeInfo(4)] public uint dwClientIP;
    [TypeInfo(5)] public uint dwChannelID;
    [TypeInfo(6)] public ShanYanUserCodeInfo CodeInfo = new();
}

public sealed class LC_Pkt_GoogleLogon : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

public sealed class CL_Pkt_RealnameAuth : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1), Secret] public long iTelphone;
    [TypeInfo(2), Secret] public uint iCheckCode;
    /// <summary>
    /// 16 units and the zero, more than the 10 units of Name in tagRoleAddressInfo: a name of 12
    /// units fits here but not there.
    /// </summary>
    [TypeInfo(3, 17), Secret] public string szRealname = "";
    [TypeInfo(4, 19), Secret] public string szIdentity = "";
}

/// <summary>
/// Repeats the phone, name and identity number, so the client can take over what was registered,
/// but leaves out the check code. Look at byResult first.
/// </summary>
public sealed class LC_Pkt_RealnameAuth : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1), Secret] public long iTelphone;
    [TypeInfo(2)] public byte byResult;
    [TypeInfo(3, 17), Secret] public string szRealname = "";
    [TypeInfo(4, 19), Secret] public string szIdentity = "";
}

public sealed class LC_Pkt_WebToken : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    /// <summary>
    /// Holds 32 UTF-16 units and the closing zero.
    /// </summary>
    [TypeInfo(1, 33), Secret] public string szWebToken = "";
}
