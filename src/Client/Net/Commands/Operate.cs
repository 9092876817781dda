/*
 * Carries the account checks and purchases: real name, phone and e-mail binding, and the replies
 * about orders. Outcomes arrive as an ErrorID, except in LC_Cmd_AddNormalOrderID, which has a
 * Result flag. The replies about name, phone and e-mail repeat the personal data and mark it
 * Secret just as the requests do, so a new field with such data needs the mark on both sides.
 */
namespace Dorvane.Client.Net.Commands;

// Real name, phone, e-mail and orders.

public sealed class CL_Cmd_RealNameVerification : NetCmdBase
{
    [TypeInfo(0, 11), Secret] public string Name = "";
    [TypeInfo(1, 19), Secret] public string IDCard = "";
}

public sealed class LC_Cmd_RealNameVerification : NetCmdBase
{
    [TypeInfo(0)] public byte ErrorID;
    [TypeInfo(1, 11), Secret] public string Name = "";
    [TypeInfo(2, 19), Secret] public string IDCard = "";
}

public sealed class CL_Cmd_GetPhoneVerificationNum : NetCmdBase
{
    /// <summary>
    /// A ulong, since an 11-digit number is beyond the uint limit of 4294967295. A numeric field
    /// can't keep leading zeros.
    /// </summary>
    [TypeInfo(0), Secret] public ulong PhoneNumber;
}

public sealed class LC_Cmd_GetPhoneVerificationNum : NetCmdBase
{
    [TypeInfo(0)] public byte ErrorID;
    [TypeInfo(1), Secret] public ulong PhoneNumber;
}

/// <summary>
/// Doesn't contain the phone number: that travels in CL_Cmd_GetPhoneVerificationNum and comes back
/// in LC_Cmd_BindPhone.
/// </summary>
public sealed class CL_Cmd_BindPhone : NetCmdBase
{
    [TypeInfo(0), Secret]
    public uint BindNumber; // code from the text message
    [TypeInfo(1), Secret] public uint SecPasswordCrc1;
    [TypeInfo(2), Secret] public uint SecPasswordCrc2;
    [TypeInfo(3), Secret] public uint SecPasswordCrc3;
}

public sealed class LC_Cmd_BindPhone : NetCmdBase
{
    [TypeInfo(0)] public byte ErrorID;
    [TypeInfo(1)] public bool IsFirstBind;
    [TypeInfo(2), Secret] public ulong PhoneNumber;
}

public sealed class LC_Cmd_BuyEntityItem : NetCmdBase
{
    [TypeInfo(0)] public byte ErrorID;
}

public sealed class CL_Cmd_BindEmail : NetCmdBase
{
    [TypeInfo(0, 65), Secret] public string EMail = "";
}

public sealed class LC_Cmd_BindEmail : NetCmdBase
{
    [TypeInfo(0)] public byte ErrorID;
    [TypeInfo(1, 65), Secret] public string EMail = "";
}

public sealed class LC_Cmd_PhonePay : NetCmdBase
{
    [TypeInfo(0)] public byte ErrorID;
}

public sealed class LC_Cmd_AddNormalOrderID : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1, 33), Secret] public byte[] Transid = [];
    [TypeInfo(2, 256), Secret] public byte[] Sign = [];
    [TypeInfo(3)] public uint ShopID;
    [TypeInfo(4)] public uint OrderID;
}
