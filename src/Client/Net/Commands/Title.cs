namespace Dorvane.Client.Net.Commands;

// Titles that players can wear with their names.

public sealed class CL_Cmd_LoadRoleTitle : NetCmdBase;

public sealed class LC_Cmd_LoadRoleTitle : NetCmdBase
{
    [TypeInfo(0)]
    public byte States; // flags MsgBegin (first part of the list) and MsgEnd (last part)
    [TypeInfo(1)] public ushort Sum;
    [TypeInfo(2, bVarType: true)] public byte[]? Array;
}

public sealed class LC_Cmd_AddRoleTitle : NetCmdBase
{
    [TypeInfo(0)] public byte AddTitleID;
}

public sealed class LC_Cmd_DelRoleTitle : NetCmdBase
{
    [TypeInfo(0)] public byte DelTitleID;
}

public sealed class CL_Cmd_ChangeRoleCurrTitle : NetCmdBase
{
    [TypeInfo(0)] public byte TitleID;
}
