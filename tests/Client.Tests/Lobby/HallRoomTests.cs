/*
 * Tests the lobby from the player's side while the test itself answers for the hall. Enter opens
 * the lobby, after which a test asks for a seat by taps, keys or Hall.JoinRoom, and Answer or
 * m_Role.Receive brings the reply. Much of it concerns replies that are late, refused, invalid or
 * meant for another room: the lobby must then stay usable and give back a seat that the player no
 * longer wants. Tests that need a scene put Seat into the global logic mapping, to catch the seat
 * data without loading a real game.
 */
using System.Text.Json.Nodes;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.Games;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Input;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Tests.Lobby;

/// <summary>The lobby, with a test that plays the hall.</summary>
public sealed class HallRoomTests : IDisposable
{
    /// <summary>
    /// The room in which a contest gives its seats. It becomes the player's destination after
    /// CallToContest.
    /// </summary>
    private const byte ContestRoom = 4;

    private readonly TestRole m_Role;

    public HallRoomTests()
    {
        var record = new tagRoleInfo
        {
            dwUserID = 7,
            NickName = "Nemo",
            dwGlobeNum = 30_000,
            dwCurrencyNum = 100,
        };
        // Bit 0 unlocks the first rate, so room 0 is open while room 1 stays locked. The tests for
        // locked rooms depend on this.
        int256Function.SetBitStates(record.RateValue, 0, true);
        m_Role = new(record);
    }

    /// <summary>
    /// Is null until Enter has opened the lobby, so a test must call that first.
    /// </summary>
    private static HallLogic Hall => HallRunTimeInfo.Instance.Login!;

    private static bool IsLoading => GlobalEffectMgr.Instance.Message.MessageLoading;

    public void Dispose() => m_Role.Dispose();

    [Fact]
    public void A_locked_room_says_what_it_asks_for_and_an_open_one_asks_the_hall()
    {
        Enter();
        Tap("Gillo3D");
        Tap("RoomList/1");
        Assert.Contains("costs 20 gold", m_Role.Box);
        Assert.False(IsLoading);
        // The locked room opens a question and sends nothing, so the lobby is still waiting for a
        // choice.
        Assert.Equal(HallState.HALL_WAIT, Hall.State);

        // Closes the question, so that it doesn't cover the next room.
        GlobalEffectMgr.Instance.ShutDownMsgBox();
        Tap("RoomList/0");
        Assert.Equal(0, m_Role.FindSent<CL_Cmd_JoinTable>().bTableType);
        Assert.True(IsLoading);

        // Result is false by default, so an empty reply is a refusal.
        Answer(new LC_Cmd_JoinTableResult());
        Assert.Equal(HallState.HALL_JOIN_FAILED, Hall.State);
        Assert.False(IsLoading);
        Assert.Equal(StringTable.Instance.GetString("UOM_Table_JoinTable_Failed_7"), m_Role.Tip);
    }

    [Fact]
    public void A_link_that_breaks_while_the_hall_is_asked_leaves_no_loading_box()
    {
        Enter();
        Hall.JoinRoom(0);
        Assert.True(IsLoading);
        // Takes the part of the broken link: the client goes back to the lobby with its request
        // still unanswered.
        LogicManager.Instance.SkipToHall();
        Assert.False(IsLoading);
    }

    [Fact]
    public void A_hall_that_never_gives_a_seat_nor_refuses_one_leaves_the_lobby_to_the_player()
    {
        Enter();
        Hall.JoinRoom(0);
        // Ends as soon as the client gives up, and after 30 seconds at the latest.
        for (var second = 0; second < 30 && IsLoading; second++)
        {
            // Without this, the link itself could break, and the loading box would close for
            // another reason than the missing answer.
            m_Role.KeepLink();
            m_Role.Client.Step(seconds: 1);
        }
        Assert.False(IsLoading);
        Assert.Equal(StringTable.Instance.GetString("join_hall_error"), m_Role.Tip);
    }

