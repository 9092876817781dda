namespace Dorvane.Client.Net.Commands;

// Lucky Lines. "Varnok" is its bonus wheel, "BiBei" the double-up game after a win.

public sealed class CL_TrovRoleJoinTable : NetCmdBase;

public sealed class LC_TrovGameFeedback : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte ErrorCode;
}

public sealed class CL_TrovRoleLeaveTable : NetCmdBase;

public sealed class CL_Trov_Cmd_Line : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;

    [TypeInfo(1)]
    public byte LineRecord; // number of lines

    [TypeInfo(2)]
    public int CellSocre; // gold for each line
}

public sealed class LC_Trov_Cmd_Line : NetCmdBase
{
    [TypeInfo(0)] public long UserScore;
    [TypeInfo(1)] public long WinScore;
    [TypeInfo(2, 15)] public byte[] TypeImgID = [];

    [TypeInfo(3)]
    public bool IsQuanPan; // true if all cells show the same symbol, only weapons or only people; wilds fit in everywhere
    [TypeInfo(4)] public byte Result;

    [TypeInfo(5)]
    public byte VarnokGameCount; // number of wheel rounds won
}

public sealed class LC_Trov_Cmd_Line_Flaut : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte ErrorCode;
}

public sealed class CL_Trov_BiBei_Start : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;

    [TypeInfo(1)]
    public byte DiceCompareType; // 0 big, 1 small, 2 middle (exactly 7)
}

public sealed class LC_Trov_Cmd_BiBeiRelult : NetCmdBase
{
    [TypeInfo(0)]
    public byte S1; // S1 and S2 are the two dice
    [TypeInfo(1)] public byte S2;
    [TypeInfo(2)] public long WinScore;
    [TypeInfo(3)] public byte Result;
}

public sealed class CL_Trov_Cmd_VarnokStart : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Trov_Cmd_Varnok : NetCmdBase
{
    [TypeInfo(0)] public int GameCount;
    [TypeInfo(1, 4)] public byte[] TypeImgID = [];
    [TypeInfo(2)] public int StopPosition;
    [TypeInfo(3)] public long AddScore;
}

/// <summary>Announces a player's big win in Lucky Lines.</summary>
public sealed class LC_Trov_GetScoreMessage : LC_Cmd_Fish_GetScoreMessage
{
    [TypeInfo(0)]
    public byte GameStep; // 2 for a win at the bonus wheel, else 0
    [TypeInfo(1)] public byte AwardType;
}

public sealed class Trov_Cmd_GetRankingList : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class Trov_RankInfo
{
    [TypeInfo(0)] public byte SequenceNumber;
    [TypeInfo(1, 17)] public string szNickName = "";
    [TypeInfo(2)] public int SingleLineBet;
    [TypeInfo(3)] public byte AwardType;
    [TypeInfo(4)] public byte ImageType;
    [TypeInfo(5)] public int Rate;
    [TypeInfo(6)] public long Bonus;
    [TypeInfo(7)] public long TimeStamp;
}

public sealed class tagTrovRankingListPage : NetCmdBase
{
    [TypeInfo(0)] public ushort MaxRowNumber;
    [TypeInfo(1, 10)] public Trov_RankInfo[] Items = [];
}
