using System.Net.Sockets;

namespace Dorvane.LocalHall.Downloads;

/// <summary>Lets clients in and answers each on its own, until it is closed.</summary>
internal sealed class Door : IDisposable
{
    private readonly Socket m_Socket;
    private readonly CancellationTokenSource m_Closing = new();
    private readonly Func<NetworkStream, CancellationToken, Task> m_Answer;

    /// <summary>Port 0 is any free one. Throws a SocketException where the port is taken.</summary>
    public Door(ushort port, Func<NetworkStream, CancellationToken, Task> answer)
    {
        m_Answer = answer;
        m_Socket = Doors.Open(SocketType.Stream, port);
        Task.Run(Open);
    }

    public ushort Port => Doors.PortOf(m_Socket);

    public void Dispose()
    {
        m_Closing.Cancel();
        m_Socket.Dispose();
    }

    private async Task Open()
    {
        while (!m_Closing.IsCancellationRequested)
            _ = Answer(await m_Socket.AcceptAsync(m_Closing.Token).ConfigureAwait(false));
    }

    private async Task Answer(Socket client)
    {
        using var stream = new NetworkStream(client, ownsSocket: true);
        try
        {
            await m_Answer(stream, m_Closing.Token).ConfigureAwait(false);
        }
        catch (Exception fault) when (fault is IOException or OperationCanceledException)
        {
            // The client has hung up, or this server closes.
        }
    }
}
