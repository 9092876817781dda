namespace Dorvane.Client.Net.Commands;

// List of the prizes that players exchanged lately, shown to everybody.

public sealed class CL_Cmd_GetAllAnnouncement : NetCmdBase;

public sealed class AnnouncementOnce
{
    [TypeInfo(0, 11)] public string NickName = "";
    [TypeInfo(1)] public byte ShopID;
    [TypeInfo(2)] public byte ShopOnlyID;
}

public sealed class LC_Cmd_GetAllAnnouncement : NetCmdBase
{
    [TypeInfo(0)]
    public byte States; // flags MsgBegin (first part of the list) and MsgEnd (last part)
    [TypeInfo(1)] public ushort Sum;
    [TypeInfo(2, bVarType: true)] public AnnouncementOnce[]? Array;
}

public sealed class LC_Cmd_SendNewAnnouncementOnce : NetCmdBase
{
    [TypeInfo(0)] public AnnouncementOnce pOnce = new();
}
