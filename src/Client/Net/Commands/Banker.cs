namespace Dorvane.Client.Net.Commands;

// Commands that the three games with a banker have in common. "Globel" is gold, and the "write list" is the queue of
// players who want to be the banker. Each game has its own command IDs: their high bytes differ, their low bytes are
// those of Card Duel.

/// <summary>A player at a table with a banker. User ID 0 is an empty seat or, for the banker, the house.</summary>
public abstract class BankerRoleInfo
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint GlobelSum;
    [TypeInfo(2)] public uint dwFaceID;
    [TypeInfo(3, 17)] public string NickName = "";

    /// <summary>Abstract, because each game sends this field last, after any other fields of its own.</summary>
    public abstract byte VipLevel { get; set; }
}

/// <summary>A player's gold after a round.</summary>
public class BankerGlobelInfo
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwGlobelSum;
}

/// <summary>
/// Reply to a player who joins the table. Each game adds its own fields: the bets, the state of the round, and the
/// players at the table.
/// </summary>
public abstract class BankerJoinReply : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte TableStates;

    [TypeInfo(2)]
    public byte TableStatesUpdateSec; // seconds until the state changes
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
    [TypeInfo(0)]
    public uint dwMySeatIndex; // the player's index in the queue, 0xFFFFFFFF if he isn't in it
    [TypeInfo(1, 8)] public T[] TableWriteBankerList = [];
}

public abstract class BankerUserChange<T> : NetCmdBase
    where T : new()
{
    [TypeInfo(0)] public T BankerUserInfo = new();

    [TypeInfo(1)]
    public byte GameSum; // rounds that this banker has played
}

public abstract class BankerQueueJoinReply : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public uint SeatIndex;
}

/// <summary>Whether the hall has granted a request that concerns the queue or the banker's seat.</summary>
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

public abstract class BankerVipSeatReply<T> : NetCmdBase
    where T : new()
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

public abstract class BankerVipSeatTaken<T> : NetCmdBase
    where T : new()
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
