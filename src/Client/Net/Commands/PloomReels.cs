/*
 * Carries the play at an Ocean Reels table: joining and leaving, spinning, the double-up, the
 * shell game and the multiple. The CM_ classes are the player's requests and the MC_ classes the
 * results. Those already contain the outcome, such as the grid and the bonuses, so the receiver
 * has no need to compute it. A spin's result tells how many shell games were won, and these are
 * played through CM_Pkt_PloomSmallGame. The jackpot comes with the reply to joining and with the
 * result of a spin.
 */
namespace Dorvane.Client.Net.Commands;

// Ocean Reels. "BiBei" is the double-up game after a win.

public sealed class CM_Pkt_PloomRoleJoinTable : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class MC_Pkt_PloomRoleJoinTable : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byResult;

    [TypeInfo(2)]
    public long iPool; // gold in the jackpot
}

public sealed class CM_Pkt_PloomRoleLeaveTable : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class CM_Pkt_PloomSpin : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public int iBetGoldEachLine;
    [TypeInfo(2)] public byte byLineNum;
}

public sealed class MC_Pkt_PloomSpin : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byResult;

    [TypeInfo(2, 15)]
    public byte[] byGrid = []; // symbols, 1 to 12
    [TypeInfo(3)] public int iBonusNormal;

    [TypeInfo(4)]
    public int iBonusLarge; // gold won from the jackpot
    [TypeInfo(5)] public int iFreeSpin;

    [TypeInfo(6)]
    public int iSmallGame; // how many shell games (the bonus game) the spin won
    [TypeInfo(7)] public uint dwGlobelSum;
    [TypeInfo(8)] public int iBetTotal;
    [TypeInfo(9)] public long iPool;
}

public sealed class CM_Pkt_PloomBiBei : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byColor;

    /// <summary>
    /// Test for 255 before using this as a suit: a bet on the colour has its choice in byColor and
    /// 255 here.
    /// </summary>
    [TypeInfo(2)]
    public byte byFlower; // suit that the player bets on, 255 if he bets on the colour
    [TypeInfo(3)] public int iBetGold;
}

/// <summary>
/// Repeats the bet in byColor and byFlower and gives the outcome in byResultColor and
/// byResultFlower, so the receiver can compare the two without keeping its request.
/// </summary>
public sealed class MC_Pkt_PloomBiBei : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byResult;
    [TypeInfo(2)] public byte byColor;
    [TypeInfo(3)] public byte byFlower;
    [TypeInfo(4)] public byte byResultColor;
    [TypeInfo(5)] public byte byResultFlower;
    [TypeInfo(6)] public int iBetGold;
    [TypeInfo(7)] public int iBiBeiNum;
    [TypeInfo(8)] public int iBonus;
}

public sealed class CM_Pkt_PloomSmallGame : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byCellSel;
}

public sealed class MC_Pkt_PloomSmallGame : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byCellSel;
    /// <summary>
    /// All seven cells come at once, not only the one named by byCellSel.
    /// </summary>
    [TypeInfo(2, 7)] public byte[] byCell = [];
    [TypeInfo(3)] public int iBonusMultiple;
    [TypeInfo(4)] public int iBonus;
}

public sealed class CM_Pkt_PloomMultiple : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public int iMultiple;
}

public sealed class MC_Pkt_PloomMultiple : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byResult;
    [TypeInfo(2)] public int iMultiple;
}
