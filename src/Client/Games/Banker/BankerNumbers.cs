using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Games.Banker;

/// <summary>
/// The three tables say the same things under other numbers. Shared code names all of them as the card table does; this finds a table's own ones.
/// </summary>
/// <param name="Commands">The main type of its commands.</param>
/// <param name="News">By this number the hall tells of wins there.</param>
/// <param name="FirstEvent">Its join.</param>
/// <param name="Join">Its tips begin here,</param>
/// <param name="AddBankerList">and go on here after those of the bets, which differ.</param>
public sealed record BankerNumbers(MainCmdType Commands, byte News, MsgEventType FirstEvent, UserOperateMessage Join, UserOperateMessage AddBankerList)
{
    public static readonly BankerNumbers Cards =
        new(MainCmdType.CMD_Main_Brolla, 200, MsgEventType.MET_Brolla_Join, UOM_Brolla_JoinRoom_Sucess, UOM_Brolla_AddBankerList_Sucess);

    public static readonly BankerNumbers Wheel =
        new(MainCmdType.CMD_Main_Dial, 205, MsgEventType.MET_Dial_Join, UOM_Dial_JoinRoom_Sucess, UOM_Dial_AddBankerList_Sucess);

    public static readonly BankerNumbers Cars =
        new(MainCmdType.CMD_Main_Car, 201, MsgEventType.MET_Car_Join, UOM_Car_JoinRoom_Sucess, UOM_Car_AddBankerList_Sucess);

    public NetCmdType Of(NetCmdType card) => (NetCmdType)((int)Commands << 8 | (int)card & 0xff);

    public MsgEventType Of(MsgEventType card) => card - MsgEventType.MET_Brolla_Join + FirstEvent;

    public UserOperateMessage Of(UserOperateMessage card) => card < UOM_Brolla_AddGlobel_Sucess
        ? card - UOM_Brolla_JoinRoom_Sucess + Join
        : card - UOM_Brolla_AddBankerList_Sucess + AddBankerList;
}
