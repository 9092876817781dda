/*
 * Lets the client ask for the challenge at one table of a fish room; the reply repeats user and
 * table and adds the period and the reward.
 */
namespace Dorvane.Client.Net.Commands;

// Challenges in the fish rooms.

public sealed class CL_Pkt_LoadChallengeInfo : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byTableID;
}

public sealed class LC_Pkt_LoadChallengeInfo : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byTableID;
    [TypeInfo(2)] public bool bEnable;
    [TypeInfo(3)] public uint dwBeginTime;
    [TypeInfo(4)] public uint dwEndTime;
    [TypeInfo(5)] public long nChallengeRewardGlobel;
}
