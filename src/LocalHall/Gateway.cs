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
    private const int MostAtOnce = 4;

    /// <summary>
    /// A connection without a player is closed when this many newer ones have been opened. Those of players need no
    /// limit, since each player has one only.
    /// </summary>
    private const int MostStrangers = 1000;

    private const long HelloTime = 30_000;

    // The client sets the other two bits of both random numbers.
    private const uint WordBits = 0x3FFFFFFF;

    private readonly Socket m_Door = Doors.Open(SocketType.Stream, port);
    private readonly Socket m_Datagrams = Doors.Open(SocketType.Dgram, 0);
    private readonly byte[] m_Buff = new byte[DatagramLink.MaxSize];
    private readonly BadLine<(EndPoint From, byte[] Bytes)> m_In = new(new Random(hall.Chance.Next()), hall.Faults);
    private readonly BadLine<(EndPoint To, byte[] Bytes)> m_Out = new(new Random(hall.Chance.Next()), hall.Faults);
    private readonly HashSet<(uint, uint)> m_Expected = [];
    private readonly Queue<((uint, uint) Words, long Until)> m_Hellos = [];
    private readonly Dictionary<EndPoint, Guest> m_Guests = [];
    private readonly Queue<EndPoint> m_Newcomers = [];
    private long m_LastStep;

    private sealed record Guest(Session Session, HallLink Link);

    public ushort Port => Doors.PortOf(m_Door);

    /// <param name="room">The largest number of new connections to accept.</param>
    public void Pass(long time, int room)
    {
        var now = unchecked((uint)time);
        for (; room > 0 && !hall.Faults.Silent && Doors.Greet(m_Door) is { } client; room--)
            Welcome(client, time);
        while (m_Hellos.TryPeek(out var oldest) && oldest.Until < time)
            m_Expected.Remove(m_Hellos.Dequeue().Words);

        while (m_Datagrams.Poll(0, SelectMode.SelectRead))
            Receive(time);
        while (m_In.TryTake(time, out var datagram))
            Take(datagram.From, datagram.Bytes, time);

        // Sessions may handle more commands after each step, not after each pass: every datagram causes a pass, so a
        // client could gain by sending thousands.
        var isStep = time - m_LastStep >= Hall.StepTime;
        if (isStep)
            m_LastStep = time;
        foreach (var (place, guest) in m_Guests)
        {
            if (isStep)
                guest.Session.AllowCommands();
            if (guest.Session.IsClosed || guest.Link.IsSilent(now))
            {
                m_Guests.Remove(place);
                hall.Leave(guest.Session);
                continue;
            }
            for (var sent = 0; sent < MostAtOnce && guest.Link.Next(now) is { IsEmpty: false } bytes; sent++)
            {
                m_Out.Put((place, bytes.ToArray()), time);
                guest.Link.Sent(bytes.Length, now);
            }
        }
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

    private void Welcome(Socket client, long time)
    {
        using var _ = client;
        var a = Hall.NewKey();
        var b = Hall.NewKey();
        var reply = new byte[16];
        BinaryPrimitives.WriteUInt32LittleEndian(reply, ServerAgreement.CheckWord);
        BinaryPrimitives.WriteUInt32LittleEndian(reply.AsSpan(4), a);
        BinaryPrimitives.WriteUInt32LittleEndian(reply.AsSpan(8), b);
        BinaryPrimitives.WriteInt32LittleEndian(reply.AsSpan(12), Doors.PortOf(m_Datagrams));
        if (client.Send(reply, SocketFlags.None, out var error) == reply.Length && error == SocketError.Success)
        {
            m_Expected.Add((a & WordBits, b & WordBits));
            m_Hellos.Enqueue(((a & WordBits, b & WordBits), time + HelloTime));
        }
    }

    private void Take(EndPoint from, byte[] bytes, long time)
    {
        if (bytes.Length == 18 && BinaryPrimitives.ReadUInt32LittleEndian(bytes) == ConstValue.PING_ID)
        {
            Greet(from, bytes, time);
            return;
        }
        if (!m_Guests.TryGetValue(from, out var guest) || guest.Session.IsClosed)
            return;

        bytes.CopyTo(guest.Link.Room);
        if (guest.Link.Receive(bytes.Length, unchecked((uint)time)))
            return;
        // The datagram is malformed, and the game's clients never send such. Close the connection, or somebody could
        // fill the disk with log lines.
        hall.Log($"{from} sent a datagram without sense: {Convert.ToHexString(bytes)}");
        guest.Session.Close();
    }

    private void Greet(EndPoint from, byte[] hello, long time)
    {
        // The client repeats its greeting until our answer arrives. If it is known already, its session goes on.
        if (!m_Guests.ContainsKey(from))
        {
            var a = BinaryPrimitives.ReadUInt32LittleEndian(hello.AsSpan(4)) & WordBits;
            var b = BinaryPrimitives.ReadUInt32LittleEndian(hello.AsSpan(8)) & WordBits;
            if (!m_Expected.Remove((a, b)))
                return;
            var session = new Session(hall);
            m_Guests.Add(from, new Guest(session, new HallLink(session, session.TakeFrame, unchecked((uint)time))));
            m_Newcomers.Enqueue(from);
            if (
                m_Newcomers.Count > MostStrangers
                && m_Guests.TryGetValue(m_Newcomers.Dequeue(), out var oldest)
                && oldest.Session.UserID == 0
            )
                oldest.Session.Close();
        }
        m_Out.Put((from, [.. LinkWords.KeepAlive]), time);
    }
}
