using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Dorvane.Client.Net;

namespace Dorvane.LocalHall;

/// <summary>
/// Connects clients to the hall. A client first gets two random numbers over a short TCP connection. It sends them back
/// in its first datagram, and from then on all commands go over UDP.
/// </summary>
internal sealed class Gateway(Hall hall, ushort port) : IDisposable
{
    /// <summary>How many datagrams a client gets in one <see cref="Pass"/>.</summary>
    private const int MostAtOnce = 4;

    /// <summary>
    /// The connection of a guest who hasn't logged on is closed when this many newer ones have been opened. Those of
    /// players need no limit, since each player has one only.
    /// </summary>
    private const int MostLatestGuests = 1000;

    /// <summary>Milliseconds that a client has for its first datagram, the greeting.</summary>
    private const long HelloTime = 30_000;

    /// <summary>A greeting consists of the word PING_ID, the two random numbers, and six further bytes.</summary>
    private const int HelloSize = 18;

    // The client sets the other two bits of both random numbers.
    private const uint WordBits = 0x3FFFFFFF;

    private readonly Socket m_Door = Doors.Open(SocketType.Stream, port);
    private readonly Socket m_Datagrams = Doors.Open(SocketType.Dgram, 0);
    private readonly byte[] m_Buff = new byte[DatagramLink.MaxSize];
    private readonly BadLine<(EndPoint From, byte[] Bytes)> m_In = new(new Random(hall.Chance.Next()), hall.Faults);
    private readonly BadLine<(EndPoint To, byte[] Bytes)> m_Out = new(new Random(hall.Chance.Next()), hall.Faults);

    /// <summary>The pairs of random numbers that clients have got and not sent back yet.</summary>
    private readonly HashSet<(uint, uint)> m_Expected = [];

    /// <summary>When each pair expires, the oldest first. Also contains pairs that were sent back in time.</summary>
    private readonly Queue<((uint, uint) Words, long Until)> m_Expiries = [];

    /// <summary>All clients that are connected, by their addresses.</summary>
    private readonly Dictionary<EndPoint, Guest> m_Guests = [];

    /// <summary>Addresses of the last guests that have connected, the oldest first.</summary>
    private readonly Queue<EndPoint> m_LatestGuests = [];
    private long m_LastStep;

    private sealed record Guest(Session Session, HallLink Link);

    public ushort Port => Doors.PortOf(m_Door);

    /// <param name="room">The largest number of new connections to accept.</param>
    public void Pass(long time, int room)
    {
        WelcomeClients(time, room);
        while (m_Datagrams.Poll(0, SelectMode.SelectRead))
            Receive(time);
        while (m_In.TryTake(time, out var datagram))
            Handle(datagram.From, datagram.Bytes, time);
        ServeGuests(time);
        while (m_Out.TryTake(time, out var datagram))
            m_Datagrams.SendTo(datagram.Bytes, datagram.To);
    }

    /// <summary>Waits a few milliseconds, or until a datagram arrives.</summary>
    public void Wait() => m_Datagrams.Poll(4000, SelectMode.SelectRead);

    public void Dispose()
    {
        m_Door.Dispose();
        m_Datagrams.Dispose();
    }

    /// <summary>
    /// Accepts new TCP connections, and forgets the clients that didn't send their first datagram in time.
    /// </summary>
    private void WelcomeClients(long time, int room)
    {
        while (room > 0 && !hall.Faults.Silent)
        {
            var client = Doors.TryAccept(m_Door);
            if (client is null)
                break;
            SendWords(client, time);
            room--;
        }
        while (m_Expiries.TryPeek(out var oldest) && oldest.Until < time)
        {
            m_Expiries.Dequeue();
            m_Expected.Remove(oldest.Words);
        }
    }

    /// <summary>Sends each client what is waiting for it, and removes those whose connection has ended.</summary>
    private void ServeGuests(long time)
    {
        // Sessions may handle more commands after each step, not after each pass: every datagram causes a pass, so a
        // client could gain by sending thousands.
        var isStep = time - m_LastStep >= Hall.StepTime;
        if (isStep)
            m_LastStep = time;
        foreach (var (address, guest) in m_Guests)
        {
            if (isStep)
                guest.Session.AllowCommands();
            if (guest.Session.IsClosed || guest.Link.IsSilent(unchecked((uint)time)))
            {
                m_Guests.Remove(address);
                hall.Leave(guest.Session);
                continue;
            }
            Send(address, guest.Link, time);
        }
    }

