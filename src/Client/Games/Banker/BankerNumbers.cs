using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Games.Banker;

/// <summary>
/// IDs of a table's commands, events and messages. All three tables have nearly the same ones, but under different
/// numbers. Shared code uses the card table's IDs, and Of converts them.
/// </summary>
/// <param name="Commands">Main type of the table's commands.</param>
/// <param name="News">Number that stands for the game when the hall announces a win.</param>
/// <param name="FirstEvent">The table's event for joining, which is its first one.</param>
/// <param name="Join">First of the table's messages.</param>
/// <param name="AddBankerList">First of the messages after those about bets, which differ from table to table.</param>
public sealed record BankerNumbers(
    MainCmdType Commands,
    byte News,
    MsgEventType FirstEvent,
    UserOperateMessage Join,
    UserOperateMessage AddBankerList
)
{
    public static readonly BankerNumbers Cards = new(
        MainCmdType.CMD_Main_Brolla,
        News: 200,
        MsgEventType.MET_Brolla_Join,
        UOM_Brolla_JoinRoom_Sucess,
        UOM_Brolla_AddBankerList_Sucess
    );

    public static readonly BankerNumbers Wheel = new(
        MainCmdType.CMD_Main_Dial,
        News: 205,
        MsgEventType.MET_Dial_Join,
        UOM_Dial_JoinRoom_Sucess,
        UOM_Dial_AddBankerList_Sucess
    );

    public static readonly BankerNumbers Cars = new(
        MainCmdType.CMD_Main_Car,
        News: 201,
        MsgEventType.MET_Car_Join,
        UOM_Car_JoinRoom_Sucess,
        UOM_Car_AddBankerList_Sucess
    );

    public NetCmdType Of(NetCmdType card)
    {
        // The high byte of a command's ID is its main type.
        var subType = (int)card & 0xff;
        return (NetCmdType)(((int)Commands << 8) | subType);
    }

    public MsgEventType Of(MsgEventType card) => card - MsgEventType.MET_Brolla_Join + FirstEvent;

    public UserOperateMessage Of(UserOperateMessage card) =>
        card < UOM_Brolla_AddGlobel_Sucess
            ? card - UOM_Brolla_JoinRoom_Sucess + Join
            : card - UOM_Brolla_AddBankerList_Sucess + AddBankerList;
}
