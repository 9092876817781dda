namespace Dorvane.Client.Net.Commands;

// What the three tables with a banker say alike. Globel is gold, and the write list is the queue for the bank. Wheel and cars have the card table's commands
// under ids of their own: the main type apart, the numbers are the same.

/// <summary>Somebody at such a table. User 0 is an empty place, or the house as the banker.</summary>
public abstract class BankerRoleInfo
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint GlobelSum;
    [TypeInfo(2)] public uint dwFaceID;
    [TypeInfo(3, 17)] public string NickName = "";

    /// <summary>It stands last in each table's record.</summary>
    public abstract byte VipLevel { get; set; }
}

/// <summary>Somebody's gold after a round.</summary>
public class BankerGlobelInfo
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwGlobelSum;
}

/// <summary>Behind this stand the bets and what the round is made of, then who is there.</summary>
public abstract class BankerJoinReply : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte TableStates;
    [TypeInfo(2)] public byte TableStatesUpdateSec; // seconds left
}

public abstract class BankerBetRequest : NetCmdBase
{
    [TypeInfo(0)] public byte Index;
    [TypeInfo(1)] public uint AddGlobel;
}

public abstract class BankerBetReply : NetCmdBase
{
    [TypeInfo(0)] public uint AddGlobel;
    [TypeInfo(1)] public byte Index;
    [TypeInfo(2)] public bool Result;
}

public abstract class BankerQueueReply<T> : NetCmdBase
{
    [TypeInfo(0)] public uint dwMySeatIndex; // own place in the queue
    [TypeInfo(1, 8)] public T[] TableWriteBankerList = [];
}

public abstract class BankerUserChange<T> : NetCmdBase where T : new()
{
    [TypeInfo(0)] public T BankerUserInfo = new();
    [TypeInfo(1)] public byte GameSum; // rounds as banker
}

public abstract class BankerQueueJoinReply : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public uint SeatIndex;
}

/// <summary>To a wish that concerns queue or bank.</summary>
public abstract class BankerReply : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

public abstract class BankerGlobelChange : NetCmdBase
{
    [TypeInfo(0)] public uint dwBankerUserID;
    [TypeInfo(1)] public uint dwBankerGlobelSum;
}

public abstract class BankerVipSeatRequest : NetCmdBase
{
    [TypeInfo(0)] public byte VipSeatIndex;
}

public abstract class BankerVipSeatReply<T> : NetCmdBase where T : new()
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte VipSeatIndex;
    [TypeInfo(2)] public T DestUserInfo = new();
}

public abstract class BankerVipSeatLeft : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
    [TypeInfo(1)] public byte VipSeatIndex;
}

public abstract class BankerVipSeatTaken<T> : NetCmdBase where T : new()
{
    [TypeInfo(0)] public T DestRoleInfo = new();
}

public abstract class BankerNormalSeatsRequest : NetCmdBase
{
    [TypeInfo(0)] public uint Page;
}

public abstract class BankerNormalSeats<T> : NetCmdBase
{
    [TypeInfo(0)] public uint Page;
    [TypeInfo(1)] public uint TotalRoleSum;
    [TypeInfo(2, 6)] public T[] Array = [];
}

public abstract class BankerVipSeatBet : NetCmdBase
{
    [TypeInfo(0)] public byte VipSeat;
    [TypeInfo(1)] public byte Index;
    [TypeInfo(2)] public uint GlobelSum;
}

public abstract class BankerVipGlobelChange : NetCmdBase
{
    [TypeInfo(0)] public uint VipUserID;
    [TypeInfo(1)] public uint VipGlobelSum;
}
