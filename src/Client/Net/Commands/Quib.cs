namespace Dorvane.Client.Net.Commands;

// The gem treasure.

public sealed class CL_QuibRoleJoinTable : NetCmdBase;

public sealed class LC_Cmd_QuibRoleJoinTable : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte TableGameSum; // rounds in the log
    [TypeInfo(2)] public uint TableResultLog; // 4 bits a round
}

public sealed class CL_Cmd_QuibRoleLeaveTable : NetCmdBase
{
    [TypeInfo(0)] public byte bSave; // 1 to go on from here next time
}

public sealed class CL_QuibRoleBetGlobel : NetCmdBase
{
    [TypeInfo(0)] public byte Num; // lines
    [TypeInfo(1)] public uint PerGlobel; // gold a line
}

public sealed class LC_Cmd_QuibVaultRoleBetGlobel : NetCmdBase
{
    [TypeInfo(0)] public byte Num;
    [TypeInfo(1)] public uint PerGlobel;
    [TypeInfo(2)] public bool Result;
}

/// <summary>Comes from the server, whatever its name says.</summary>
public sealed class CL_QuibGameInfo : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public bool Result;
    [TypeInfo(2)] public uint lCurrentTotal;
    [TypeInfo(3)] public uint lBetPoint;
    [TypeInfo(4)] public uint lBetCount;
    [TypeInfo(5)] public uint lCardPoint;
    [TypeInfo(6)] public uint lNowPoint;
    [TypeInfo(7)] public sbyte cBrickLeft;
    [TypeInfo(8)] public sbyte cStage;
    [TypeInfo(9)] public uint lMaxBetPoint;
    [TypeInfo(10)] public uint lMinBetPoint;
    [TypeInfo(11)] public uint lCellScore;
    [TypeInfo(12)] public uint lSuperBonusUnit;
    [TypeInfo(13, 60)] public ushort[] pData = []; // the board: five cells of 3 bits each, lowest first
    [TypeInfo(14)] public short nDataSize; // used entries of pData
    [TypeInfo(15, 5)] public uint[] pDragonBall = [];
    [TypeInfo(16)] public sbyte cTarget;
}

public sealed class CL_QuibRoleDragonBall : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Cmd_GetStageAndBrickLeft : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public int Stage;
    [TypeInfo(2)] public int BrickLeft;
    [TypeInfo(3)] public int GlobelSum;
    [TypeInfo(4)] public byte bResult;
}

public sealed class LC_Cmd_SetRoomCurrentGobel : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public long iCurretnGobel;
}
