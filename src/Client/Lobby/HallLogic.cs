using Dorvane.Client.Config;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Lobby;

/// <summary>
/// Logic of the lobby: requests a seat at a fish table from the hall, and switches to the fish room when the hall
/// grants it.
/// </summary>
public sealed class HallLogic : ILogic, ICmdHandler
{
    private readonly CmdTable m_Commands = new();
    private readonly Lifetime m_Life = new();
    private readonly Request m_SeatRequest = new();

    public HallLogic()
    {
        m_Commands.On<NetCmdJoinRoomResult>(CMD_JOIN_ROOM_RESULT, OnOldSeat);
        m_Commands.On<LC_Cmd_JoinTableResult>(CMD_LC_JoinTable, OnSeat);
        m_Commands.On<NetCmdImgChange>(CMD_CHANGE_IMG, static change =>
            HeaderManager.Instance.GetPlayerHeader(change.PlayerID, change.ImgCrcValue, static _ => { })
        );
    }

    public HallState State { get; private set; }

    private static PlayerRole Player => PlayerRole.Instance;

    /// <summary>
    /// Whether the player waits for a seat in a fish room. Rooms are identified by a byte, sub-games by other types.
    /// </summary>
    private static bool IsWaitingForRoom => Destination.Instance.Place is byte;

    public bool Init(ILogicUI logicUI, object? obj)
    {
        SceneObjMgr.Instance.SetShowType(ShowFlagType.SHOW_NONE);
        HallRunTimeInfo.Instance.Login = this;
        NetServices.Instance.CmdHandler = this;
        return true;
    }

    public void Update(float delta) { }

    public void Shutdown()
    {
        m_Life.End();
        HallRunTimeInfo.Instance.Login = null;
    }

    /// <summary>
    /// Commands wait until the switch to the lobby is complete, because one of them may lead straight on to a room.
    /// </summary>
    public bool CanProcessCmd() => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL;

    public bool Handle(NetCmdPack pack) => m_Commands.Handle(pack);

    public void StateChanged(NetState state)
    {
        if (state == NetState.NET_DISCONNECT)
            GlobalLogon.Instance.ReconnectServer();
    }

    /// <summary>
    /// Continues after a reconnect. If the hall still has a seat for the player, one message was lost: either its reply
    /// to his request, so he takes the seat now, or his own message that he leaves the table, which is sent again.
    /// </summary>
    /// <param name="obj">The seat as <see cref="JoinRoomData"/>; null if he has none.</param>
    public void Resume(object? obj)
    {
        var wantedPlace = Destination.Instance.Place;
        if (obj is JoinRoomData seat && Equals(seat.RoomID, wantedPlace))
        {
            TakeSeat(seat);
            return;
        }
        ResetHall();
        if (obj is null)
            return;
        SendLeaveTable();
        Player.OnRoleResetOtherInfo();
    }

    /// <summary>Continues in the lobby after a reconnect.</summary>
    public void ResetHall()
    {
        NetServices.Instance.CmdHandler = this;
        MsgEventHandle.HandleMsg(new tagRoleChangeEvent());
        // If the player was waiting for a seat, the request has failed: the hall's reply was lost with the old
        // connection.
        if (IsWaitingForRoom)
            EndFailedRequest();
    }

    /// <summary>
    /// Requests a seat in a fish room. If the player may not enter the room, reports the reason as a
    /// <see cref="tagJoinTableEvent"/> instead.
    /// </summary>
    public void JoinRoom(byte roomid)
    {
        var error = Player.TableManager.IsCanJoinTable(roomid, isShowErrorID: false);
        if (error != TableError.TE_Sucess)
        {
            MsgEventHandle.HandleMsg(new tagJoinTableEvent(roomid, error));
            return;
        }

        Destination.Instance.Choose(roomid, CancelRequest);
        GlobalEffectMgr.Instance.ShowLoadingMessage();
        m_SeatRequest.Begin(m_Life, ask: () => AskForSeat(roomid), late: GiveUp);
        State = HallState.HALL_JOIN_ROOM;

        static void GiveUp()
        {
            GlobalHallUIMgr.Instance.Tip("join_hall_error", 3);
            Destination.Instance.GiveUp();
        }
    }

