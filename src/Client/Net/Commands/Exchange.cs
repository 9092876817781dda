namespace Dorvane.Client.Net.Commands;

// Codes that players can redeem for rewards.

public sealed class CL_Pkt_RoleUseExChangeCode : NetCmdBase
{
    [TypeInfo(0, 17), Secret] public string ExChangeCode = "";
}

public sealed class LC_Cmd_RoleUseExChangeCode : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte ID;
}
