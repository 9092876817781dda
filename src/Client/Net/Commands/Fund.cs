namespace Dorvane.Client.Net.Commands;

// The growth fund: new players can buy it once, and then get a reward each day for some days.

public sealed class CL_Pkt_LoadFundData : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Pkt_LoadFundData : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwFundData;
    [TypeInfo(2)] public long tmFundTime;
    [TypeInfo(3)] public long tmRegisterTime;
}

public sealed class CL_Pkt_TakeFundReward : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Pkt_TakeFundReward : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byResult;
}