    /// <summary>
    /// The player has been told that the hall doesn't answer, and may be doing something else by now.
    /// </summary>
    [Fact]
    public void A_seat_that_comes_too_late_is_given_back()
    {
        Enter();
        Hall.JoinRoom(0);
        for (var second = 0; second < 30 && IsLoading; second++)
        {
            m_Role.KeepLink();
            m_Role.Client.Step(seconds: 1);
        }
        // FindSent moves on past what it returns. This finds the request sent when the waiting
        // ended, and the one after Answer finds a second, sent for the late seat.
        m_Role.FindSent<CL_Cmd_LeaveTable>();
        Answer(new LC_Cmd_JoinTableResult { Result = true, bTableTypeID = 0, LauncherType = 0x80 });
        m_Role.FindSent<CL_Cmd_LeaveTable>();
        // Twenty frames give a wrongly accepted seat time to start the scene.
        m_Role.Client.Step(20);
        Assert.Equal(LogicType.LOGIC_HALL, LogicManager.Instance.ActiveLogicType);
    }

    /// <summary>
    /// The player accepts the call to his contest, and chooses another room before the hall has given him the contest's
    /// seat.
    /// </summary>
    [Fact]
    public void A_contests_seat_is_passed_over_by_who_waits_for_another_room()
    {
        JoinRoomData? seat = null;
        // The first Seat reports what the scene is started with. The second serves as its user
        // interface, where take isn't called.
        LogicFlowManager.Instance.ms_LogicMapping[(int)LogicType.LOGIC_SCENE] = new(
            ResType.SceneRes,
            () => new Seat(at => seat = at),
            () => new Seat(_ => { })
        );
        Enter();
        // The room is chosen after the contest, so room 0 is the destination when the contest's
        // seat arrives.
        CallToContest();
        Hall.JoinRoom(0);
        Answer(new LC_Cmd_JoinTableResult { Result = true, bTableTypeID = ContestRoom, LauncherType = 0x80 });
        // The contest's seat hasn't ended the waiting; the seat in room 0 still has to come.
        Assert.True(IsLoading);
        Answer(new LC_Cmd_JoinTableResult { Result = true, bTableTypeID = 0, LauncherType = 0x80 });
        m_Role.Client.StepUntil(() => seat is not null, "the scene");
        Assert.Equal(0, seat!.RoomID);
    }

    /// <summary>
    /// Some halls fill in only the refusal itself, and leave the room's number at 0. The player has given up the first
    /// room, so the first of two refusals belongs to that one.
    /// </summary>
    [Fact]
    public void A_refusal_that_names_no_room_ends_the_waiting_for_another_one()
    {
        Enter();
        Hall.JoinRoom(0);
        CallToContest();
        // Both refusals carry room 0, so the number can't tell them apart. The client has to
        // count: this one settles the request for room 0 and leaves the contest as destination.
        Answer(new LC_Cmd_JoinTableResult());
        Assert.Equal(ContestRoom, Destination.Instance.Place);
        Answer(new LC_Cmd_JoinTableResult());
        Assert.Null(Destination.Instance.Place);
    }

    [Fact]
    public void A_contest_that_never_answers_is_waited_for_no_longer_than_a_room()
    {
        Enter();
        CallToContest();
        // Confirms that the hall was really asked, so the silence that follows is the hall's.
        m_Role.FindSent<CL_Cmd_JoinMonth>();
        for (var second = 0; second < 20 && Destination.Instance.Place is not null; second++)
        {
            m_Role.KeepLink();
            m_Role.Client.Step(seconds: 1);
        }
        Assert.Equal(StringTable.Instance.GetString("join_hall_error"), m_Role.Tip);
        // The seat is given up even though none was granted, since the hall may still assign it.
        m_Role.FindSent<CL_Cmd_LeaveTable>();
    }

