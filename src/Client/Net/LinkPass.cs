using System.Net.Sockets;

namespace Dorvane.Client.Net;

/// <summary>Transfers data between a connection's protocol state and its non-blocking socket.</summary>
public static class LinkPass
{
    /// <summary>
    /// Receives and sends what is possible now, without waiting. False if the connection is lost or has received
    /// invalid data.
    /// </summary>
    public static bool Pass(this ILinkState link, Socket socket, uint now)
    {
        // Reads at most twice, so that sending has its turn however much arrives.
        const int mostReads = 2;
        for (var reads = 0; reads < mostReads; reads++)
        {
            var count = Receive(socket, link.Room);
            var isLost = count < 0;
            if (isLost)
                return false;

            // Also called if nothing was received: earlier commands may be waiting in the buffer.
            var isValid = link.Receive(count, now);
            if (!isValid)
                return false;
            if (count == 0)
                break;
        }
        if (link.IsSilent(now))
            return false;

        var bytes = link.Next(now);
        if (bytes.IsEmpty)
            return true;
        var sent = Send(socket, bytes);
        if (sent > 0)
            link.Sent(sent, now);
        return true;
    }

    /// <summary>
    /// Returns the number of received bytes; 0 if there are none now, -1 if the connection is lost. That of a datagram
    /// socket never is.
    /// </summary>
    private static int Receive(Socket socket, Span<byte> room)
    {
        if (room.IsEmpty)
            return 0;

        var count = socket.Receive(room, SocketFlags.None, out var error);
        if (socket.SocketType == SocketType.Dgram)
            return error == SocketError.Success ? count : 0;
        if (error == SocketError.WouldBlock)
            return 0;
        return error == SocketError.Success && count > 0 ? count : -1;
    }

    private static int Send(Socket socket, ReadOnlySpan<byte> bytes)
    {
        var count = socket.Send(bytes, SocketFlags.None, out var error);
        if (error == SocketError.Success)
            return count;

        // Reports a refused datagram as sent, as if it had been lost on its way: it is repeated if no acknowledgement
        // comes.
        var isRefused = socket.SocketType == SocketType.Dgram && error != SocketError.WouldBlock;
        return isRefused ? bytes.Length : 0;
    }
}
