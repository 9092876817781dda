namespace Dorvane.Client.Net.Commands;

// Penguin Run.

public sealed class CM_Pkt_SkellanRoleJoinTable : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class MC_Pkt_SkellanRoleJoinTable : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byResult;

    [TypeInfo(2)]
    public long iPool; // gold in the day's prize pool, which the best players share
}

public sealed class CM_Pkt_SkellanRoleLeaveTable : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class CM_Pkt_SkellanGameStart : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class MC_Pkt_SkellanGameStart : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;

    [TypeInfo(1)]
    public int nRandSeed; // the client computes szToken from it at the end of the run

    [TypeInfo(2)]
    public long nTimestamp; // seconds since 1970
}

public sealed class CM_Pkt_SkellanGameOver : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public int nDistance;
    [TypeInfo(2)] public long nTimestamp;

    [TypeInfo(3, 33), Secret]
    public string szToken = ""; // proves that the run was played with the hall's seed
}

public sealed class MC_Pkt_SkellanGameOver : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public int nRank;
    [TypeInfo(2)] public byte byResult;
}
