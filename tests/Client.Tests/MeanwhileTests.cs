/*
 * Plays a client against a local hall and disturbs it in the middle of a game. Five tests hand
 * their disturbance to Interrupt, which enters each game in turn, queues for the bank where there
 * is one, lets the disturbance happen, and then checks that lobby, gold and error count are in
 * order. The other four play through one situation each. BreakLink cuts and restores the
 * connection, and Say reaches the hall without using it. The tests share the client's singletons
 * and m_Trip, and m_Table tells a disturbance whether the player is queueing.
 */
using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.Games.Banker;
using Dorvane.Client.Lobby;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.Client.Tests.LogOn;
using Dorvane.Engine.Input;
using Dorvane.LocalHall.Games.Banker;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>
/// While the player is in a game, something else happens. He must be able to go on afterwards, whatever the game and
/// the interruption are.
/// </summary>
public sealed class MeanwhileTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test, so each one has its own journey, which Dispose
    /// ends.
    /// </summary>
    private readonly Journey m_Trip = new(hasTables: true);

    /// <summary>
    /// The game in which the player has paid for the first position in the queue of bankers. Null if the current game
    /// has no banker, or the player has left the queue.
    /// </summary>
    private RoleBanker? m_Table;

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    public void Dispose() => m_Trip.Dispose();

    [Fact]
    public Task A_link_breaks_and_is_restored() => Interrupt(BreakLink);

    [Fact]
    public Task The_machine_sleeps_so_long_that_the_hall_takes_him_for_gone() =>
        Interrupt(async () =>
        {
            // Servers and client have to move by the same time. Only then is the client told how
            // long it slept.
            var slept = TimeSpan.FromSeconds(30);
            m_Trip.Servers.Running.Skip(slept);
            m_Trip.Client.Host.Time.Step(slept);
            SceneMain.Instance.OnSlept(slept);
            // The client takes some seconds to notice that its connection is gone.
            await m_Trip.Skip(6);
            await m_Trip.SkipUntil(IsBack, "the way back");
            // In a game with a banker, the client may ask the player whether he wants to play on.
            if (m_Trip.Client.Stage.Find("ReconnectOrLogon/Reconnect") is { Visible: true })
                m_Trip.Tap("ReconnectOrLogon/Reconnect");
        });

    [Fact]
    public Task He_is_called_into_a_fish_room() =>
        Interrupt(async () =>
        {
            Windows.GameLogicMgr.CallAway(static () => HallRunTimeInfo.Instance.Login!.JoinRoom(0));
            // A player who queues to be the banker is asked first whether he wants to leave.
            if (m_Table is not null)
            {
                await m_Trip.Skip(1);
                m_Trip.Tap("Inner_MessageWind/Box/Face2/2");
            }
            // He has given up his place. With null here, the wait for a place or a refund in
            // Interrupt ends at once, and payPositionId below shows that no paid position is left.
            m_Table = null;
            await m_Trip.SkipUntil(static () => SceneRuntime.SceneLogic is { InitCompletion: true }, "the room");
            Assert.False(WndManager.Instance.HasTopWnd, $"The cannon is dead: {m_Trip.Tip}");
            Assert.Equal(0u, Windows.payPositionId);
        });

    [Fact]
    public Task Other_games_let_him_in_too_late() =>
        Interrupt(async () =>
        {
            // Join is called on each game that isn't shown, as if its admission came only now.
            // There must still be just one open game afterwards.
            foreach (var game in Games.Where(static game => !game.IsShow()))
                game.Join();
            await m_Trip.Skip(1);
            Assert.Single(Windows.GameLogicMgr.Open);
        });

    [Fact]
    public Task He_is_logged_off_and_comes_again() =>
        Interrupt(async () =>
        {
            // m_Table is kept, so Interrupt still demands that he has his place in line or his
            // gold back after logging on again.
            NetServices.Instance.LogOff!();
            await m_Trip.SkipUntil(() => m_Trip.IsAtLogOn, "the log-on screen");
            Assert.Empty(Windows.GameLogicMgr.Open);
            await m_Trip.Skip(0.5f);
            m_Trip.Client.Player.Press(Key.Enter);
            await m_Trip.ArriveInLobby();
        });

    [Fact]
    public async Task A_game_that_was_asked_for_while_the_link_was_down_opens_when_it_is_back()
    {
        await m_Trip.EnterAsGuest();
        // The hall has to be silent before Enter, so that the request gets no answer. BreakLink
        // then waits for the client to notice, and ends the silence.
        m_Trip.Hall.Faults.Silent = true;
        Windows.GameLogicMgr.Enter(GameKind.GameKind_PloomReels);
        await m_Trip.Skip(1);
        await BreakLink();
        await m_Trip.Skip(1);
        Assert.Single(Windows.GameLogicMgr.Open);
    }

    [Fact]
    public async Task A_chest_ends_and_a_red_packet_is_opened_while_the_link_breaks()
    {
        await m_Trip.EnterAsGuest();
        var hall = m_Trip.Hall;
        var lottery = PlayerRole.Instance.RoleLottery;
        var chests = PlayerRole.Instance.ChestManager;
        var switches = hall.Rooms.Switches;
        switches.EveryHitCatches = true;
        switches.IsLucky = true;
        switches.MostBots = 0;
        HallRunTimeInfo.Instance.Login!.JoinRoom(0);
        await m_Trip.SkipUntil(
            () => SceneRuntime.SceneLogic is { InitCompletion: true } && lottery.GetLoadRoomLotteryInfoPercent() == 100,
            "the room"
        );
        await CatchChest();
        await m_Trip.SkipUntil(static () => !SceneRuntime.BulletMgr!.Bullets.Any(), "the end of his shots");
        await m_Trip.Skip(1);

        // Nothing gets through any more, but Say passes commands directly to the hall: it handles them, and the client
        // doesn't receive the replies.
        var chest = chests.GetNowActionChest()!.ChestOnlyID;
        hall.Faults.Silent = true;
        // The hall closes the current chest and the 49 IDs after it. The cast to byte wraps round:
        // from 230, the IDs run to 255 and then from 0 to 23.
        await Say(
            PlayerRole.Instance.RoleMe.GetUserID(),
            [
                (CL_Cmd_TakeRoomLotteryReward, new CL_Pkt_TakeRoomLotteryReward()),
                .. Enumerable
                    .Range(chest, 50)
                    .Select(static next =>
                        (CMD_CL_CloseChest, (NetCmdBase)new CL_Cmd_CloseChest { ChestOnlyID = (byte)next })
                    ),
            ]
        );
        switches.IsLucky = false;
        await BreakLink();
        await m_Trip.SkipUntil(
            () => chests.GetNowActionChest() is null && lottery.GetLoadRoomLotteryInfoPercent() == 0,
            "the end of both"
        );
        // The reply to the reward command was lost, so the client can agree with the hall only if
        // it gets the new medal count after its return.
        Assert.Equal(
            hall.Accounts.Find(PlayerRole.Instance.RoleMe.GetUserID())!.Role.dwMedalNum,
            PlayerRole.Instance.RoleMe.GetMedal()
        );
        switches.IsLucky = true;
        // Catching another chest over the restored link shows that the first one left nothing
        // behind that blocks the next.
        await CatchChest();

        async Task CatchChest()
        {
            // Gives up after 500 shots, which at 0.4 seconds each is 200 seconds of play. The
            // assertion below then fails.
            for (short shot = 0; shot < 500 && chests.GetNowActionChest() is null; shot++)
            {
                // The angle sweeps in ten steps: shot 0 gives -20000, shot 1 gives -16000, shot 9
                // gives 16000, and shot 10 starts again at -20000. The product is computed as an
                // int, and the result fits into a short.
                SceneRuntime.SceneLogic!.LaunchBullet((short)(shot * 4000 % 40_000 - 20_000));
                await m_Trip.Skip(0.4f);
            }
            Assert.NotNull(chests.GetNowActionChest());
        }
    }

    [Fact]
    public async Task A_contest_ends_while_the_link_is_away()
    {
        const byte harbour = 1;
        await m_Trip.EnterAndSignUp(harbour);
        var contests = PlayerRole.Instance.MonthManager;
        Assert.True(contests.JoinMonth(harbour));
        await m_Trip.SkipUntil(
            static () =>
                SceneRuntime.SceneLogic is { InitCompletion: true }
                && PlayerRole.Instance.RoleMe.GetMonthID() == harbour,
            "the contest"
        );

        m_Trip.Hall.Faults.Silent = true;
        await m_Trip.SkipUntil(static () => !NetServices.Instance.IsConnected, "the end of the link");
        // The clock is moved only after the client has lost its link, so the contest ends while he
        // can't hear of it. BreakLink finds the link already down and goes on to restore it.
        m_Trip.Servers.Running.AfterNoon = TimeSpan.FromMinutes(31);
        await BreakLink();
        await m_Trip.SkipUntil(
            () => m_Trip.IsInLobby && m_Trip.Client.Stage.Find("Match_MsgBox/Fine") is { Visible: true },
            "the result"
        );
        Assert.Contains("The contest is over", string.Join(' ', m_Trip.Client.Player.Texts("Match_MsgBox")));
        // Neither the running contest nor the sign-up may be left over, or he would still count as
        // taking part.
        Assert.Equal((0, false), (PlayerRole.Instance.RoleMe.GetMonthID(), contests.IsSignedUp(harbour)));
    }

    [Fact]
    public async Task A_contest_calls_him_from_his_table_and_its_answer_is_lost()
    {
        const byte harbour = 1;
        await m_Trip.EnterAndSignUp(harbour);
        var contests = PlayerRole.Instance.MonthManager;
        var me = PlayerRole.Instance.RoleMe;
        HallRunTimeInfo.Instance.Login!.JoinRoom(0);
        await m_Trip.SkipUntil(static () => SceneRuntime.SceneLogic is { InitCompletion: true }, "the room");

        m_Trip.Hall.Faults.Silent = true;
        Assert.True(contests.JoinMonth(harbour));
        // The client's own request is lost in the silence. Say makes the hall carry out the same
        // move, so hall and client now disagree about where he sits until the link is back.
        await Say(
            me.GetUserID(),
            (CMD_CL_LeaveTable, new CL_Cmd_LeaveTable()),
            (CMD_CL_JoinMonth, new CL_Cmd_JoinMonth { MonthID = harbour })
        );
        await BreakLink();
        await m_Trip.SkipUntil(() => (me.GetTableTypeID(), me.GetMonthID()) == (4, harbour), "the contest");
    }

    /// <summary>
    /// Looks the games up anew on each use. OfType also drops the nulls for kinds that Find has no
    /// game for.
    /// </summary>
    private static IEnumerable<ISubGame> Games =>
        Enum.GetValues<GameKind>()
            .Where(static kind => kind != GameKind.End)
            .Select(Windows.GameLogicMgr.Find)
            .OfType<ISubGame>();

    /// <summary>
    /// A connection alone isn't enough: while IsReturning is set, the client is still on its way
    /// back. The pattern is also false if Instance is null.
    /// </summary>
    private static bool IsBack() => NetServices.Instance is { IsConnected: true, IsReturning: false };

    private async Task BreakLink()
    {
        // The link isn't closed but falls silent, so the client has to find out by itself. This
        // may be called when the hall is silent already or the link is down; the first wait is
        // then shorter or over at once.
        m_Trip.Hall.Faults.Silent = true;
        await m_Trip.SkipUntil(static () => !NetServices.Instance.IsConnected, "the end of the link");
        // Gives the hall time to notice the lost connection, too.
        await m_Trip.Skip(1);
        m_Trip.Hall.Faults.Silent = false;
        await m_Trip.SkipUntil(IsBack, "the way back");
    }

    /// <summary>
    /// Interrupts each game in turn. One client plays them all, so what is left over from one game shows in the next.
    /// </summary>
    private async Task Interrupt(Func<Task> happen)
    {
        // Has to be attached before he enters, so that he can afford every game: 4,999,999 is
        // raised to 500,000,000, while 5,000,000 stays as it is.
        m_Trip.Hall.Entering += static player =>
            player.Role.dwGlobeNum = player.Role.dwGlobeNum < 5_000_000 ? 500_000_000 : player.Role.dwGlobeNum;
        m_Trip.Hall.Get<BankerSwitches>().PhaseSeconds = 1000;
        await m_Trip.EnterAsGuest();
        // Only the kinds are kept. The games themselves are looked up again through Find, also
        // after a disturbance.
        foreach (var kind in Games.Select(static game => game.Kind).ToArray())
        {
            Windows.GameLogicMgr.Enter(kind);
            await m_Trip.SkipUntil(() => Windows.GameLogicMgr.Find(kind)!.IsShow(), $"{kind} opens");
            // Read before he pays for his place, so that a full refund brings him back to exactly
            // this amount.
            var before = PlayerRole.Instance.RoleMe.GetGlobel();
            // Becomes null for a game without a banker, which also clears the table of the game
            // before.
            m_Table = (Windows.GameLogicMgr.Find(kind) as BankerWnd)?.Table;
            if (m_Table is not null)
                await PayForPlace(m_Table);
            await happen();
            await m_Trip.Skip(1);
            // Without a table, null != false holds and the wait ends at once. With a table, he
            // must either be in line or have as much gold as before he paid.
            await m_Trip.SkipUntil(
                () => m_Table?.IsInLine != false || PlayerRole.Instance.RoleMe.GetGlobel() == before,
                $"{kind} gives him his place in line, or what he has paid for it"
            );
            await m_Trip.GoHome();
            Assert.False(WndManager.Instance.HasTopWnd, $"{kind}: something stays over the lobby. {m_Trip.Tip}");
            // Any of these flags still being set means that the client is waiting for an answer
            // that won't come.
            Assert.False(
                Windows.IsShopLoading
                    || GlobalLoading.Instance.IsShow
                    || GlobalEffectMgr.Instance.Message.MessageLoading,
                $"{kind}: he waits for ever."
            );
            // Commands may still be under way, so the hall's and the client's gold get time to
            // become equal.
            await m_Trip.SkipUntil(
                () =>
                    m_Trip.Hall.Accounts.Find(PlayerRole.Instance.RoleMe.GetUserID())!.Balances.Gold
                    == PlayerRole.Instance.RoleMe.GetGlobel(),
                "the books agree"
            );
        }
        Assert.Equal(0, ReportException.Instance.Count);
    }

    /// <summary>Lets the player queue to be the banker behind another player, and pay for the first position.</summary>
    private async Task PayForPlace(RoleBanker table)
    {
        uint other = 0;
        // This runs for each game with a banker. The account is looked up again after TryAdd, so
        // one left from an earlier game serves as well, and its gold is reset.
        await m_Trip.Hall.Do(() =>
        {
            m_Trip.Hall.Accounts.TryAdd(new() { Name = "other", Password = [0, 0, 0] });
            var player = m_Trip.Hall.Accounts.Find("other")!;
            other = player.ID;
            player.Role.dwGlobeNum = 500_000_000;
        });
        // The other player has to queue first, or there would be nobody to overtake. Wish
        // translates a general command into this table's own number and creates the record
        // registered for it.
        await Say(other, Wish(CMD_CL_RoleJoinTable), Wish(CMD_CL_RoleJoinBankerList));
        table.OnRoleJoinWriteBankerList();
        // He can only pay for the first position once the hall has put him in line.
        await m_Trip.SkipUntil(() => table.IsInLine, "a place in line");
        table.OnRoleGetWriteBankerFirstSeat();
        await m_Trip.SkipUntil(() => table.MySeatIndex == 0, "the first one");

        (NetCmdType, NetCmdBase) Wish(NetCmdType card) =>
            (
                table.Numbers.Of(card),
                (NetCmdBase)Activator.CreateInstance(NetCmdMapping.GetTypeInfo(table.Numbers.Of(card))!.StructType)!
            );
    }

    /// <summary>Lets the hall handle commands as if the player had sent them, even if his connection is down.</summary>
    private Task Say(uint player, params (NetCmdType ID, NetCmdBase Cmd)[] all) =>
        m_Trip.Hall.Do(() =>
        {
            // The second player never logs on, so he has no session and gets a temporary one that
            // carries his ID. All commands of one call go through the same session.
            var link = m_Trip.Hall.Entrance.SessionOf(player) ?? new(m_Trip.Hall) { UserID = player };
            foreach (var (id, cmd) in all)
            {
                cmd.SetCmdType(id);
                // The command is turned into bytes and handed to the session's handler, so the
                // hall decodes it like one from the network.
                var frame = NetCmdHelper.CmdToBytes(
                    new SendCmdPack(cmd, NetCmdMapping.GetTypeInfo(id)!.TypeHashCode),
                    0
                )!;
                ((INetHandler)link).Handle(frame, 0, frame.Length);
            }
        });
}
