namespace Dorvane.Client.Net.Commands;

// Gem Vault.

public sealed class CL_QuibRoleJoinTable : NetCmdBase;

public sealed class LC_Cmd_QuibRoleJoinTable : NetCmdBase
{
    [TypeInfo(0)] public bool Result;

    [TypeInfo(1)]
    public byte TableGameSum; // number of rounds in TableResultLog

    [TypeInfo(2)]
    public uint TableResultLog; // 4 bits for each round
}

public sealed class CL_Cmd_QuibRoleLeaveTable : NetCmdBase
{
    [TypeInfo(0)]
    public byte bSave; // 1: the hall saves the game for the next visit
}

public sealed class CL_QuibRoleBetGlobel : NetCmdBase
{
    [TypeInfo(0)]
    public byte Num; // number of lines

    [TypeInfo(1)]
    public uint PerGlobel; // gold for each line
}

public sealed class LC_Cmd_QuibVaultRoleBetGlobel : NetCmdBase
{
    [TypeInfo(0)] public byte Num;
    [TypeInfo(1)] public uint PerGlobel;
    [TypeInfo(2)] public bool Result;
}

/// <summary>State of the game after a bet or a ball. Sent by the hall, despite the prefix CL.</summary>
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

    [TypeInfo(13, 60)]
    public ushort[] pData = []; // all gems of the round, packed by QuibStacks: five in each entry, 3 bits each, from the lowest bit

    [TypeInfo(14)]
    public short nDataSize; // number of entries used in pData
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
