/*
 * Carries a player's mailbox: lists of titles, the full text of one mail, deletion, taking of
 * attached items, and sending. CL_Cmd_GetUserMail asks for the mailbox, whose titles come in
 * LC_Cmd_SystemMail and LC_Cmd_NormalMail. Titles hold no text, so CL_Cmd_GetMailContext then
 * fetches a single mail by its ID. System and normal mail have separate record types whose fields
 * differ in order, so one can't be decoded as the other.
 */
namespace Dorvane.Client.Net.Commands;

// Mail.

public sealed class CL_Cmd_GetUserMail : NetCmdBase;

public sealed class tagSystemMailTitle
{
    [TypeInfo(0)] public uint MailID;

    [TypeInfo(1)]
    public byte bDiffTime; // days since it was sent
    [TypeInfo(2)] public bool bIsRead;
    [TypeInfo(3)] public bool bIsExistsItem;
    [TypeInfo(4)] public long SendTimeLog;
}

/// <summary>
/// A list may come in several parts; a part between the first and the last has neither flag, and a
/// list in one part has both. NetCmdHelper.ByteToCmd requires the bytes after the fixed fields to
/// be a whole multiple of the element size, otherwise it logs an error and returns null. It doesn't
/// compare the number of elements with Sum.
/// </summary>
public sealed class LC_Cmd_SystemMail : NetCmdBase
{
    [TypeInfo(0)]
    public byte States; // flags MsgBegin (first part of the list) and MsgEnd (last part)
    [TypeInfo(1)] public ushort Sum;
    [TypeInfo(2, bVarType: true)] public tagSystemMailTitle[]? Array;
}

public sealed class tagNormalMailTitle
{
    [TypeInfo(0)] public uint MailID;
    [TypeInfo(1)] public uint SrcUserID;
    [TypeInfo(2)] public uint SrcFaceID;
    [TypeInfo(3, 17)] public string SrcNickName = "";
    [TypeInfo(4)] public byte bDiffTime;
    [TypeInfo(5)] public bool bIsRead;
    [TypeInfo(6)] public long SendTimeLog;
    [TypeInfo(7)] public bool bIsExistsReward;
}

public sealed class LC_Cmd_NormalMail : NetCmdBase
{
    [TypeInfo(0)] public byte States;
    [TypeInfo(1)] public ushort Sum;
    [TypeInfo(2, bVarType: true)] public tagNormalMailTitle[]? Array;
}

public sealed class CL_Cmd_DelMail : NetCmdBase
{
    [TypeInfo(0)] public uint dwMailID;
}

public sealed class LC_Cmd_DelMail : NetCmdBase
{
    [TypeInfo(0)] public uint dwMailID;
    [TypeInfo(1)] public bool Result;
}

public sealed class CL_Cmd_GetMailItem : NetCmdBase
{
    [TypeInfo(0)] public uint dwMailID;
}

public sealed class LC_Cmd_GetMailItem : NetCmdBase
{
    [TypeInfo(0)] public uint dwMailID;
    [TypeInfo(1)] public bool Result;
}

/// <summary>
/// Gives only the ID, not the kind of mail, so the caller must be ready for LC_Cmd_GetNormalMail,
/// LC_Cmd_GetSystemMail or LC_Cmd_GetMailError.
/// </summary>
public sealed class CL_Cmd_GetMailContext : NetCmdBase
{
    [TypeInfo(0)] public uint dwMailID;
}

public sealed class tagNormalMail
{
    [TypeInfo(0)] public uint MailID;
    [TypeInfo(1)] public uint SrcUserID;
    [TypeInfo(2)] public uint SrcFaceID;
    [TypeInfo(3, 17)] public string SrcNickName = "";
    [TypeInfo(4, 129)] public string Context = "";
    [TypeInfo(5)] public byte bDiffTime;
    [TypeInfo(6)] public bool bIsRead;
    [TypeInfo(7)] public long SendTimeLog;
    [TypeInfo(8)] public ushort RewardID;
    [TypeInfo(9)] public uint RewardSum;
    [TypeInfo(10)] public bool bIsExistsReward;
}

public sealed class LC_Cmd_GetNormalMail : NetCmdBase
{
    [TypeInfo(0)] public tagNormalMail MailInfo = new();
}

public sealed class tagSystemMail
{
    [TypeInfo(0)] public uint MailID;

    [TypeInfo(1, 129), Secret]
    public string Context = ""; // may contain the number and password of a shopping card
    [TypeInfo(2)] public ushort RewardID;
    [TypeInfo(3)] public uint RewardSum;
    [TypeInfo(4)] public byte bDiffTime;
    [TypeInfo(5)] public bool bIsRead;
    [TypeInfo(6)] public bool bIsExistsReward;
    [TypeInfo(7)] public long SendTimeLog;
}

public sealed class LC_Cmd_GetSystemMail : NetCmdBase
{
    [TypeInfo(0)] public tagSystemMail MailInfo = new();
}

public sealed class LC_Cmd_GetMailError : NetCmdBase
{
    [TypeInfo(0)] public uint dwMailID;
}

/// <summary>
/// Brings only the title of a mail; its text still has to be requested with CL_Cmd_GetMailContext.
/// </summary>
public sealed class LC_Cmd_AddNormalMail : NetCmdBase
{
    [TypeInfo(0)] public tagNormalMailTitle MailInfo = new();
}

public sealed class LC_Cmd_AddSystemMail : NetCmdBase
{
    [TypeInfo(0)] public tagSystemMailTitle MailInfo = new();
}

public sealed class CL_Cmd_SendUserMail : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
    [TypeInfo(1, 129)] public string Context = "";
}

public sealed class LC_Cmd_SendUserMailResult : NetCmdBase
{
    [TypeInfo(0)] public uint DestUserID;
    [TypeInfo(1)] public bool Result;
}