    /// <summary>
    /// The table sends commands before the scene has loaded. They have to wait until the scene can handle them.
    /// </summary>
    [Fact]
    public void An_accepted_player_takes_his_seat_and_nobody_eats_the_tables_first_words()
    {
        JoinRoomData? seat = null;
        LogicFlowManager.Instance.ms_LogicMapping[(int)LogicType.LOGIC_SCENE] = new(
            ResType.SceneRes,
            () => new Seat(at => seat = at),
            () => new Seat(_ => { })
        );
        Enter();
        Answer(new LC_Cmd_JoinTableResult
        {
            Result = true,
            bTableTypeID = 0,
            SeatID = 2,
            LauncherType = 0x81,
            BackgroundImage = 3,
            RateIndex = 4,
            Energy = 500,
        });
        // With no handler set, commands from the table stay in the queue until the scene takes
        // over.
        Assert.Null(NetServices.Instance.CmdHandler);
        // The table's number is known at once, before the scene has loaded.
        Assert.Equal(0, m_Role.Me.GetTableTypeID());
        m_Role.Client.StepUntil(() => seat is not null, "the scene");
        // The values are room, seat, launcher, background, rate and energy, in this order. They
        // all differ, so a mix-up would show.
        Assert.Equal(new(0, 2, 0x81, 3, 4, 500), seat);
    }

    /// <summary>The hall can call a player to his contest while he is in another game.</summary>
    [Fact]
    public void Who_is_seated_out_of_a_game_finds_the_table_free_and_pays_as_one_who_sits_there()
    {
        LogicFlowManager.Instance.ms_LogicMapping[(int)LogicType.LOGIC_SCENE] = new(
            ResType.SceneRes,
            () => new Seat(_ => { }),
            () => new Seat(_ => { })
        );
        var game = new TestGame();
        GlobalHallUIMgr.Instance.GameLogicMgr.Add(game);
        Enter();
        game.OpenUI(OpenUIStyle.None);
        // The game and this window are both open when the seat arrives, and both must be gone in
        // the scene.
        GlobalHallUIMgr.Instance.ShowVipWnd();
        Answer(new LC_Cmd_JoinTableResult { Result = true, bTableTypeID = 1 });
        m_Role.Client.StepUntil(static () => LogicManager.Instance.IsPlaying, "the scene");
        Assert.Equal((false, 1u), (game.IsShow(), GlobalHallUIMgr.Instance.payPositionId));
        Assert.Null(m_Role.Client.Stage.Find("VipPrivilege"));
    }

    /// <summary>
    /// Each row has one value out of range and leaves the other two at 0, which is valid, so each
    /// limit is tested by itself.
    /// </summary>
    [Theory, InlineData(9, 0, 0), InlineData(0, 4, 0), InlineData(0, 0, 99)]
    public void A_seat_that_does_not_exist_leaves_the_player_in_the_lobby(byte room, byte seat, byte rate)
    {
        Enter();
        Answer(new LC_Cmd_JoinTableResult
        {
            Result = true,
            bTableTypeID = room,
            SeatID = seat,
            LauncherType = 0x80,
            RateIndex = rate,
        });
        m_Role.FindSent<CL_Cmd_LeaveTable>();
        m_Role.Client.Step(20);
        Assert.Equal(LogicType.LOGIC_HALL, LogicManager.Instance.ActiveLogicType);
        // The lobby goes on handling commands. An accepted seat would have left the handler empty
        // instead.
        Assert.Same(Hall, NetServices.Instance.CmdHandler);
    }

    /// <summary>Otherwise the other players would still see him at their table.</summary>
    [Fact]
    public void Who_has_left_a_room_while_his_link_was_broken_stays_and_says_so_again()
    {
        Enter();
        // The hall reports a seat that it has kept, but the player isn't waiting for one, so the
        // client must leave the table once more.
        m_Role.Receive(NetCmdType.CMD_LC_AccountLogonToScreen, new LC_Cmd_AccountLogonToScreen
        {
            RandID = 9,
            SeatID = 2,
            LauncherType = 0x81,
            RateIndex = 4,
        });
        m_Role.FindSent<CL_Cmd_LeaveTable>();
        m_Role.Client.Step(20);
        Assert.Equal(LogicType.LOGIC_HALL, LogicManager.Instance.ActiveLogicType);
    }