    private void Send(EndPoint address, HallLink link, long time)
    {
        var now = unchecked((uint)time);
        for (var sent = 0; sent < MostAtOnce; sent++)
        {
            var bytes = link.Next(now);
            if (bytes.IsEmpty)
                return;
            m_Out.Put((address, bytes.ToArray()), time);
            link.Sent(bytes.Length, now);
        }
    }

    private void Receive(long time)
    {
        try
        {
            EndPoint from = new IPEndPoint(IPAddress.Any, 0);
            var size = m_Datagrams.ReceiveFrom(m_Buff, ref from);
            m_In.Put((from, m_Buff[..size]), time);
        }
        catch (SocketException)
        {
            // Some systems report here that an earlier datagram couldn't be delivered, since its client is gone.
        }
    }

    /// <summary>Sends a client its two random numbers and the port for datagrams, and closes the connection.</summary>
    private void SendWords(Socket client, long time)
    {
        using var _ = client;
        var first = Hall.NewKey();
        var second = Hall.NewKey();
        var reply = new byte[16];
        BinaryPrimitives.WriteUInt32LittleEndian(reply, ServerAgreement.CheckWord);
        BinaryPrimitives.WriteUInt32LittleEndian(reply.AsSpan(4), first);
        BinaryPrimitives.WriteUInt32LittleEndian(reply.AsSpan(8), second);
        BinaryPrimitives.WriteInt32LittleEndian(reply.AsSpan(12), Doors.PortOf(m_Datagrams));
        var sent = client.Send(reply, SocketFlags.None, out var error);
        if (sent != reply.Length || error != SocketError.Success)
            return;

        var words = (first & WordBits, second & WordBits);
        m_Expected.Add(words);
        m_Expiries.Enqueue((words, time + HelloTime));
    }

    private void Handle(EndPoint from, byte[] bytes, long time)
    {
        var isHello =
            bytes.Length == HelloSize && BinaryPrimitives.ReadUInt32LittleEndian(bytes) == ConstValue.PING_ID;
        if (isHello)
        {
            HandleHello(from, bytes, time);
            return;
        }
        var guest = m_Guests.GetValueOrDefault(from);
        if (guest is null || guest.Session.IsClosed)
            return;

        bytes.CopyTo(guest.Link.Room);
        var isSound = guest.Link.Receive(bytes.Length, unchecked((uint)time));
        if (isSound)
            return;
        // The datagram is malformed, and the game's clients never send such. Close the connection, or somebody could
        // fill the disk with log lines.
        hall.Log($"{from} sent a datagram without sense: {Convert.ToHexString(bytes)}");
        guest.Session.Close();
    }

    /// <summary>Opens a session for a client that sends back its random numbers, and answers it.</summary>
    private void HandleHello(EndPoint from, byte[] hello, long time)
    {
        // The client repeats its greeting until our answer arrives. If it is known already, its session goes on.
        if (!m_Guests.ContainsKey(from))
        {
            var first = BinaryPrimitives.ReadUInt32LittleEndian(hello.AsSpan(4)) & WordBits;
            var second = BinaryPrimitives.ReadUInt32LittleEndian(hello.AsSpan(8)) & WordBits;
            if (!m_Expected.Remove((first, second)))
                return;
            var session = new Session(hall);
            var link = new HallLink(session, session.TakeFrame, unchecked((uint)time));
            m_Guests.Add(from, new Guest(session, link));
            m_LatestGuests.Enqueue(from);
            if (m_LatestGuests.Count > MostLatestGuests)
            {
                var oldest = m_LatestGuests.Dequeue();
                CloseUnlessPlayer(oldest);
            }
        }
        byte[] answer = [.. LinkWords.KeepAlive];
        m_Out.Put((from, answer), time);
    }

    /// <summary>Closes the connection of the guest with this address, unless a player has logged on over it.</summary>
    private void CloseUnlessPlayer(EndPoint address)
    {
        var guest = m_Guests.GetValueOrDefault(address);
        if (guest is not null && guest.Session.UserID == 0)
            guest.Session.Close();
    }
}
