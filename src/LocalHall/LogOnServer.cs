using System.Net.Sockets;
using Dorvane.Client.Net;

namespace Dorvane.LocalHall;

/// <summary>Where a client names its account and learns the way to the hall.</summary>
internal sealed class LogOnServer(Hall hall, ushort port) : IDisposable
{
    /// <summary>Each takes one of the files that the program may have open.</summary>
    private const int MostGuests = 100;

    private readonly Socket m_Door = Doors.Open(SocketType.Stream, port);
    private readonly List<Guest> m_Guests = [];

    private sealed record Guest(Socket Socket, Session Session, StreamLink Link);

    public ushort Port => Doors.PortOf(m_Door);

    /// <param name="room">For so many who knock.</param>
    public void Pass(uint now, int room)
    {
        for (; room > 0 && Doors.Greet(m_Door) is { } socket; room--)
        {
            socket.Blocking = false;
            var session = new Session(hall);
            m_Guests.Add(new Guest(socket, session, new StreamLink(session, session.TakeFrame, now)));
            // Whoever has been here longest wants nothing more, and his client finds the way again.
            if (m_Guests.Count > MostGuests)
                m_Guests.First(static guest => !guest.Session.IsClosed).Session.Close();
        }

        for (var i = m_Guests.Count - 1; i >= 0 && !hall.Faults.Silent; i--)
        {
            var (socket, session, link) = m_Guests[i];
            session.BeginPass();
            if (!session.IsClosed && link.Pass(socket, now))
                continue;
            socket.Dispose();
            m_Guests.RemoveAt(i);
            hall.Leave(session);
        }
    }

    public void Dispose()
    {
        m_Door.Dispose();
        m_Guests.ForEach(guest => guest.Socket.Dispose());
    }
}