    /// <summary>
    /// Covers both ways of waiting: for a room that the player chose and for a contest that called
    /// him.
    /// </summary>
    [Theory, InlineData(0), InlineData(ContestRoom)]
    public void A_player_who_waited_for_the_seat_that_the_hall_has_kept_sits_there(byte room)
    {
        JoinRoomData? seat = null;
        LogicFlowManager.Instance.ms_LogicMapping[(int)LogicType.LOGIC_SCENE] = new(
            ResType.SceneRes,
            () => new Seat(at => seat = at),
            () => new Seat(_ => { })
        );
        Enter();
        if (room == ContestRoom)
            CallToContest();
        else
            Hall.JoinRoom(room);
        m_Role.Receive(NetCmdType.CMD_LC_AccountLogonToScreen, new LC_Cmd_AccountLogonToScreen
        {
            RandID = 9,
            bTableTypeID = room,
            SeatID = 2,
            LauncherType = 0x81,
            RateIndex = 4,
        });
        m_Role.Client.StepUntil(() => seat is not null, "the scene");
        // This command sets neither background nor energy, so both arrive as 0.
        Assert.Equal(new(room, 2, 0x81, 0, 4, 0), seat);
    }

    [Fact]
    public void The_lobby_can_be_played_with_the_keyboard_alone()
    {
        Enter();
        // The keyboard starts on the control that opens the list of games, without any arrow key
        // before it.
        Press(Key.Enter);
        Assert.NotNull(m_Role.Client.Stage.Find("Entries"));
        Press(Key.Right, Key.Enter);
        Assert.NotNull(m_Role.Client.Stage.Find("RoomList"));
        Assert.Null(m_Role.Client.Stage.Find("Entries"));

        // Three steps down lead from the rooms to the control that goes back to the games.
        Press(Key.Down, Key.Down, Key.Down, Key.Enter);
        Assert.NotNull(m_Role.Client.Stage.Find("Entries"));
        Assert.Null(m_Role.Client.Stage.Find("RoomList"));
    }

    /// <summary>
    /// Uses only the keyboard. The second of two quick presses of Enter must not answer the question that the first one
    /// has opened.
    /// </summary>
    [Fact]
    public void A_rate_that_the_player_buys_opens_its_room_at_once()
    {
        Enter();
        // The last two presses move to room 1, whose lock shows that its rate has not been bought.
        Press(Key.Right, Key.Enter, Key.Right, Key.Right);
        Assert.NotNull(m_Role.Client.Stage.Find("RoomList/1/LockSprite"));
        // The first Enter opens the question and the second must leave it open, so the box can
        // still be read below.
        Press(Key.Enter, Key.Enter);
        Assert.Contains("20", m_Role.Box);
        // Moves to the answer that buys, and confirms it.
        Press(Key.Right, Key.Enter);
        var wish = m_Role.FindSent<CL_Cmd_ChangeRoleRateValue>();

        // Rates are unlocked from the bottom up to the wished one: a RateIndex of 3 would set bits
        // 0 to 3. The hall sends the whole set, not just the new bit.
        var rates = new int256();
        for (var rate = 0u; rate <= wish.RateIndex; rate++)
            int256Function.SetBitStates(rates, rate, true);
        m_Role.Receive(
            NetCmdType.CMD_LC_ChangeRoleRateValue,
            new LC_Cmd_ChangeRoleRateValue { RateValue = rates, OpenRateIndex = wish.RateIndex }
        );
        m_Role.Client.Step();
        Assert.Null(m_Role.Client.Stage.Find("RoomList/1/LockSprite"));
        Press(Key.Right, Key.Right, Key.Enter);
        // The same room that asked for a purchase before now sends a request for a seat.
        Assert.Equal(1, m_Role.FindSent<CL_Cmd_JoinTable>().bTableType);
    }

