/*
 * Runs real clients against a local hall in the same process. TestPlayer.Enter logs on over TCP
 * and moves on to the hall through its gateway; after that, tests replace a hall handler, send
 * commands and let TestPlayer.Until run frames until the answers are there. The hall's clock is in
 * m_Host and each player has its own, so a test must skip the clock of the side whose waiting it
 * wants to shorten.
 */
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;

namespace Dorvane.Client.Tests.Net;

/// <summary>The client and the local hall, connected by real sockets.</summary>
public sealed class RoadTests : IDisposable
{
    private readonly NetHost m_Host = new();
    private readonly Hall m_Hall;

    public RoadTests() => m_Hall = new Hall(m_Host);

    public void Dispose() => m_Hall.Dispose();

    [Fact]
    public async Task Players_log_on_move_to_the_hall_and_talk_in_order()
    {
        // The answer depends on the command and on the player, so a wrong order or another
        // player's answer shows up. The sum wraps at 256: user 100 and table type 199 give 299,
        // thus seat 43.
        m_Hall.ReplaceHandler<CL_Cmd_JoinTable>(NetCmdType.CMD_CL_JoinTable, (session, cmd) =>
            session.Send(
                NetCmdType.CMD_LC_MeSeatID,
                new LC_Cmd_MeSeatID { SeatID = (byte)(cmd.bTableType + session.UserID) }
            )
        );

        async Task Play()
        {
            using var player = new TestPlayer();
            var userID = (await player.Enter(m_Hall)).RoleInfo.dwUserID;
            for (var batch = 0; batch < 3; batch++)
            {
                // 200 commands stay below the 255 that a client may have waiting, and the next
                // batch starts only when all of them are answered.
                for (var i = 0; i < 200; i++)
                    player.Send(NetCmdType.CMD_CL_JoinTable, new CL_Cmd_JoinTable { bTableType = (byte)i });
                await player.Until(() => player.Heard.Count == 200);
                Assert.Equal(
                    Enumerable.Range(0, 200).Select(i => (byte)(i + userID)),
                    player.Heard.Cast<LC_Cmd_MeSeatID>().Select(cmd => cmd.SeatID)
                );
                player.Heard.Clear();
            }
        }

        await Task.WhenAll(Task.Run(Play), Task.Run(Play), Task.Run(Play));
    }

    [Fact]
    public async Task Nothing_is_lost_while_the_main_thread_is_busy()
    {
        using var player = new TestPlayer();
        Session? session = null;
        // Does nothing but hand out the hall's session, so that the test can send on it later.
        m_Hall.ReplaceHandler<CL_Cmd_JoinTable>(NetCmdType.CMD_CL_JoinTable, (from, _) => session = from);
        await player.Enter(m_Hall);
        player.Send(NetCmdType.CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        await player.Until(() => session is not null);

        player.IsReady = false;
        await m_Hall.Do(() =>
        {
            for (var i = 0u; i < 1000; i++)
                session!.Send(NetCmdType.CMD_LC_UserLeave, new LC_Cmd_OtherUserLeave { dwUserID = i });
        });
        // Frames run only inside Until, so none run during this delay, and the arriving commands
        // have to wait in the connection.
        await Task.Delay(300);
        Assert.Empty(player.Heard);

        player.IsReady = true;
        await player.Until(() => player.Heard.Count >= 1000);
        Assert.Equal(
            Enumerable.Range(0, 1000).Select(i => (uint)i),
            player.Heard.Cast<LC_Cmd_OtherUserLeave>().Select(cmd => cmd.dwUserID)
        );
    }

    [Fact]
    public async Task A_silent_hall_is_told_once_and_the_next_link_works()
    {
        using var player = new TestPlayer();
        await player.Enter(m_Hall);

        m_Hall.Faults.Silent = true;
        // Skips the player's clock, not the hall's, since it is the client that has to notice the
        // silence.
        player.Host.Running.Skip(TimeSpan.FromSeconds(6));
        await player.Until(() => player.States.Count > 0);
        Assert.False(player.Net.IsConnected);
        // The link is already gone, so this call must not report a second disconnect.
        player.Net.Disconnect();
        Assert.Equal([NetState.NET_DISCONNECT], player.States);

        m_Hall.Faults.Silent = false;
        await player.Enter(m_Hall);
        Assert.True(player.Net.IsConnected);
    }

    [Fact]
    public async Task A_log_on_server_that_hangs_up_is_noticed_at_once()
    {
        using var player = new TestPlayer();
        Assert.True(await player.Connect(true, m_Hall.LogOnPort));
        m_Hall.ReplaceHandler<CL_Cmd_JoinTable>(NetCmdType.CMD_CL_JoinTable, (session, _) => session.Close());
        player.Send(NetCmdType.CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        // No clock is skipped here: the closed TCP connection itself must tell the client, not a
        // timeout.
        await player.Until(() => player.States.Count > 0);
        Assert.False(player.Net.IsConnected);
    }

    [Theory, InlineData(0), InlineData(20), InlineData(70), InlineData(120), InlineData(170)]
    public async Task A_connect_that_nobody_waits_for_any_more_leaves_no_link(int milliseconds)
    {
        using var player = new TestPlayer();
        var connecting = player.Connect(false, m_Hall.GatePort);
        // The client writes this line while Connect is still running. The delays then let
        // Disconnect hit different moments of the rest.
        await player.Until(() => player.Host.Lines.Any(line => line.StartsWith("Net connected:")));
        await Task.Delay(milliseconds);
        player.Net.Disconnect();
        // The result is ignored, as it depends on whether Connect or Disconnect was faster. Either
        // way, no link may remain.
        await connecting;
        Assert.False(player.Net.IsConnected);
        Assert.True(await player.Connect(false, m_Hall.GatePort));
    }

    [Fact]
    public async Task Whoever_has_to_wait_or_is_refused_hears_it()
    {
        using var player = new TestPlayer();
        m_Hall.Accounts.Ahead = 2;
        m_Hall.Accounts.Refusal = 0xFFFFFFFD;
        Assert.True(await player.Connect(true, m_Hall.LogOnPort));
        player.Send(NetCmdType.CMD_CL_GetNewAccount, new CL_Cmd_GetNewAccount());

        Assert.Equal(2u, (await player.Hear<LC_Cmd_LogonQueueWrite>()).WriteIndex);
        // The queue is the hall's, so its clock is skipped. The refusal code then arrives in the
        // place of the user ID.
        m_Host.Running.Skip(TimeSpan.FromSeconds(3));
        Assert.Equal(0xFFFFFFFD, (await player.Hear<LC_Cmd_AccountOnlyID>()).dwUserID);
    }

    [Fact]
    public async Task Who_asks_more_than_the_hall_takes_is_logged_off()
    {
        using var player = new TestPlayer();
        await player.Enter(m_Hall);
        var loggedOff = false;
        player.Net.LogOff = () => loggedOff = true;

        // A silent hall answers nothing, so the commands pile up in the client.
        m_Hall.Faults.Silent = true;
        for (var i = 0; i < 255; i++)
            player.Send(NetCmdType.CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        Assert.False(loggedOff);
        // The 256th or the 257th command may be the one that goes too far; the test accepts both.
        for (var i = 0; i < 2; i++)
            player.Send(NetCmdType.CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        Assert.True(loggedOff);
    }
}
