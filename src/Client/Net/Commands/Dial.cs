namespace Dorvane.Client.Net.Commands;

// The animal wheel. Globel is gold, and the write list is the queue for the bank.

public sealed class CL_Cmd_DialRoleJoinTable : NetCmdBase;

public sealed class DialRoleInfo
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint GlobelSum;
    [TypeInfo(2)] public uint dwFaceID;
    [TypeInfo(3, 17)] public string NickName = "";
    [TypeInfo(4)] public uint dwGameID;
    [TypeInfo(5)] public uint dwCharmValue;
    [TypeInfo(6)] public uint dwCurrencySum;
    [TypeInfo(7)] public byte byVipLevel;
}

public sealed class LC_Cmd_DialRoleJoinTable : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte TableStates;
    [TypeInfo(2)] public byte TableStatesUpdateSec; // seconds left
    [TypeInfo(3, 12)] public ulong[] TableBetAreaGlobel = []; // of all players
    [TypeInfo(4, 24)] public byte[] TableAreaData = []; // segments of the wheel
    [TypeInfo(5, 12)] public byte[] TableAreaDataRate = []; // pays so many times the bet
    [TypeInfo(6)] public DialRoleInfo TableBankerInfo = new();
    [TypeInfo(7)] public byte TableBankerUseGameSum; // rounds as banker
    [TypeInfo(8, 8)] public DialRoleInfo[] TableWriteBankerList = [];
    [TypeInfo(9, 8)] public DialRoleInfo[] VipSeatList = [];
    [TypeInfo(10)] public byte TableGameSum; // rounds in the log
    [TypeInfo(11)] public uint TableResultLog; // 4 bits a round
    [TypeInfo(12)] public ushort TableResultIndex;
}

public sealed class CL_Cmd_DialRoleLeaveTable : NetCmdBase;

public sealed class CL_Cmd_DialRoleBetGlobel : NetCmdBase
{
    [TypeInfo(0)] public byte Index;
    [TypeInfo(1)] public uint AddGlobel;
}

public sealed class LC_Cmd_DialRoleBetGlobel : NetCmdBase
{
    [TypeInfo(0)] public uint AddGlobel;
    [TypeInfo(1)] public byte Index;
    [TypeInfo(2)] public bool Result;
}

public sealed class CL_Cmd_DialGetBankerList : NetCmdBase;

public sealed class LC_Cmd_DialGetBankerList : NetCmdBase
{
    [TypeInfo(0)] public uint dwMySeatIndex; // own place in the queue
    [TypeInfo(1, 8)] public DialRoleInfo[] TableWriteBankerList = [];
}

public sealed class LC_Cmd_DialBankerListChange : NetCmdBase;

public sealed class LC_Cmd_DialBankerUserChange : NetCmdBase
{
    [TypeInfo(0)] public DialRoleInfo BankerUserInfo = new();
    [TypeInfo(1)] public byte GameSum; // rounds as banker
}

public sealed class LC_Cmd_DialTableJoinBegin : NetCmdBase
{
    [TypeInfo(0, 24)] public byte[] TableAreaData = [];
    [TypeInfo(1, 12)] public byte[] TableAreaDataRate = [];
}

public sealed class LC_Cmd_DialTableUpdate : NetCmdBase
{
    [TypeInfo(0, 12)] public ulong[] TableBetAreaGlobel = [];
}

public sealed class DialUserGlobelInfo
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwGlobelSum;
}

public sealed class LC_Cmd_DialTableJoinEnd : NetCmdBase
{
    [TypeInfo(0)] public long AddGlobelSum;
    [TypeInfo(1)] public long WinOrLost;
    [TypeInfo(2, 12)] public ulong[] TableBetAreaGlobel = [];
    [TypeInfo(3)] public ushort TableResultIndex;
    [TypeInfo(4)] public byte TableGameSum;
    [TypeInfo(5)] public uint TableResultLog;
    [TypeInfo(6)] public DialUserGlobelInfo BankerUserGlobelInfo = new();
    [TypeInfo(7, 8)] public DialUserGlobelInfo[] BankerListGlobelInfo = [];
    [TypeInfo(8, 8)] public DialUserGlobelInfo[] VipGlobelInfo = [];
}

public sealed class CL_Cmd_DialRoleJoinBankerList : NetCmdBase;

public sealed class LC_Cmd_DialRoleJoinBankerList : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public uint SeatIndex;
}

public sealed class CL_Cmd_DialRoleGetBankerFirstSeat : NetCmdBase;

public sealed class LC_Cmd_DialRoleGetBankerFirstSeat : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

public sealed class CL_Cmd_DialRoleLeaveBankerList : NetCmdBase;

public sealed class LC_Cmd_DialRoleLeaveBankerList : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

public sealed class CL_Cmd_DialRoleCanelBankerSeat : NetCmdBase;

public sealed class LC_Cmd_DialRoleCanelBankerSeat : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

public sealed class LC_Cmd_DialBankerUserGlobelChange : NetCmdBase
{
    [TypeInfo(0)] public uint dwBankerUserID;
    [TypeInfo(1)] public uint dwBankerGlobelSum;
}

public sealed class LC_Cmd_DialWriteBankerUserGlobelMsg : NetCmdBase;

public sealed class CL_Cmd_DialRoleJoinVipSeat : NetCmdBase
{
    [TypeInfo(0)] public byte VipSeatIndex;
}

public sealed class LC_Cmd_DialRoleJoinVipSeat : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte VipSeatIndex;
    [TypeInfo(2)] public DialRoleInfo DestUserInfo = new();
}

public sealed class CL_Cmd_DialRoleLeaveVipSeat : NetCmdBase;

public sealed class LC_Cmd_DialRoleLeaveVipSeat : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
    [TypeInfo(1)] public byte VipSeatIndex;
}

public sealed class LC_Cmd_DialRoleBeLeaveVipSeat : NetCmdBase
{
    [TypeInfo(0)] public DialRoleInfo DestRoleInfo = new();
}

public sealed class CL_Cmd_DialGetNormalSeatInfo : NetCmdBase
{
    [TypeInfo(0)] public uint Page;
}

public sealed class LC_Cmd_DialGetNormalSeatInfo : NetCmdBase
{
    [TypeInfo(0)] public uint Page;
    [TypeInfo(1)] public uint TotalRoleSum;
    [TypeInfo(2, 6)] public DialRoleInfo[] Array = [];
}

public sealed class LC_Cmd_DialVipSeatGlobelChange : NetCmdBase
{
    [TypeInfo(0)] public byte VipSeat;
    [TypeInfo(1)] public byte Index;
    [TypeInfo(2)] public uint GlobelSum;
}

public sealed class LC_Cmd_DialTableStopUpdate : NetCmdBase;

public sealed class LC_Cmd_DialVipGlobelChange : NetCmdBase
{
    [TypeInfo(0)] public uint VipUserID;
    [TypeInfo(1)] public uint VipGlobelSum;
}

public sealed class CL_Cmd_DialRoleBetGlobelByLog : NetCmdBase
{
    [TypeInfo(0, 12)] public uint[] betGlobel = [];
}

public sealed class LC_Cmd_DialRoleBetGlobelByLog : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1, 12)] public uint[] betGlobel = [];
}
