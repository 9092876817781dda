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

/// <summary>The player is in the lobby: asks the hall for a seat at a fish table and goes there with the answer.</summary>
public sealed class HallLogic : ILogic, ICmdHandler
{
    private readonly CmdTable m_Commands = new();
    private readonly Lifetime m_Stay = new();
    private readonly Request m_Seat = new();

    public HallLogic()
    {
        m_Commands.On<NetCmdJoinRoomResult>(CMD_JOIN_ROOM_RESULT, OnOldSeat);
        m_Commands.On<LC_Cmd_JoinTableResult>(CMD_LC_JoinTable, OnSeat);
        m_Commands.On<NetCmdImgChange>(CMD_CHANGE_IMG, static change =>
            HeaderManager.Instance.GetPlayerHeader(change.PlayerID, change.ImgCrcValue, static _ => { }));
    }

    public HallState State { get; private set; }

    private static PlayerRole Player => PlayerRole.Instance;

    public bool Init(ILogicUI logicUI, object? obj)
    {
        SceneObjMgr.Instance.SetShowType(ShowFlagType.SHOW_NONE);
        HallRunTimeInfo.Instance.Login = this;
        NetServices.Instance.CmdHandler = this;
        return true;
    }

    public void Update(float delta)
    {
    }

    public void Shutdown()
    {
        m_Stay.End();
        HallRunTimeInfo.Instance.Login = null;
    }

    /// <summary>What has waited while the lobby was built may lead on into a room.</summary>
    public bool CanProcessCmd() => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_HALL;

    public bool Handle(NetCmdPack pack) => m_Commands.Handle(pack);

    public void StateChanged(NetState state)
    {
        if (state == NetState.NET_DISCONNECT)
            GlobalLogon.Instance.ReconnectServer();
    }

    /// <summary>
    /// The player is back after a lost link. Where the hall has a seat for him, either its answer was lost, or his word that he leaves: that is said again.
    /// </summary>
    public void Resume(object? obj)
    {
        if (obj is JoinRoomData seat && Equals(seat.RoomID, Destination.Instance.Place))
        {
            Sit(seat);
            return;
        }
        ResetHall();
        if (obj is null)
            return;
        Leave();
        Player.OnRoleResetOtherInfo();
    }

    /// <summary>The player is back after a lost link, and still here.</summary>
    public void ResetHall()
    {
        NetServices.Instance.CmdHandler = this;
        MsgEventHandle.HandleMsg(new tagRoleChangeEvent());
        // The answer went down with the old link.
        if (Destination.Instance.Place is byte)
            Fail();
    }

    /// <summary>Asks for a seat, unless the player is told at once why he can't have one.</summary>
    public void JoinRoom(byte roomid)
    {
        var error = Player.TableManager.IsCanJoinTable(roomid, false);
        if (error != TableError.TE_Sucess)
        {
            MsgEventHandle.HandleMsg(new tagJoinTableEvent(roomid, error));
            return;
        }

        Destination.Instance.Choose(roomid, GiveBack);
        GlobalEffectMgr.Instance.ShowLoadingMessage();
        m_Seat.Begin(m_Stay, () => AskForSeat(roomid), () =>
        {
            GlobalHallUIMgr.Instance.Tip("join_hall_error", 3);
            Destination.Instance.GiveUp();
        });
        State = HallState.HALL_JOIN_ROOM;
    }

    public void JoinMonth(byte monthID)
    {
        if (!Player.MonthManager.JoinMonth(monthID))
            GlobalHallUIMgr.Instance.Tip("jointableerror", 2);
    }

    private static void Leave() => NetServices.Instance.Send(CMD_CL_LeaveTable, new CL_Cmd_LeaveTable());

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
            Enter(seat);
        else
            Fail();
    }

    private void OnSeat(LC_Cmd_JoinTableResult reply)
    {
        SDKFirebase.Instance.EventLevelStart("Gillo3D");
        var isOfOldWish = Destination.Instance.TakeLate(reply.bTableTypeID);
        if (reply.Result ? IsLate(reply.bTableTypeID) : isOfOldWish)
        {
            // The hall has heard that he doesn't come, but may have been slow. Who waits for another seat would lose that one if he said it again.
            if (reply.Result && Destination.Instance.Place is not byte)
                Leave();
        }
        else if (reply.Result)
        {
            Sit(new(reply));
        }
        else
        {
            Refuse();
        }
    }

    /// <summary>He has given that seat up, or a contest has one for him while he waits for another room.</summary>
    private static bool IsLate(byte room) =>
        Destination.Instance.IsGivenUp(room) || Destination.Instance.Place is byte wished && wished != room && RoleMonth.IsHeldIn(room);

    private void Sit(JoinRoomData seat)
    {
        if (!seat.IsSound())
        {
            // The hall has seated the player where he can't go.
            Leave();
            Refuse();
            return;
        }

        GlobalHallUIMgr.Instance.CloseWindows();
        MsgEventHandle.Tell(UOM_Table_JoinTable_Sucess);
        Player.RoleMe.SetTableTypeID(seat.RoomID);
        // Some halls give him another room than he has asked for.
        if (Destination.Instance.Place is not byte)
            Destination.Instance.GiveUp();
        Destination.Instance.End();
        // The hall may have told of a table that he had left.
        Player.TableManager.ClearTableInfo();
        Player.RoleGameData.OnHandleRoleJoinTable();
        Enter(seat);
        GlobalHallUIMgr.Instance.payPositionId = seat.RoomID;
        Player.RoleLottery.LoadRoomLottery(seat.RoomID);
    }

    /// <summary>The table speaks at once. Its words wait for the scene, but only as long as nobody else listens.</summary>
    private static void Enter(JoinRoomData seat)
    {
        NetServices.Instance.CmdHandler = null;
        LogicManager.Instance.Forward(seat);
    }

    private void Refuse()
    {
        MsgEventHandle.Tell(UOM_Table_JoinTable_Failed_7);
        Fail();
    }

    /// <summary>He waits no longer.</summary>
    private void GiveBack()
    {
        Leave();
        Fail();
    }

    private void Fail()
    {
        m_Seat.End();
        // A refusal that comes twice finds him on his way into a game.
        if (Destination.Instance.Place is byte)
            Destination.Instance.End();
        State = HallState.HALL_JOIN_FAILED;
        GlobalEffectMgr.Instance.CloseLoadingMessage();
    }
}
