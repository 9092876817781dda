/*
 * Tests the path of a received command through the client, over a real local link. Send connects
 * the player to a listener, accepts the link and writes raw frames. A command is offered first to
 * the current state, then to HeadImages, then to Logon and at last to the Managers table, until
 * one of them returns true. Further tests cover a state that ends in the middle of the stream, a
 * handler that throws, two owners of one command and an unknown id.
 */
using System.Net;
using System.Net.Sockets;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Tests.Net;

/// <summary>How the client distributes received commands. The server here sends raw bytes.</summary>
public sealed class DispatchTests : IDisposable
{
    /// <summary>
    /// Five bytes in all: the size 5, the id CMD_LC_MeSeatID with its low byte first, and one byte
    /// of content.
    /// </summary>
    private static readonly byte[] m_SeatCommand = [5, 0, 6, 2, 3];
    /// <summary>
    /// CMD_PING without content, so the size is that of the header, 4.
    /// </summary>
    private static readonly byte[] m_PingCommand = [4, 0, 24, 3];

    /// <summary>
    /// Port 0 lets the system choose a free port, which Send reads back.
    /// </summary>
    private readonly TcpListener m_Door = new(IPAddress.Loopback, 0);
    private readonly TestPlayer m_Player = new();
    private readonly List<string> m_Seen = [];
    /// <summary>
    /// Stays null in a test that never calls Send.
    /// </summary>
    private Socket? m_Server;

    public DispatchTests() => m_Door.Start();

    public void Dispose()
    {
        m_Player.Dispose();
        m_Server?.Dispose();
        m_Door.Dispose();
    }

    [Fact]
    public async Task A_command_goes_from_one_to_the_next_until_somebody_takes_it()
    {
        var final = new ClientMsgHandle
        {
            Logon = pack => Sees("log-on", pack.cmd, NetCmdType.CMD_LC_AccountOnlyIDFailed),
        };
        // A handler for On can return whether it took the command, as here, or return nothing.
        final.Managers.On<NetCmdBase>(NetCmdType.CMD_LC_MeSeatID, cmd =>
            Sees("table", cmd, NetCmdType.CMD_LC_MeSeatID)
        );
        m_Player.Net.FinalHandler = final;
        m_Player.Net.HeadImages = pack => Sees("head images", pack.cmd, NetCmdType.CMD_PING);
        m_Player.Takes = pack => Sees("state", pack.cmd, NetCmdType.CMD_LC_UserLeave);

        // Four frames: the seat goes to the table, the ping to the head images, the third to the
        // log-on and the last to the state. They pass 4, 2, 3 and 1 handlers, which makes the 10
        // entries awaited below.
        await Send([.. m_SeatCommand, .. m_PingCommand, 4, 0, 7, 1, 8, 0, 5, 2, 9, 9, 9, 9]);
        await m_Player.Until(() => m_Seen.Count == 10);
        Assert.Equal(
            [
                "state", "head images", "log-on", "table", "state", "head images", "state", "head images", "log-on",
                "state",
            ],
            m_Seen
        );
    }

    [Fact]
    public async Task What_comes_behind_the_end_of_a_state_waits_for_the_next()
    {
        // The state takes the first command and, while doing so, removes itself as the handler.
        // What follows in the same bytes then has to be kept.
        m_Player.Takes = _ =>
        {
            m_Player.Net.CmdHandler = null;
            return true;
        };
        // Neither the four bytes 0xFF nor the frame with id 0 may reach the state: the list at the
        // end has just the seat, the ping and the second seat.
        await Send([.. m_SeatCommand, .. m_PingCommand, 0xFF, 0xFF, 0xFF, 0xFF, 4, 0, 0, 0, .. m_SeatCommand]);
        await m_Player.Until(() => m_Player.Heard.Count > 0);
        // Gives the remaining bytes time to arrive, and Update a chance to hand them out.
        // Otherwise the next check could pass just because nothing had come yet.
        await Task.Delay(20);
        m_Player.Net.Update(0.01f);
        Assert.Single(m_Player.Heard);

        // Replaced before the handler is set again, or the first command would remove it once
        // more.
        m_Player.Takes = _ => true;
        m_Player.Net.CmdHandler = m_Player;
        await m_Player.Until(() => m_Player.Heard.Count > 2);
        Assert.Equal(
            [NetCmdType.CMD_LC_MeSeatID, NetCmdType.CMD_PING, NetCmdType.CMD_LC_MeSeatID],
            m_Player.Heard.Select(cmd => cmd.GetCmdType())
        );
    }

    [Fact]
    public async Task Who_fails_at_one_command_holds_up_neither_the_next_nor_the_link()
    {
        m_Player.Takes = pack =>
            pack.cmd.GetCmdType() == NetCmdType.CMD_LC_MeSeatID
                ? throw new InvalidOperationException("There is no such seat.")
                : true;
        await Send([.. m_SeatCommand, .. m_PingCommand]);
        await m_Player.Until(() => m_Player.Heard.Count == 2);
        // The link is still up, and the exception was reported once instead of being lost.
        Assert.Equal((true, 1), (m_Player.Net.IsConnected, ReportException.Instance.Count));
    }

    [Fact]
    public void A_command_has_one_owner_among_the_managers()
    {
        var managers = new CmdTable();
        var another = new CmdTable();
        // Each table alone is valid. The clash appears when one includes the other, and the
        // message has to name the command.
        managers.On<NetCmdBase>(NetCmdType.CMD_LC_MeSeatID, _ => { });
        another.On<NetCmdBase>(NetCmdType.CMD_LC_MeSeatID, _ => { });
        Assert.Contains(
            "CMD_LC_MeSeatID",
            Assert.Throws<InvalidOperationException>(() => managers.Include(another)).Message
        );
    }

    [Fact]
    public async Task A_command_that_nobody_knows_ends_link_and_program()
    {
        // Starts with values that differ from the expected ones, so a Fatal that is not called is
        // noticed.
        var message = ("", (ushort)0);
        m_Player.Net.Fatal = (key, code) => message = (key, code);
        await Send([4, 0, 9, 104]);
        // Waits for the first reported change of the link; Fatal must have been called by then.
        await m_Player.Until(() => m_Player.States.Count > 0);
        Assert.Equal(("cmd_error", (ushort)9), message);
    }

    /// <summary>
    /// Connects first and accepts afterwards. That works because the system completes a link while
    /// it still waits in the listener's queue.
    /// </summary>
    private async Task Send(byte[] bytes)
    {
        Assert.True(await m_Player.Connect(true, (ushort)((IPEndPoint)m_Door.LocalEndpoint).Port));
        m_Server = await m_Door.AcceptSocketAsync();
        await m_Server.SendAsync(bytes);
    }

    /// <summary>
    /// Notes the handler before answering, so those who refuse a command are listed as well. The
    /// result true means that the command is taken.
    /// </summary>
    private bool Sees(string who, NetCmdBase cmd, NetCmdType wanted)
    {
        m_Seen.Add(who);
        return cmd.GetCmdType() == wanted;
    }
}
