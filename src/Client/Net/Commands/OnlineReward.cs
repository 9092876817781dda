namespace Dorvane.Client.Net.Commands;

// Rewards for the time that a player spends online.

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
