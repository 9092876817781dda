namespace Dorvane.Client.Net.Commands;

// Rankings and their rewards.

public sealed class CL_Cmd_GetRankReward : NetCmdBase
{
    [TypeInfo(0)] public byte RankID;
}

public sealed class LC_Cmd_GetRankReward : NetCmdBase
{
    [TypeInfo(0)] public byte RankID;
}

public sealed class CL_Cmd_GetRankInfo : NetCmdBase;

public sealed class tagRankWeekRankClient
{
    [TypeInfo(0)] public byte RankID;
    [TypeInfo(1)] public byte RankIndex;
    [TypeInfo(2)] public bool IsReward;
}

public sealed class LC_Cmd_GetWeekRankInfo : NetCmdBase
{
    [TypeInfo(0)]
    public byte States; // flags MsgBegin (first part of the list) and MsgEnd (last part)
    [TypeInfo(1)] public ushort Sum;
    [TypeInfo(2, bVarType: true)] public tagRankWeekRankClient[]? Array;
}