    [Fact]
    public void The_server_says_which_games_stand_first_and_tiles_without_one_are_gone()
    {
        // Games 0 and 4 exist, and 77 doesn't, so it must leave no tile behind.
        ServerSetting.Instance.ServerConfig = new JsonObject { ["minigamesSort"] = "0,4,77" };
        Enter();
        // Intersect keeps the order of the texts on the screen, so this checks the order of the
        // two games and the absence of the others together.
        Assert.Equal(
            ["Card Duel", "Ocean Reels"],
            m_Role.Client.Player.Texts("Entries").Intersect(["Card Duel", "Ocean Reels", "Penguin Run", "Gem Vault"])
        );
        Tap("Entries/MiniGame_4");
        m_Role.FindSent<CM_Pkt_PloomRoleJoinTable>();
    }

    [Fact]
    public void What_the_player_owns_counts_before_he_has_opened_his_bag()
    {
        Enter();
        m_Role.FindSent<CL_Cmd_GetUserItem>();
        // After a reconnect, the client requests the bag again.
        m_Role.Role.OnRoleResetOtherInfo();
        // The first request has already been passed by FindSent, so this one must be new.
        m_Role.FindSent<CL_Cmd_GetUserItem>();
    }

    [Fact]
    public void The_buttons_tell_of_letters_that_wait_and_ask_for_no_name_twice()
    {
        m_Role.Receive(NetCmdType.CMD_LC_LoadUserEntity, new LC_Cmd_LoadUserEntity { UserEntityInfo = new() });
        Enter();
        Assert.Null(m_Role.Client.Stage.Find("Friend/Warning"));
        // A letter from player 9 is waiting, which puts the warning on the friends button.
        m_Role.Receive(
            NetCmdType.CMD_LC_LoadAllCharInfo,
            new LC_Cmd_LoadAllCharInfo { States = 3, Array = [new() { SrcUserID = 9 }] }
        );
        Assert.NotNull(m_Role.Client.Stage.Find("Friend/Warning"));

        Assert.NotNull(m_Role.Client.Stage.Find("Extras/BindPhone"));
        // Once the hall has reported a real name, the button that asks for it has done its work
        // and disappears.
        m_Role.Receive(NetCmdType.LC_Cmd_RealnameAuth, new LC_Pkt_RealnameAuth { szRealname = "Nemo" });
        Assert.Null(m_Role.Client.Stage.Find("Extras/BindPhone"));
    }

    /// <summary>
    /// The role has received no items, so sending fails in the client. The window must stay open
    /// with the text, so that the player needn't type it again.
    /// </summary>
    [Fact]
    public void Who_has_no_horn_is_told_so_and_keeps_his_words()
    {
        GlobalHallUIMgr.Instance.ShowBugleWnd();
        m_Role.Client.Player.Step(0.5f);
        m_Role.Client.Player.Type("ahoy");
        m_Role.Client.Player.Press(Key.Enter);
        Assert.Equal(StringTable.Instance.GetString("UOM_Message_SendMessage_Failed_2"), m_Role.Tip);
        m_Role.Client.Player.Step(0.5f);
        Assert.Contains(m_Role.Client.Stage.Find("ShopSysWndUI7")!.All<TextField>(), static field =>
            field.Text == "ahoy"
        );
    }

