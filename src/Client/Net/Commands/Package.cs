namespace Dorvane.Client.Net.Commands;

// Reward packages that the player opens.

public sealed class LC_Cmd_OpenPackage : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte RewardSum;
    [TypeInfo(2, bVarType: true)] public ushort[]? RewardID;
}
