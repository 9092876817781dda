/*
 * Loads the state of the boss hunt and fires at the boss. LC_Pkt_LoadHuntingData gives the periods
 * and the bullets, and a CL_Pkt_UseHuntingBullet is answered with a result and a reward.
 */
namespace Dorvane.Client.Net.Commands;

// The boss hunt.

public sealed class CL_Pkt_LoadHuntingData : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Pkt_LoadHuntingData : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public long tmHuntingBeginTime;
    [TypeInfo(2)] public long tmHuntingEndTime;
    [TypeInfo(3)] public int nBulletNum;
    [TypeInfo(4)] public int nMaxBulletNum;
    [TypeInfo(5)] public long tmConsumeBeginTime;
    [TypeInfo(6)] public long tmConsumeEndTime;
    [TypeInfo(7)] public long nConsumeReward;
}

public sealed class CL_Pkt_UseHuntingBullet : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Pkt_UseHuntingBullet : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwResult;
    /// <summary>
    /// 64 bits wide, so it must not be narrowed to the int used for the bullet counts.
    /// </summary>
    [TypeInfo(2)] public long nHuntingReward;
}
