using System.Net.Sockets;
using Dorvane.Client.Net;

namespace Dorvane.LocalHall;

/// <summary>The log-on server: a client sends its account here, and gets a pass and the address of the hall.</summary>
internal sealed class LogOnServer(Hall hall, ushort port) : IDisposable
{
    /// <summary>
    /// The largest number of open connections. Each uses one of the limited number of files that a process may have
    /// open.
    /// </summary>
    private const int MostGuests = 100;

    private readonly Socket m_Door = Doors.Open(SocketType.Stream, port);
    private readonly List<Guest> m_Guests = [];

    private sealed record Guest(Socket Socket, Session Session, StreamLink Link);

    public ushort Port => Doors.PortOf(m_Door);

    /// <param name="room">The largest number of new connections to accept.</param>
    public void Pass(uint now, int room)
    {
        WelcomeClients(now, room);
        ServeGuests(now);
    }

    private void WelcomeClients(uint now, int room)
    {
        for (var i = 0; i < room; i++)
        {
            var socket = Doors.TryAccept(m_Door);
            if (socket is null)
                break;
            Welcome(socket, now);
        }
    }

    /// <summary>Exchanges data with each client, and removes those whose connection has ended.</summary>
    private void ServeGuests(uint now)
    {
        for (var i = m_Guests.Count - 1; i >= 0; i--)
        {
            // Simulates a dead network, for tests. Asked again for each client, since a test may switch it on at any
            // time.
            if (hall.Faults.Silent)
                return;

            var (socket, session, link) = m_Guests[i];
            session.AllowCommands();
            var isOpen = false;
            if (!session.IsClosed)
                isOpen = link.Pass(socket, now);
            if (isOpen)
                continue;
            socket.Dispose();
            m_Guests.RemoveAt(i);
            hall.Leave(session);
        }
    }

    private void Welcome(Socket socket, uint now)
    {
        socket.Blocking = false;
        var session = new Session(hall);
        var link = new StreamLink(session, session.TakeFrame, now);
        m_Guests.Add(new Guest(socket, session, link));
        if (m_Guests.Count <= MostGuests)
            return;

        // Close the oldest connection. Its client has probably got what it wanted, and otherwise connects again.
        var oldest = m_Guests.First(static guest => !guest.Session.IsClosed);
        oldest.Session.Close();
    }

    public void Dispose()
    {
        m_Door.Dispose();
        m_Guests.ForEach(guest => guest.Socket.Dispose());
    }
}
