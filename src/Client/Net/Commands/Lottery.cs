/*
 * Defines the requests and replies for lottery rewards, the lottery window, the lucky wheel, the
 * lucky box and the room lottery. The CL_ classes ask and the LC_ classes answer; they hold data
 * only, and NetCmdHelper turns them into bytes and back. TypeInfo indexes fix the order of the
 * fields on the wire, after the header from NetCmdBase, so renumbering or inserting a field
 * changes the format for both ends.
 */
namespace Dorvane.Client.Net.Commands;

// Lotteries.

public sealed class CL_Cmd_GetLotteryReward : NetCmdBase
{
    [TypeInfo(0)] public byte LotteryID;
}

public sealed class LC_Cmd_GetLotteryReward : NetCmdBase
{
    [TypeInfo(0)] public byte LotteryID;
    [TypeInfo(1)] public ushort RewardID;
    [TypeInfo(2)] public bool Result;
}

public sealed class CL_Cmd_LotteryUIStates : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public bool IsOpen;
}

public sealed class LC_Cmd_LotteryUIStates : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public bool IsOpen;
}

public sealed class CL_Pkt_LuckyWheel : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Pkt_LuckyWheel : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byIndex;
    [TypeInfo(2)] public ushort wRewardID;
}

public sealed class CL_Pkt_LuckyBox : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Pkt_LuckyBox : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public int iBonus;
}

public sealed class CL_Pkt_LoadRoomLottery : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byGameRoom;
}

public sealed class LC_Pkt_LoadRoomLottery : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byGameRoom;
    [TypeInfo(2)] public uint dwLotteryScore;
}

public sealed class CL_Pkt_TakeRoomLotteryReward : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byGameRoom;
}

public sealed class LC_Pkt_TakeRoomLotteryReward : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte byGameRoom;
    [TypeInfo(2)] public byte byResult;

    /// <summary>
    /// Valid only with a filled RewardArray, as 0 to 5. In a newly constructed object that array is
    /// empty, so even the default index 0 is out of range.
    /// </summary>
    [TypeInfo(3)]
    public byte byRewardSel; // index of the player's reward in RewardArray
    [TypeInfo(4, 6)] public uint[] RewardArray = [];
}
