namespace Dorvane.Client.Net.Commands;

// The car race. Globel is gold, and the write list is the queue for the bank.

public sealed class CL_Cmd_CarRoleJoinTable : NetCmdBase;

public sealed class CarRoleInfo
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint GlobelSum;
    [TypeInfo(2)] public uint dwFaceID;
    [TypeInfo(3, 17)] public string NickName = "";
    [TypeInfo(4)] public byte byVipLevel;
}

public sealed class LC_Cmd_CarRoleJoinTable : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte TableStates;
    [TypeInfo(2)] public byte TableStatesUpdateSec; // seconds left
    [TypeInfo(3, 8)] public ulong[] TableBetAreaGlobel = []; // of all players
    [TypeInfo(4)] public CarRoleInfo TableBankerInfo = new();
    [TypeInfo(5)] public byte TableBankerUseGameSum; // rounds as banker
    [TypeInfo(6, 8)] public CarRoleInfo[] TableWriteBankerList = [];
    [TypeInfo(7, 8)] public CarRoleInfo[] VipSeatList = [];
    [TypeInfo(8)] public byte TableGameSum; // rounds in the log
    [TypeInfo(9)] public uint TableResultLog; // 4 bits a round
    [TypeInfo(10)] public byte TableResultIndex;
}

public sealed class CL_Cmd_CarRoleLeaveTable : NetCmdBase;

public sealed class CL_Cmd_CarRoleBetGlobel : NetCmdBase
{
    [TypeInfo(0)] public byte Index;
    [TypeInfo(1)] public uint AddGlobel;
}

public sealed class LC_Cmd_CarRoleBetGlobel : NetCmdBase
{
    [TypeInfo(0)] public uint AddGlobel;
    [TypeInfo(1)] public byte Index;
    [TypeInfo(2)] public bool Result;
}

public sealed class CL_Cmd_CarGetBankerList : NetCmdBase;

public sealed class LC_Cmd_CarGetBankerList : NetCmdBase
{
    [TypeInfo(0)] public uint dwMySeatIndex; // own place in the queue
    [TypeInfo(1, 8)] public CarRoleInfo[] TableWriteBankerList = [];
}

public sealed class LC_Cmd_CarBankerListChange : NetCmdBase;

public sealed class LC_Cmd_CarBankerUserChange : NetCmdBase
{
    [TypeInfo(0)] public CarRoleInfo BankerUserInfo = new();
    [TypeInfo(1)] public byte GameSum; // rounds as banker
}

public sealed class LC_Cmd_CarTableJoinBegin : NetCmdBase
{
    [TypeInfo(0, 8)] public byte[] TableAreaDataRate = []; // pays so many times the bet
}

public sealed class LC_Cmd_CarTableUpdate : NetCmdBase
{
    [TypeInfo(0, 8)] public ulong[] TableBetAreaGlobel = [];
}

public sealed class CarUserGlobelInfo
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwGlobelSum;
}

public sealed class LC_Cmd_CarTableJoinEnd : NetCmdBase
{
    [TypeInfo(0)] public long AddGlobelSum;
    [TypeInfo(1, 8)] public ulong[] TableBetAreaGlobel = [];
    [TypeInfo(2)] public byte TableResultIndex;
    [TypeInfo(3)] public byte TableGameSum;
    [TypeInfo(4)] public uint TableResultLog;
    [TypeInfo(5)] public CarUserGlobelInfo BankerUserGlobelInfo = new();
    [TypeInfo(6, 8)] public CarUserGlobelInfo[] BankerListGlobelInfo = [];
    [TypeInfo(7, 8)] public CarUserGlobelInfo[] VipGlobelInfo = [];
}

public sealed class CL_Cmd_CarRoleJoinBankerList : NetCmdBase;

public sealed class LC_Cmd_CarRoleJoinBankerList : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public uint SeatIndex;
}

public sealed class CL_Cmd_CarRoleGetBankerFirstSeat : NetCmdBase;

public sealed class LC_Cmd_CarRoleGetBankerFirstSeat : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

public sealed class CL_Cmd_CarRoleLeaveBankerList : NetCmdBase;

public sealed class LC_Cmd_CarRoleLeaveBankerList : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

public sealed class CL_Cmd_CarRoleCanelBankerSeat : NetCmdBase;

public sealed class LC_Cmd_CarRoleCanelBankerSeat : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

public sealed class LC_Cmd_CarBankerUserGlobelChange : NetCmdBase
{
    [TypeInfo(0)] public uint dwBankerUserID;
    [TypeInfo(1)] public uint dwBankerGlobelSum;
}

public sealed class LC_Cmd_CarWriteBankerUserGlobelMsg : NetCmdBase;

public sealed class CL_Cmd_CarRoleJoinVipSeat : NetCmdBase
{
    [TypeInfo(0)] public byte VipSeatIndex;
}

public sealed class LC_Cmd_CarRoleJoinVipSeat : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte VipSeatIndex;
    [TypeInfo(2)] public CarRoleInfo DestUserInfo = new();
}

public sealed class CL_Cmd_CarRoleLeaveVipSeat : NetCmdBase;

public sealed class LC_Cmd_CarRoleLeaveVipSeat : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
    [TypeInfo(1)] public byte VipSeatIndex;
}

public sealed class LC_Cmd_CarRoleBeLeaveVipSeat : NetCmdBase
{
    [TypeInfo(0)] public CarRoleInfo DestRoleInfo = new();
}

public sealed class CL_Cmd_CarGetNormalSeatInfo : NetCmdBase
{
    [TypeInfo(0)] public uint Page;
}

public sealed class LC_Cmd_CarGetNormalSeatInfo : NetCmdBase
{
    [TypeInfo(0)] public uint Page;
    [TypeInfo(1)] public uint TotalRoleSum;
    [TypeInfo(2, 6)] public CarRoleInfo[] Array = [];
}

public sealed class LC_Cmd_CarVipSeatGlobelChange : NetCmdBase
{
    [TypeInfo(0)] public byte VipSeat;
    [TypeInfo(1)] public byte Index;
    [TypeInfo(2)] public uint GlobelSum;
}

public sealed class LC_Cmd_CarTableStopUpdate : NetCmdBase;

public sealed class LC_Cmd_CarVipGlobelChange : NetCmdBase
{
    [TypeInfo(0)] public uint VipUserID;
    [TypeInfo(1)] public uint VipGlobelSum;
}

public sealed class CL_Cmd_CarRoleBetGlobelByLog : NetCmdBase
{
    [TypeInfo(0, 8)] public uint[] betGlobel = [];
}

public sealed class LC_Cmd_CarRoleBetGlobelByLog : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1, 8)] public uint[] betGlobel = [];
}
