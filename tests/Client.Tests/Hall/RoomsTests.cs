/*
 * Connects TestPlayer clients to a running hall and checks which commands arrive and in which
 * order. The hall works on its own while a test runs, so tests wait with Hear or Until before they
 * look at Heard, and change the hall's data through m_Hall.Do. Nearly every test begins with
 * Enter, which logs on, and often Join, which sits down at a table and returns the seat. The
 * constructor and Dispose surround each test with a hall of its own.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Tests.Net;
using Dorvane.Engine.Headless;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>
/// Tests joining and leaving a fish table, and returning to it after a lost connection, with real sockets.
/// </summary>
public sealed class RoomsTests : IDisposable
{
    private readonly NetHost m_Host = new() { Assets = TestClient.Assets };
    private readonly LocalHall.Hall m_Hall;

    public RoomsTests()
    {
        // The fixed seed repeats the hall's random choices. With one bot at most, a player who
        // joins an empty table finds a single neighbour, on which Join and the first test rely.
        m_Hall = new(m_Host, seed: 1);
        m_Hall.Rooms.Switches.MostBots = 1;
        m_Hall.Rooms.Switches.Speed = 5;
    }

    public void Dispose()
    {
        // The hall was built on the host, so it has to stop before the host's device goes.
        m_Hall.Dispose();
        ((HeadlessDevice)m_Host.Device).Dispose();
    }

    [Fact]
    public async Task A_player_learns_of_all_at_the_table_and_they_of_him()
    {
        using var first = new TestPlayer();
        var me = (await first.Enter(m_Hall)).RoleInfo;
        var seat = await Join(first);

        // The next player gets the bot's seat, as if no other one were free.
        var bot = first.Heard.OfType<NetCmdPlayerJoin>().Single();
        m_Hall.Rooms.Switches.Seat = bot.Seat;
        using var second = new TestPlayer();
        var him = (await second.Enter(m_Hall)).RoleInfo;
        await Join(second);
        // The second player's list of neighbours starts with the first player, with the ID and
        // seat that he has on his own side.
        var neighbour = second.Heard.OfType<NetCmdPlayerJoin>().First();
        Assert.Equal((me.dwUserID, seat), (neighbour.PlayerInfo.ID, neighbour.Seat));
        // Waits for the last of the four commands compared below, so that the others have arrived
        // too.
        await first.Until(() => first.Heard.OfType<NetCmdPlayerJoin>().Any(join => join.PlayerInfo.ID == him.dwUserID));
        // The bot's leave comes in full before the newcomer's record and seat: at no moment do two
        // players hold the same seat.
        Assert.Equal(
            [CMD_LC_UserLeave, CMD_PLAYER_LEAVE, CMD_LC_OtherUserInfo, CMD_PLAYER_JOIN],
            Types(first).SkipWhile(type => type != CMD_LC_UserLeave).Take(4)
        );

        second.Send(CMD_CL_LeaveTable, new CL_Cmd_LeaveTable());
        // He hasn't fired a shot, so the gold that he takes from the table is what he came with.
        Assert.Equal(him.dwGlobeNum, (await second.Hear<LC_Cmd_ResetRoleGlobel>()).TotalGlobelSum);
        await first.Until(() => first.Heard.OfType<LC_Cmd_OtherUserLeave>().Any(left => left.dwUserID == him.dwUserID));
    }

    /// <summary>
    /// The player's own record must come first: until it arrives, a client that has reconnected ignores all commands of
    /// the table.
    /// </summary>
    [Fact]
    public async Task A_broken_link_costs_no_seat()
    {
        using var player = new TestPlayer();
        var me = await player.Enter(m_Hall);
        var seat = await Join(player);

        player.Send(CMD_CL_ResetRoleInfo, new CL_Cmd_ResetRoleInfo());
        // At least four commands must have come, counted from the player's own record, before the
        // comparison can take four.
        await player.Until(() => Types(player).SkipWhile(type => type != CMD_LC_ResetRoleInfo).Count() > 3);
        NetCmdType[] again = [CMD_LC_ResetRoleInfo, CMD_LC_ResetOtherUserInfo, CMD_PLAYER_JOIN, CMD_SYNC_FISH];
        Assert.Equal(again, Types(player).SkipWhile(type => type != CMD_LC_ResetRoleInfo).Take(4));

        player.Net.Disconnect();
        // Removes what came over the old link, so that the sequence below can only stem from the
        // new one.
        player.Heard.Clear();
        Assert.True(await player.Connect(false, m_Hall.GatePort));
        // The user ID and the RandID from the first log-on take the place of a new log-on and lead
        // back to the held seat.
        player.Send(
            CMD_CL_ResetLogonGameServer,
            new CL_Cmd_ResetLogonGameServer { UserID = me.RoleInfo.dwUserID, RandID = me.RandID }
        );
        Assert.Equal(seat, (await player.Hear<LC_Cmd_AccountLogonToScreen>()).SeatID);
        await player.Until(() => player.Heard.Count > 3);
        // Hear has already taken the message with the seat out of Heard, so the sequence starts at
        // the first entry.
        Assert.Equal(again, Types(player).Take(4));
    }

    [Fact]
    public async Task Whoever_may_not_enter_is_told_so()
    {
        using var player = new TestPlayer();
        await player.Enter(m_Hall);
        // Room 3 exists but is closed to a new player, and 200 is far beyond the room numbers that
        // the other tests use. Both must bring an answer, or the client would wait for one.
        foreach (var room in (byte[])[3, 200])
        {
            player.Send(CMD_CL_JoinTable, new CL_Cmd_JoinTable { bTableType = room });
            Assert.False((await player.Hear<LC_Cmd_JoinTableResult>()).Result);
        }
    }

    /// <summary>A client may be faulty, or a program that somebody else has written.</summary>
    [Fact]
    public async Task Odd_clients_disturb_nobody()
    {
        using var player = new TestPlayer();
        await player.Enter(m_Hall);
        await Join(player);
        // The stranger connects but never logs on, while the odd client logs on and doesn't sit
        // down. Together they send table commands from two states in which none are expected.
        using var stranger = new TestPlayer();
        Assert.True(await stranger.Connect(false, m_Hall.GatePort));
        using var odd = new TestPlayer();
        await odd.Enter(m_Hall);

        foreach (var client in (TestPlayer[])[stranger, odd])
            for (var round = 0; round < 2; round++)
            {
                // short.MinValue has no positive counterpart in 16 bits, so code that negates it
                // or takes its absolute value can overflow.
                client.Send(CMD_BULLET, new NetCmdBullet { Degree = short.MinValue, LockFishID = ushort.MaxValue });
                // Numbers at and beyond the edges of seats, rates and cannons. A 32-bit shift by
                // 33 acts like one by 1 in C#, so a bit test without a range check could accept
                // 33, and 255 is -1 as a signed byte.
                foreach (byte number in (byte[])[5, 31, 33, 127, 255])
                {
                    client.Send(
                        CMD_CHANGE_LAUNCHER_TYPE,
                        new NetCmdChangeLauncherType { Seat = number, LauncherType = number }
                    );
                    client.Send(CMD_CHANGE_RATE_TYPE, new NetCmdChangeRateType { Seat = number, RateIndex = number });
                }
                client.Send(CMD_CHANGE_CLIENT_RATE, new NetCmdClientChangeRate());
                client.Send(CMD_BULLET, new NetCmdBullet());
                client.Send(CMD_CL_ResetRoleInfo, new CL_Cmd_ResetRoleInfo());
                // Leaving and joining are each sent twice, so the second request meets a client
                // that has left or joined already.
                client.Send(CMD_CL_LeaveTable, new CL_Cmd_LeaveTable());
                client.Send(CMD_CL_LeaveTable, new CL_Cmd_LeaveTable());
                client.Send(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
                client.Send(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
            }
        // Commands of one connection arrive in order, so the answer to this last one shows that
        // the hall is past all the earlier ones. The request for room 200 does the same for the
        // odd client; its number sets that answer apart from those to the joins before.
        stranger.Send(CMD_CL_AccountOnlyID, new CL_Cmd_AccountOnlyID());
        await stranger.Hear<LC_Cmd_AccountOnlyIDFailed>();
        odd.Send(CMD_CL_JoinTable, new CL_Cmd_JoinTable { bTableType = 200 });
        await odd.Until(() =>
            odd.Heard.OfType<LC_Cmd_JoinTableResult>().Any(static answer => answer.bTableTypeID == 200)
        );

        Assert.Empty(stranger.Heard);
        Assert.Empty(m_Host.Lines);
        // The player at the table must still be served: only a bullet that arrives from now on
        // counts.
        player.Heard.Clear();
        player.Send(CMD_BULLET, new NetCmdBullet());
        await player.Hear<NetCmdBullet>();
    }

    /// <summary>
    /// Rates 4 and 5 cost 13 diamonds together, and bring some gold. The second room requires rate 4.
    /// </summary>
    [Fact]
    public async Task Diamonds_open_the_next_room()
    {
        using var player = new TestPlayer();
        var me = (await player.Enter(m_Hall)).RoleInfo;
        // Rate 15 is asked for first and must change nothing. The calls of Single below would fail
        // if it brought a change of its own.
        player.Send(CMD_CL_ChangeRoleRateValue, new CL_Cmd_ChangeRoleRateValue { RateIndex = 15 });
        player.Send(CMD_CL_ChangeRoleRateValue, new CL_Cmd_ChangeRoleRateValue { RateIndex = 5 });
        // The test waits only for the rates, so the messages about diamonds and gold have to come
        // before them.
        await player.Until(() => Types(player).Contains(CMD_LC_ChangeRoleRateValue));
        // Bits 0 to 5 are set: the one request for rate 5 has bought rate 4 too, for 13 diamonds
        // in all.
        Assert.Equal(0b11_1111, player.Heard.OfType<LC_Cmd_ChangeRoleRateValue>().Single().RateValue.Value[0]);
        Assert.Equal(me.dwCurrencyNum - 13, player.Heard.OfType<LC_Cmd_ChangeRoleCurrency>().Single().dwCurrencyNum);
        Assert.True(player.Heard.OfType<LC_Cmd_ChangeRoleGlobe>().Single().dwGlobeNum > 0);

        player.Send(CMD_CL_JoinTable, new CL_Cmd_JoinTable { bTableType = 1 });
        Assert.True((await player.Hear<LC_Cmd_JoinTableResult>()).Result);
    }

    /// <summary>Without this gold, the player could never play again.</summary>
    [Fact]
    public async Task Whoever_has_shot_all_his_gold_gets_some_and_not_again_at_once()
    {
        using var player = new TestPlayer();
        // This is the hall's own object, not a copy in the client, so the test can empty the purse
        // directly and see the true balance.
        var role = m_Hall.Accounts.Find((await player.Enter(m_Hall)).RoleInfo.dwUserID)!.Role;
        await Join(player);

        await m_Hall.Do(() => role.dwGlobeNum = 0);
        player.Send(CMD_CL_RoleProtect, new CL_Cmd_RoleProtect());
        var gift = (await player.Hear<LC_Cmd_ChangeRoleGlobe>()).dwGlobeNum;
        await player.Hear<LC_Cmd_RoleProtect>();
        // The player started from 0, so the gift and the new balance are the same number.
        Assert.Equal((gift, 1), ((int)role.dwGlobeNum, role.benefitCount));

        await m_Hall.Do(() => role.dwGlobeNum = 0);
        player.Send(CMD_CL_RoleProtect, new CL_Cmd_RoleProtect());
        // A refusal sends nothing to wait for. A shot shows that the hall has gone on, and it must
        // be the bot's, since the player has no gold and hasn't fired.
        await player.Hear<NetCmdBullet>();
        Assert.Equal(0u, role.dwGlobeNum);
    }

    /// <summary>
    /// The sequence is read anew from Heard each time it is enumerated, so within Until it sees
    /// commands that have come in since.
    /// </summary>
    private static IEnumerable<NetCmdType> Types(TestPlayer player) => player.Heard.Select(cmd => cmd.GetCmdType());

    /// <returns>The player's seat.</returns>
    private static async Task<byte> Join(TestPlayer player)
    {
        player.Send(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        // The first newly launched fish marks the end of what the hall sends at a join, so the
        // whole burst is in Heard by then.
        await player.Until(() => Types(player).Contains(CMD_FISH));

        // The hall sends the player's seat, then each of the other players, then all fish. Nothing else happens at the
        // table before that.
        var joined = player.Heard.OfType<LC_Cmd_JoinTableResult>().First();
        Assert.True(joined.Result);
        // Takes the unbroken run of table commands after the player's own seat and stops at the
        // first command of another type.
        var burst = Types(player)
            .SkipWhile(static type => type != CMD_LC_JoinTable)
            .Skip(1)
            .TakeWhile(type => type is CMD_LC_OtherUserInfo or CMD_PLAYER_JOIN or CMD_SYNC_FISH or CMD_SYNC_BULLET)
            .ToList();
        Assert.Equal([CMD_LC_OtherUserInfo, CMD_PLAYER_JOIN, CMD_SYNC_FISH], burst.Take(3));
        // Two entries belong to the neighbour, so at least 28 more must follow: the sea is already
        // populated when a player sits down.
        Assert.InRange(burst.Count, 30, 200);
        Assert.DoesNotContain(player.Heard.OfType<NetCmdPlayerJoin>(), join => join.Seat == joined.SeatID);
        return joined.SeatID;
    }
}