    public void JoinMonth(byte monthID)
    {
        var isSent = Player.MonthManager.JoinMonth(monthID);
        if (!isSent)
            GlobalHallUIMgr.Instance.Tip("jointableerror", 2);
    }

    private static void SendLeaveTable() => NetServices.Instance.Send(CMD_CL_LeaveTable, new CL_Cmd_LeaveTable());

    private static void AskForSeat(byte roomid)
    {
        if (ServerSetting.Instance.IsUserOldServer)
            NetServices.Instance.Send(CMD_JOIN_ROOM, new NetCmdJoinRoom { RoomType = roomid });
        else
            NetServices.Instance.Send(CMD_CL_JoinTable, new CL_Cmd_JoinTable { bTableType = roomid });
    }

    private void OnOldSeat(NetCmdJoinRoomResult reply)
    {
        var seat = new JoinRoomData(reply.RoomID, reply.Seat, reply.LauncherType, reply.BackgroundImage, 0, 0);
        if (reply.Result != 0 && seat.IsSound())
            EnterRoom(seat);
        else
            EndFailedRequest();
    }

    private void OnSeat(LC_Cmd_JoinTableResult reply)
    {
        SDKFirebase.Instance.EventLevelStart("Gillo3D");
        var isOfGivenUpRequest = Destination.Instance.TakeLate(reply.bTableTypeID);
        if (!reply.Result)
        {
            if (!isOfGivenUpRequest)
                ReportRefusal();
            return;
        }
        if (!IsNoLongerWanted(reply.bTableTypeID))
        {
            TakeSeat(new(reply));
            return;
        }
        // Leaves the table again, in case the hall has granted the seat although it was told that the player gave it
        // up. Not while he waits for another seat, which he would lose.
        if (!IsWaitingForRoom)
            SendLeaveTable();
    }

    /// <summary>
    /// Whether a granted seat is no longer wanted: the player has given up the room, or the seat is for a contest while
    /// he waits for another room.
    /// </summary>
    private static bool IsNoLongerWanted(byte room)
    {
        if (Destination.Instance.IsGivenUp(room))
            return true;
        var waitsForOther = Destination.Instance.Place is byte wanted && wanted != room;
        return waitsForOther && RoleMonth.IsHeldIn(room);
    }

    private void TakeSeat(JoinRoomData seat)
    {
        if (!seat.IsSound())
        {
            // The client can't use this seat, so the player gives it back.
            SendLeaveTable();
            ReportRefusal();
            return;
        }

        GlobalHallUIMgr.Instance.CloseWindows();
        MsgEventHandle.Tell(UOM_Table_JoinTable_Sucess);
        Player.RoleMe.SetTableTypeID(seat.RoomID);
        // This seat answers a request for a room, even if the room's number differs: some halls assign another room
        // than the requested one. If the player was waiting for a sub-game instead, he gives it up, so that a late
        // reply doesn't take him there.
        if (IsWaitingForRoom)
            Destination.Instance.End();
        else
            Destination.Instance.GiveUp();
        // Removes players of an earlier table, whom the hall may have reported after this player had left it.
        Player.TableManager.ClearTableInfo();
        Player.RoleGameData.OnHandleRoleJoinTable();
        EnterRoom(seat);
        GlobalHallUIMgr.Instance.payPositionId = seat.RoomID;
        Player.RoleLottery.LoadRoomLottery(seat.RoomID);
    }

    /// <summary>
    /// Switches to the fish room. The table sends its first commands at once; without a handler, they stay in the queue
    /// until the room is loaded.
    /// </summary>
    private static void EnterRoom(JoinRoomData seat)
    {
        NetServices.Instance.CmdHandler = null;
        LogicManager.Instance.Forward(seat);
    }

    private void ReportRefusal()
    {
        MsgEventHandle.Tell(UOM_Table_JoinTable_Failed_7);
        EndFailedRequest();
    }

    /// <summary>Tells the hall that the player no longer wants the seat that he has requested.</summary>
    private void CancelRequest()
    {
        SendLeaveTable();
        EndFailedRequest();
    }

    private void EndFailedRequest()
    {
        m_SeatRequest.End();
        // A refusal may arrive twice. By then the player may be waiting for a sub-game, which must go on.
        if (IsWaitingForRoom)
            Destination.Instance.End();
        State = HallState.HALL_JOIN_FAILED;
        GlobalEffectMgr.Instance.CloseLoadingMessage();
    }
}
