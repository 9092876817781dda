/*
 * Puts a small TCP server in front of the client that answers one request and hangs up, to show
 * that the client still evaluates what it received before the close. Serve accepts the connection,
 * reads a command with ReadCommand and writes either a fixed refusal or, through AskHall, the
 * replies of the real hall. The tests start it before the tap and await it at the end, so an
 * exception on the server's side fails them too.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.LogOn;

/// <summary>A log-on server that closes the connection right after its reply. The reply still counts.</summary>
public sealed class HastyServerTests : IDisposable
{
    private readonly Journey m_Trip = new();
    private readonly TcpListener m_Door = new(IPAddress.Loopback, 0);

    public HastyServerTests()
    {
        // Port 0 lets the system choose a free port, which is known after Start. The Journey has
        // already pointed the client to its own hall, so the list is replaced here.
        m_Door.Start();
        ServerSetting.Instance.ServerList =
        [
            new() { IP = "127.0.0.1", Port = (ushort)((IPEndPoint)m_Door.LocalEndpoint).Port },
        ];
    }

    public static TheoryData<string, byte[]> Refusals =>
        new()
        {
            { "UOM_Logon_Register_codeError", [29, 0, 5, 1, 0xFD, 0xFF, 0xFF, 0xFF, .. new byte[20], 2] },
            { "UOM_Logon_Account_Freeze_2", [12, 0, 26, 1, .. new byte[8]] },
            { "connect_server_err", [12, 0, 20, 1, 3, 0, 0, 0, 60, 0, 0, 0] }, // Only a position in the queue, which is no final reply.
        };

    public void Dispose()
    {
        m_Door.Dispose();
        m_Trip.Dispose();
    }

    [Theory, MemberData(nameof(Refusals))]
    public async Task The_player_reads_why_he_stays_outside(string text, byte[] answer)
    {
        var server = Serve(_ => Task.FromResult(answer));
        m_Trip.Tap("BtnLogon_Guest");
        await m_Trip.Refused();
        Assert.Equal(Journey.Text(text), m_Trip.Tip);
        await server;
        m_Trip.Client.Step();
        // The buttons must work again after a refusal.
        m_Trip.Tap("BtnLogon_Account");
    }

    [Fact]
    public async Task The_player_gets_in()
    {
        var server = Serve(AskHall);
        await m_Trip.EnterAsGuest();
        await server;
    }

    private static async Task<byte[]> ReadCommand(NetworkStream link)
    {
        var size = new byte[2];
        await link.ReadExactlyAsync(size);
        // The size includes its own two bytes, so they are copied to the front and just the rest
        // is read. A size below 2 throws.
        var command = new byte[BinaryPrimitives.ReadUInt16LittleEndian(size)];
        size.CopyTo(command, 0);
        await link.ReadExactlyAsync(command.AsMemory(2));
        return command;
    }

    private async Task Serve(Func<byte[], Task<byte[]>> answer)
    {
        // Disposing the client on return closes the connection directly after the write, which is
        // the haste under test.
        using var guest = await m_Door.AcceptTcpClientAsync();
        await guest.GetStream().WriteAsync(await answer(await ReadCommand(guest.GetStream())));
    }

    /// <summary>
    /// Forwards a request to the real log-on server. Returns all its replies, up to the one with the key for the hall.
    /// </summary>
    private async Task<byte[]> AskHall(byte[] request)
    {
        using var link = new TcpClient();
        await link.ConnectAsync(IPAddress.Loopback, m_Trip.Hall.LogOnPort);
        await link.GetStream().WriteAsync(request);
        List<byte> said = [];
        // The empty command doesn't match, so at least one is read. Appending happens before the
        // condition is checked again, so the final command is part of the result. If the hall
        // closes earlier, the read throws.
        for (byte[] command = []; command is not [_, _, 5, 1, ..]; said.AddRange(command))
            command = await ReadCommand(link.GetStream());
        return [.. said];
    }
}