    [Fact]
    public void Who_presses_twice_blows_one_horn()
    {
        var system = FishConfig.Instance.m_SystemConfig;
        // Nine horns are enough for two messages, so a shortage can't be what stops the second
        // press.
        m_Role.Receive(NetCmdType.CMD_LC_AddUserItem, new LC_Cmd_AddUserItem
        {
            ItemInfo = new() { ItemOnlyID = 1, ItemID = system.SendMessageItemID, ItemSum = 9 },
        });
        GlobalHallUIMgr.Instance.ShowBugleWnd();
        m_Role.Client.Player.Step(0.5f);
        m_Role.Client.Player.Type("ahoy");
        m_Role.Client.Player.Press(Key.Enter);
        m_Role.Client.Player.Press(Key.Enter);
        // The window is closing: its button is still visible, but no longer reacts.
        Assert.Contains(
            "can't be touched",
            Assert.Throws<InvalidOperationException>(() => m_Role.Client.Player.Tap("ShopSysWndUI7/1")).Message
        );

        // Sends a second message as a marker. If the second Enter had sent ahoy again, the next
        // message found would be that one and not land.
        m_Role.Role.RoleMessage.SendMessageToServer("land", 0, 1, 1);
        Assert.EndsWith("ahoy", m_Role.FindSent<CL_Cmd_SendMessage>().Message);
        Assert.EndsWith("land", m_Role.FindSent<CL_Cmd_SendMessage>().Message);
    }

    /// <summary>
    /// Hands the reply straight to the lobby's logic, so the lobby must be open. The assertion
    /// checks that the lobby has taken the command as its own.
    /// </summary>
    private static void Answer(LC_Cmd_JoinTableResult reply)
    {
        reply.SetCmdType(NetCmdType.CMD_LC_JoinTable);
        Assert.True(Hall.Handle(new() { cmd = reply }));
    }

    /// <summary>Signs the player up for a contest that has begun, and asks the hall for a seat in it.</summary>
    private void CallToContest()
    {
        const byte contest = 1;
        // The clock and the level must be set before JoinMonth, which depends on the contest
        // having begun and on the player being admitted. Its result is asserted, so a contest that
        // can't be joined fails here and not later in the test.
        SystemTime.Instance.SetSystemTime(24, 2, 29, 14, 5, 0);
        m_Role.Me.SetLevel(5);
        m_Role.Receive(NetCmdType.CMD_LC_SignUpMonthSucess, new LC_Cmd_SignUpMonthSucess { MonthID = contest });
        Assert.True(PlayerRole.Instance.MonthManager.JoinMonth(contest));
    }

    /// <summary>
    /// Waits after the tap, because a quick second press at the same point is ignored if another
    /// window has opened there.
    /// </summary>
    private void Tap(string path)
    {
        m_Role.Client.Player.Tap(path);
        m_Role.Client.Player.Step(0.4f);
    }

    /// <summary>
    /// Leaves 0.3 seconds after a key, so that a window it opens can take the next one. Two presses
    /// of Enter still count as quick at this pace.
    /// </summary>
    private void Press(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
        {
            m_Role.Client.Player.Press(key);
            m_Role.Client.Player.Step(0.3f);
        }
    }

    /// <summary>
    /// Returns when the lobby is ready for input. Commands that should be known beforehand have to
    /// be received before this call.
    /// </summary>
    private void Enter()
    {
        // Prevents greetings from opening over the lobby.
        GlobalHallUIMgr.Instance.CheckopenuI = 9;
        LogicManager.Instance.Forward(null);
        m_Role.Client.StepUntil(() => HallRunTimeInfo.Instance.IsReady, "the lobby");
    }

    /// <summary>
    /// Stands in for a scene and its user interface. The overload of Init that gets an ILogicUI
    /// passes the seat data to take, while the other ignores its data. Both return true, so the
    /// change of scene succeeds.
    /// </summary>
    private sealed class Seat(Action<JoinRoomData> take) : ILogic, ILogicUI
    {
        public bool Init(ILogicUI logicUI, object? obj)
        {
            take((JoinRoomData)obj!);
            return true;
        }

        public bool Init(ILogic logic, object? obj) => true;

        public void Update(float delta) { }

        public void Shutdown() { }
    }
}
