using System.Net;
using System.Net.Sockets;

namespace Dorvane.LocalHall;

/// <summary>The two servers that clients of the hall connect to: the log-on server and the gateway.</summary>
internal sealed class Doors : IDisposable
{
    /// <summary>
    /// New connections that each server accepts: for each millisecond since the last <see cref="Pass"/>, and in one
    /// Pass at most. More could keep the hall from its other work, and push out clients that have just connected and
    /// not logged on yet.
    /// </summary>
    private const int MostInMillisecond = 2;
    private const int MostInPass = 100;

    private readonly LogOnServer m_LogOn;
    private readonly Gateway m_Gateway;
    private long m_LastPass;

    /// <summary>Opens both ports; 0 stands for any free one. Throws a SocketException if a port is taken.</summary>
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
        // The protocol must be named: otherwise a port stays taken for a minute after its server has closed.
        var protocol = kind == SocketType.Stream ? ProtocolType.Tcp : ProtocolType.Udp;
        var socket = new Socket(AddressFamily.InterNetwork, kind, protocol);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
        if (kind == SocketType.Stream)
            socket.Listen();
        return socket;
    }

    /// <summary>
    /// Accepts a waiting connection. Returns null if there is none, or if accepting it fails: the client may be gone
    /// again, or the process may have too many files open, and that must not stop the hall.
    /// </summary>
    public static Socket? TryAccept(Socket door)
    {
        try
        {
            var isSomebodyWaiting = door.Poll(0, SelectMode.SelectRead);
            if (!isSomebodyWaiting)
                return null;
            return door.Accept();
        }
        catch (SocketException)
        {
            return null;
        }
    }

    public static ushort PortOf(Socket socket) => (ushort)((IPEndPoint)socket.LocalEndPoint!).Port;

    public void Pass(long time)
    {
        var milliseconds = time - m_LastPass;
        var room = (int)Math.Min(milliseconds * MostInMillisecond, MostInPass);
        m_LastPass = time;
        m_LogOn.Pass(unchecked((uint)time), room);
        m_Gateway.Pass(time, room);
    }

    /// <summary>Waits a few milliseconds, or until a datagram arrives.</summary>
    public void Wait() => m_Gateway.Wait();

    public void Dispose()
    {
        m_LogOn.Dispose();
        m_Gateway.Dispose();
    }
}
