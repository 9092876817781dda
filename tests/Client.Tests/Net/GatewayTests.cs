/*
 * Plays both the gateway, a TCP listener, and the hall, a UDP socket, against a real client.
 * Connect starts the client, accepts its TCP connection and sends it the given bytes as the
 * gateway's reply. A good reply names the port of m_Post, where the test then reads the client's
 * datagrams and answers them by hand.
 */
using System.Net;
using System.Net.Sockets;

namespace Dorvane.Client.Tests.Net;

/// <summary>Connecting to the hall through its gateway, which sends raw bytes here.</summary>
public sealed class GatewayTests : IDisposable
{
    private readonly TcpListener m_Door = new(IPAddress.Loopback, 0);
    private readonly UdpClient m_Post = new(new IPEndPoint(IPAddress.Loopback, 0));
    private readonly TestPlayer m_Player = new();

    public GatewayTests() => m_Door.Start();

    public void Dispose()
    {
        m_Player.Dispose();
        m_Door.Dispose();
        m_Post.Dispose();
    }

    [Fact]
    public async Task The_client_shows_its_link_words_until_the_hall_answers()
    {
        // A good reply has 16 bytes: four fixed ones, eight link bytes, and the hall's UDP port as
        // a four-byte integer.
        var connecting = Connect([
            0x01, 0x4E, 0x56, 0x44, 1, 2, 3, 4, 5, 6, 7, 8, .. BitConverter.GetBytes(PortOf(m_Post.Client)),
        ]);

        var hello = await m_Post.ReceiveAsync();
        // The eight link bytes come back with 0xC0 added to the fourth and the eighth: 4 becomes
        // 0xC4 and 8 becomes 0xC8. The address and the two-byte port after them are those the
        // client used to reach the gateway.
        Assert.Equal(
            [
                0xFF, 0xFF, 0xFF, 0x8F, 1, 2, 3, 0xC4, 5, 6, 7, 0xC8, 127, 0, 0, 1,
                .. BitConverter.GetBytes((ushort)PortOf(m_Door.Server)),
            ],
            hello.Buffer
        );
        // Eight bytes are no valid answer, though they begin like one, so the client must repeat
        // its first datagram.
        await m_Post.SendAsync(new byte[] { 0xFF, 0xFF, 0xFF, 0xFF, 0, 0, 0, 0 }, hello.RemoteEndPoint);
        Assert.Equal(hello.Buffer, (await m_Post.ReceiveAsync()).Buffer);
        await m_Post.SendAsync(new byte[] { 0xFF, 0xFF, 0xFF, 0xFF }, hello.RemoteEndPoint);

        // On a busy machine, the client may repeat its first datagram before it has received the answer.
        var heard = await m_Post.ReceiveAsync();
        while (heard.Buffer.AsSpan().SequenceEqual(hello.Buffer))
            heard = await m_Post.ReceiveAsync();

        Assert.Equal([0xFF, 0xFF, 0xFF, 0xFF], heard.Buffer);
        // Starts at 1 because the first of the three datagrams was already checked above.
        for (var i = 1; i < 3; i++)
            Assert.Equal([0xFF, 0xFF, 0xFF, 0xFF], (await m_Post.ReceiveAsync()).Buffer);
        Assert.True(await connecting);
    }

    /// <summary>
    /// One byte too few, one too many, a wrong first byte at the right length, and no reply at all.
    /// The extra zero at the end of the array makes the 17 bytes possible.
    /// </summary>
    [Theory, InlineData(15, 0x01), InlineData(17, 0x01), InlineData(16, 0x02), InlineData(0, 0)]
    public async Task Whoever_gives_another_reply_is_no_gateway(int size, byte first)
    {
        byte[] reply =
            [first, 0x4E, 0x56, 0x44, 1, 2, 3, 4, 5, 6, 7, 8, .. BitConverter.GetBytes(PortOf(m_Post.Client)), 0];
        Assert.False(await Connect(reply[..size]));
        // The client must not have sent the hall anything, even though the reply may contain its
        // real port.
        Assert.Equal(0, m_Post.Available);
    }

    private async Task<bool> Connect(byte[] reply)
    {
        var connecting = m_Player.Connect(false, (ushort)PortOf(m_Door.Server));
        using var client = await m_Door.AcceptSocketAsync();
        await client.SendAsync(reply);
        // Ends the reply, so that the client doesn't have to wait for more bytes after a short
        // one. The socket stays open for reading until the client has finished connecting.
        client.Shutdown(SocketShutdown.Send);
        return await connecting;
    }

    private static int PortOf(Socket socket) => ((IPEndPoint)socket.LocalEndPoint!).Port;
}
