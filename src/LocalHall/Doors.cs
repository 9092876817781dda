using System.Net;
using System.Net.Sockets;

namespace Dorvane.LocalHall;

/// <summary>The hall's two doors on this machine: the log-on server's and its own.</summary>
internal sealed class Doors : IDisposable
{
    /// <summary>Whoever knocks without end must keep the hall neither from its turns nor from those who have just come and not yet said who they are.</summary>
    private const int MostInMillisecond = 2, MostInPass = 100;

    private readonly LogOnServer m_LogOn;
    private readonly Gateway m_Gateway;
    private long m_LastPass;

    /// <summary>Port 0 is any free one. Throws a SocketException where a port is taken.</summary>
    public Doors(Hall hall, ushort logOnPort, ushort gatePort)
    {
        m_LogOn = new(hall, logOnPort);
        try
        {
            m_Gateway = new(hall, gatePort);
        }
        catch
        {
            m_LogOn.Dispose();
            throw;
        }
    }

    public ushort LogOnPort => m_LogOn.Port;

    public ushort GatePort => m_Gateway.Port;

    public static Socket Open(SocketType kind, ushort port)
    {
        // Without its protocol named, a port stays taken for a minute after its server has gone.
        var socket = new Socket(AddressFamily.InterNetwork, kind, kind == SocketType.Stream ? ProtocolType.Tcp : ProtocolType.Udp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
        if (kind == SocketType.Stream)
            socket.Listen();
        return socket;
    }

    /// <summary>Who waits at a door; null for nobody. Whoever has gone again, or finds no room, must not keep the hall from all others.</summary>
    public static Socket? Greet(Socket door)
    {
        try
        {
            return door.Poll(0, SelectMode.SelectRead) ? door.Accept() : null;
        }
        catch (SocketException)
        {
            return null;
        }
    }

    public static ushort PortOf(Socket socket) => (ushort)((IPEndPoint)socket.LocalEndPoint!).Port;

    public void Pass(long time)
    {
        var room = (int)Math.Min((time - m_LastPass) * MostInMillisecond, MostInPass);
        m_LastPass = time;
        m_LogOn.Pass(unchecked((uint)time), room);
        m_Gateway.Pass(time, room);
    }

    /// <summary>Returns when a datagram comes, and soon in any case.</summary>
    public void Wait() => m_Gateway.Wait();

    public void Dispose()
    {
        m_LogOn.Dispose();
        m_Gateway.Dispose();
    }
}
