using System.Buffers.Binary;
using System.Diagnostics;
using System.Net.Sockets;

namespace Dorvane.Client.Net;

/// <summary>
/// Connection to the hall. A short TCP connection to the gateway returns the number of a UDP port. The client sends
/// greetings to this port until it answers; from then on both sides exchange datagrams.
/// </summary>
public sealed class UDPClient(INetHandler handler, Action logOff) : NetClient(handler, 256)
{
    private const int HelloTime = 500;
    private const int HelloLimit = 3000;

    private readonly INetHandler m_Handler = handler;

    public override bool Connect(string ip, ushort port, uint newip, ushort newport, bool bThread)
    {
        try
        {
            if (AskGateway(ip, port) is not { } reply)
                return false;

            // The last four bytes of the reply are the UDP port.
            var udpPort = (ushort)BinaryPrimitives.ReadInt32LittleEndian(reply.AsSpan(12));
            var address = HostNames.Instance.GetHostAddresses(ip, ref udpPort, HostNames.Udp);
            var hello = MakeHello(reply, newip, newport);
            var socket = CreateSocket(bTCP: false, blocking: false);
            var isConnected = BeginConnect(socket, address, udpPort);
            if (isConnected)
                isConnected = Greet(socket, hello);
            if (!isConnected)
            {
                socket.Dispose();
                return false;
            }

            var state = new ReliableLink(
                m_Handler, () => TakeFrame(ReliableLink.HeaderSize), Utility.GetTickCount()
            );
            Start(socket, state);
            return true;
        }
        catch (SocketException e)
        {
            LogMgr.Log($"UDP连接失败:{e}");
            return false;
        }
    }

    // Logs the player off: if the queue is full, the hall acknowledges commands too slowly for the client to keep up
    // with the game.
    protected override void OnQueueFull() => logOff();

    /// <summary>
    /// The gateway's reply: 16 bytes with the check word, two numbers that the greeting must repeat, and the UDP port.
    /// Null if the gateway can't be reached or sends something else. Throws if it accepts the connection but sends
    /// nothing for 5 seconds.
    /// </summary>
    private byte[]? AskGateway(string ip, ushort port)
    {
        using var socket = Open(ip, port);
        if (socket is null)
            return null;
        if (!WaitFor(socket, SelectMode.SelectRead, Stopwatch.StartNew(), milliseconds: 5000))
            throw new SocketException((int)SocketError.TimedOut);

        var reply = new byte[64];
        var size = socket.Receive(reply);
        var isGateway = size == 16 && BinaryPrimitives.ReadUInt32LittleEndian(reply) == ServerAgreement.CheckWord;
        return isGateway ? reply : null;
    }

    /// <summary>
    /// Returns the greeting. It repeats two numbers of the gateway's reply, with their two highest bits set.
    /// </summary>
    private static byte[] MakeHello(byte[] reply, uint newip, ushort newport)
    {
        const uint marks = 0xC0000000;
        var first = BinaryPrimitives.ReadUInt32LittleEndian(reply.AsSpan(4));
        var second = BinaryPrimitives.ReadUInt32LittleEndian(reply.AsSpan(8));
        var hello = new byte[18];
        BinaryPrimitives.WriteUInt32LittleEndian(hello, ConstValue.PING_ID);
        BinaryPrimitives.WriteUInt32LittleEndian(hello.AsSpan(4), first | marks);
        BinaryPrimitives.WriteUInt32LittleEndian(hello.AsSpan(8), second | marks);
        BinaryPrimitives.WriteUInt32LittleEndian(hello.AsSpan(12), newip);
        BinaryPrimitives.WriteUInt16LittleEndian(hello.AsSpan(16), newport);
        return hello;
    }

    /// <summary>
    /// Sends the greeting every <see cref="HelloTime"/> ms until the hall answers. False if it hasn't answered after
    /// <see cref="HelloLimit"/> ms.
    /// </summary>
    private bool Greet(Socket socket, byte[] hello)
    {
        var answer = new byte[64];
        var since = Stopwatch.StartNew();
        // Each greeting has until waitUntil, in ms since the first one, to be answered.
        for (var waitUntil = HelloTime; waitUntil <= HelloLimit; waitUntil += HelloTime)
        {
            socket.Send(hello, SocketFlags.None, out _);
            while (WaitFor(socket, SelectMode.SelectRead, since, waitUntil))
            {
                var size = socket.Receive(answer, SocketFlags.None, out _);
                var isAnswer = answer.AsSpan(0, size).SequenceEqual(LinkWords.KeepAlive);
                if (!isAnswer)
                    continue;
                Confirm(socket);
                return true;
            }
        }
        return false;
    }

    /// <summary>Confirms the answer to the greeting, three times, since datagrams may be lost.</summary>
    private void Confirm(Socket socket)
    {
        for (var times = 0; times < 3; times++)
        {
            socket.Send(LinkWords.KeepAlive, SocketFlags.None, out _);
            Pause(50);
        }
    }
}
