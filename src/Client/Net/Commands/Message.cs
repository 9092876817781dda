namespace Dorvane.Client.Net.Commands;

// Messages that the hall shows to one player or to all, such as horns and news of big wins.

public sealed class LC_Cmd_SendMessage : NetCmdBase
{
    [TypeInfo(0)] public uint Param;
    [TypeInfo(1)] public uint MessageColor;

    [TypeInfo(2)]
    public byte StepNum; // how many times the text scrolls across the screen

    [TypeInfo(3)]
    public byte StepSec; // seconds between two such passes
    [TypeInfo(4)] public byte MessageType;

    [TypeInfo(5)]
    public ushort MessageSize; // length in UTF-16 units
    [TypeInfo(6, bVarType: true)] public string? Message;
}

public sealed class CL_Cmd_SendMessage : NetCmdBase
{
    [TypeInfo(0)] public uint Param;
    [TypeInfo(1)] public uint MessageColor;
    [TypeInfo(2)] public byte StepNum;
    [TypeInfo(3)] public byte StepSec;
    [TypeInfo(4)] public byte MessageType;
    [TypeInfo(5)] public ushort MessageSize;
    [TypeInfo(6, bVarType: true)] public string? Message;
}

public sealed class LC_Cmd_Fish_SendVipMessage : NetCmdBase
{
    [TypeInfo(0, 17)] public char[] szNickName = [];
}

/// <summary>Announces a player's big win or loss in a fish room or sub-game.</summary>
public class LC_Cmd_Fish_GetScoreMessage : NetCmdBase
{
    [TypeInfo(0)]
    public byte bGameType; // 0 to 3 are fish rooms, higher numbers are sub-games
    [TypeInfo(1, 17)] public char[] szNickName = [];
    [TypeInfo(2, 21)] public char[] szGameName = [];
    [TypeInfo(3)] public long iGetScore;

    [TypeInfo(4)]
    public ushort usFishType; // the kind of fish, WinNews.RoomLottery for a red packet from the lottery, or what won in the sub-game
}
