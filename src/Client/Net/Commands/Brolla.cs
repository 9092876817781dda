namespace Dorvane.Client.Net.Commands;

// The card table. A brand is a card, Globel is gold, and the write list is the queue for the bank.

public sealed class CL_Cmd_RoleJoinTable : NetCmdBase;

public sealed class BrollaRoleInfo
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

public sealed class LC_Cmd_RoleJoinTable : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte TableStates;
    [TypeInfo(2)] public byte TableStatesUpdateSec; // seconds left
    [TypeInfo(3, 4)] public ulong[] TableBetAreaGlobel = []; // of all players
    [TypeInfo(4, 25)] public byte[] TableBrandArray = []; // five hands of five
    [TypeInfo(5, 5)] public ushort[] TableBrandResult = [];
    [TypeInfo(6)] public BrollaRoleInfo TableBankerInfo = new();
    [TypeInfo(7)] public byte TableBankerUseGameSum; // rounds as banker
    [TypeInfo(8, 8)] public BrollaRoleInfo[] TableWriteBankerList = [];
    [TypeInfo(9, 8)] public BrollaRoleInfo[] VipSeatList = [];
    [TypeInfo(10)] public byte TableGameSum; // rounds in the log
    [TypeInfo(11)] public uint TableResultLog; // 4 bits a round
}

public sealed class CL_Cmd_RoleLeaveTable : NetCmdBase;

public sealed class CL_Cmd_RoleBetGlobel : NetCmdBase
{
    [TypeInfo(0)] public byte Index;
    [TypeInfo(1)] public uint AddGlobel;
}

public sealed class LC_Cmd_RoleBetGlobel : NetCmdBase
{
    [TypeInfo(0)] public uint AddGlobel;
    [TypeInfo(1)] public byte Index;
    [TypeInfo(2)] public bool Result;
}

public sealed class CL_Cmd_GetBankerList : NetCmdBase;

public sealed class LC_Cmd_GetBankerList : NetCmdBase
{
    [TypeInfo(0)] public uint dwMySeatIndex; // own place in the queue
    [TypeInfo(1, 8)] public BrollaRoleInfo[] TableWriteBankerList = [];
}

public sealed class LC_Cmd_BankerListChange : NetCmdBase;

public sealed class LC_Cmd_BankerUserChange : NetCmdBase
{
    [TypeInfo(0)] public BrollaRoleInfo BankerUserInfo = new();
    [TypeInfo(1)] public byte GameSum; // rounds as banker
}

public sealed class LC_Cmd_TableJoinBegin : NetCmdBase;

public sealed class LC_Cmd_TableUpdate : NetCmdBase
{
    [TypeInfo(0, 4)] public ulong[] TableBetAreaGlobel = [];
}

public sealed class BrollaUserGlobelInfo
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwGlobelSum;
    [TypeInfo(2)] public int iAddGlobel; // of this round
}

public sealed class LC_Cmd_TableJoinEnd : NetCmdBase
{
    [TypeInfo(0)] public long AddGlobelSum;
    [TypeInfo(1, 4)] public ulong[] TableBetAreaGlobel = [];
    [TypeInfo(2, 25)] public byte[] TableBrandArray = [];
    [TypeInfo(3, 5)] public ushort[] TableBrandResult = [];
    [TypeInfo(4)] public byte TableGameSum;
    [TypeInfo(5)] public uint TableResultLog;
    [TypeInfo(6)] public BrollaUserGlobelInfo BankerUserGlobelInfo = new();
    [TypeInfo(7, 8)] public BrollaUserGlobelInfo[] BankerListGlobelInfo = [];
    [TypeInfo(8, 8)] public BrollaUserGlobelInfo[] VipGlobelInfo = [];
}

public sealed class CL_Cmd_RoleJoinBankerList : NetCmdBase;

public sealed class LC_Cmd_RoleJoinBankerList : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public uint SeatIndex;
}

public sealed class CL_Cmd_RoleGetBankerFirstSeat : NetCmdBase;

public sealed class LC_Cmd_RoleGetBankerFirstSeat : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

public sealed class CL_Cmd_RoleLeaveBankerList : NetCmdBase;

public sealed class LC_Cmd_RoleLeaveBankerList : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

public sealed class CL_Cmd_RoleCanelBankerSeat : NetCmdBase;

public sealed class LC_Cmd_RoleCanelBankerSeat : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
}

public sealed class LC_Cmd_BankerUserGlobelChange : NetCmdBase
{
    [TypeInfo(0)] public uint dwBankerUserID;
    [TypeInfo(1)] public uint dwBankerGlobelSum;
}

public sealed class LC_Cmd_WriteBankerUserGlobelMsg : NetCmdBase;

public sealed class CL_Cmd_RoleJoinVipSeat : NetCmdBase
{
    [TypeInfo(0)] public byte VipSeatIndex;
}

public sealed class LC_Cmd_RoleJoinVipSeat : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte VipSeatIndex;
    [TypeInfo(2)] public BrollaRoleInfo DestUserInfo = new();
}

public sealed class CL_Cmd_RoleLeaveVipSeat : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Cmd_RoleLeaveVipSeat : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
    [TypeInfo(1)] public byte VipSeatIndex;
}

public sealed class LC_Cmd_RoleBeLeaveVipSeat : NetCmdBase
{
    [TypeInfo(0)] public BrollaRoleInfo DestRoleInfo = new();
}

public sealed class CL_Cmd_GetNormalSeatInfo : NetCmdBase
{
    [TypeInfo(0)] public uint Page;
}

public sealed class LC_Cmd_GetNormalSeatInfo : NetCmdBase
{
    [TypeInfo(0)] public uint Page;
    [TypeInfo(1)] public uint TotalRoleSum;
    [TypeInfo(2, 6)] public BrollaRoleInfo[] Array = [];
}

public sealed class LC_Cmd_VipSeatGlobelChange : NetCmdBase
{
    [TypeInfo(0)] public byte VipSeat;
    [TypeInfo(1)] public byte Index;
    [TypeInfo(2)] public uint GlobelSum;
}

public sealed class LC_Cmd_TableStopUpdate : NetCmdBase;

public sealed class LC_Cmd_VipGlobelChange : NetCmdBase
{
    [TypeInfo(0)] public uint VipUserID;
    [TypeInfo(1)] public uint VipGlobelSum;
}
