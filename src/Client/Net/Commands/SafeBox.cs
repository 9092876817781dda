namespace Dorvane.Client.Net.Commands;

// The fish pool, in which a player's gold is kept as a fish. The "safe box" is this gold.

public sealed class CL_Pkt_LoadSafeBox : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwOtherUserID;
}

public sealed class LC_Pkt_LoadSafeBox : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwOtherUserID;

    [TypeInfo(2)]
    public long nSafeBoxGlobel; // gold, -1 if there is no such player

    [TypeInfo(3)]
    public uint dwActionNum; // how often the pool's owner has stolen or cleaned today
    [TypeInfo(4)] public ulong tmActionTime;
    [TypeInfo(5)] public uint dwGameID;
    [TypeInfo(6)] public uint dwFaceID;
    [TypeInfo(7, 17)] public string szNickName = "";
    [TypeInfo(8)] public byte byVipLevel;
}

/// <summary>The result of feeding, selling, cleaning or stealing at a pool.</summary>
public abstract class SafeBoxReply : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwOtherUserID;
    [TypeInfo(2)] public long nSafeBoxGlobel;
    [TypeInfo(3)] public uint dwActionNum;
    [TypeInfo(4)] public ulong tmActionTime;
    [TypeInfo(5)] public uint dwResult;
}

public sealed class CL_Pkt_FeedSafeBox : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwOtherUserID;
    [TypeInfo(2)] public uint dwFeedGlobel;
    [TypeInfo(3)] public byte byOtherVipLevel;
}

public sealed class LC_Pkt_FeedSafeBox : SafeBoxReply;

public sealed class CL_Pkt_SellSafeBox : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwSellGlobel;
}

public sealed class LC_Pkt_SellSafeBox : SafeBoxReply;

public sealed class CL_Pkt_CleanSafeBox : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwOtherUserID;
}

public sealed class LC_Pkt_CleanSafeBox : SafeBoxReply
{
    [TypeInfo(0)] public uint dwCleanGlobel;
}

public sealed class CL_Pkt_StealSafeBox : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwOtherUserID;
}

public sealed class LC_Pkt_StealSafeBox : SafeBoxReply
{
    [TypeInfo(0)] public uint dwStealGlobel;
}

public sealed class CL_Pkt_LoadSafeBoxLog : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwOtherUserID;

    [TypeInfo(2)]
    public uint dwBeginLogID; // number of entries that the client already has
}

public sealed class SSafeBoxLog
{
    [TypeInfo(0)] public uint dwID;
    [TypeInfo(1)] public uint dwUserID;
    [TypeInfo(2)] public uint dwGameID;
    [TypeInfo(3, 17)] public string szNickName = "";
    [TypeInfo(4)] public uint dwActionGlobel;

    [TypeInfo(5)]
    public uint dwActionType; // 0 feed, 1 sell, 2 steal, 3 clean
    [TypeInfo(6)] public ulong tmActionTime;
    [TypeInfo(7)] public uint dwTaxGlobel;
}

public sealed class LC_Pkt_LoadSafeBoxLog : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwOtherUserID;
    [TypeInfo(2)] public uint dwBeginLogID;
    [TypeInfo(3)] public uint dwLogNum;
    [TypeInfo(4, 10)] public SSafeBoxLog[] logs = [];
}
