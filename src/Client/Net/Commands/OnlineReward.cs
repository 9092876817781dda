namespace Dorvane.Client.Net.Commands;

// Rewards for time on line.

public sealed class CL_Cmd_GetOnlineReward : NetCmdBase
{
    [TypeInfo(0)] public byte ID;
}

public sealed class LC_Cmd_GetOnlineReward : NetCmdBase
{
    [TypeInfo(0)] public byte RewardID;
    [TypeInfo(1)] public uint States;
    [TypeInfo(2)] public bool Result;
}
