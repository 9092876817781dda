using System.Net;
using System.Net.Sockets;

namespace Dorvane.Client.Net.Download;

/// <summary>The connection that downloads one range.</summary>
internal sealed class ChunkLine : IDisposable
{
    private const int ReceiveBuffer = 128 * 1024;

    private readonly Socket m_Socket = NetClient.CreateSocket(bTCP: true, blocking: false);
    private volatile bool m_IsConnected;
    private volatile bool m_IsClosed;

    public ChunkLine(DownChunkData chunk)
    {
        Chunk = chunk;
        m_Socket.ReceiveBufferSize = ReceiveBuffer;
        // In the background, since resolving the host name may take long and would hold up the other ranges.
        Task.Run(Connect);
    }

    public DownChunkData Chunk { get; }

    /// <summary>
    /// Sends the request or receives data, without waiting. False if the connection has failed and must be closed.
    /// </summary>
    public bool Poll(uint now)
    {
        if (Chunk.State == ChunkState.CHUNK_CONNECT)
        {
            if (!m_IsConnected)
                return !Chunk.IsSilent(now);
            Chunk.Connected(now);
        }
        var isOpen = Chunk.Pass(m_Socket, now);
        return isOpen || Chunk.IsTooEarlyToFail(now);
    }

    public void Dispose()
    {
        m_IsClosed = true;
        m_Socket.Dispose();
    }

    private async Task Connect()
    {
        var server = Chunk.Server!.Server;
        try
        {
            var port = server.Port;
            var address = HostNames.Instance.GetHostAddresses(server.IP, ref port, HostNames.Tcp);
            await m_Socket.ConnectAsync(IPAddress.Parse(address), port).ConfigureAwait(false);
            m_IsConnected = true;
        }
        catch (Exception fault) when (fault is SocketException or ObjectDisposedException)
        {
            if (!m_IsClosed)
                LogMgr.Log($"{server.IP}:{server.Port}: {fault.Message}");
        }
    }
}
