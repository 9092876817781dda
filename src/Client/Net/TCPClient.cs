using System.Diagnostics;
using System.Net.Sockets;

namespace Dorvane.Client.Net;

/// <summary>
/// TCP connection to the log-on server or the server for error reports. If it is opened without a thread, it can only
/// send raw bytes, with <see cref="Send(byte[])"/>.
/// </summary>
public sealed class TCPClient(INetHandler? handler) : NetClient(handler, 128)
{
    private readonly INetHandler? m_Handler = handler;

    /// <summary>The socket of a connection without a thread; null for others.</summary>
    private Socket? m_SocketWithoutThread;

    public override bool Connect(string ip, ushort port, uint newip, ushort newport, bool bThread)
    {
        try
        {
            if (Open(ip, port) is not { } socket)
                return false;

            if (bThread && m_Handler is not null)
            {
                m_SocketWithoutThread = null;
                var link = new StreamLink(m_Handler, () => TakeFrame(prefixSize: 0), Utility.GetTickCount());
                Start(socket, link);
            }
            else
            {
                m_SocketWithoutThread = socket;
                Start(socket, link: null);
            }
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    public override void Disconnect()
    {
        base.Disconnect();
        m_SocketWithoutThread?.Dispose();
    }

    /// <summary>Sends raw bytes. True if the socket accepts all of them within 5 seconds.</summary>
    public bool Send(byte[] data)
    {
        // Without a connection, only a message without any bytes counts as sent.
        if (m_SocketWithoutThread is not { } socket)
            return data.Length == 0;

        var sent = 0;
        var since = Stopwatch.StartNew();
        while (sent < data.Length)
        {
            if (!WaitFor(socket, SelectMode.SelectWrite, since, 5000))
                return false;
            sent += socket.Send(data.AsSpan(sent), SocketFlags.None, out var error);
            if (error is not (SocketError.Success or SocketError.WouldBlock))
                return false;
        }
        return true;
    }
}
