using System.Net.Sockets;

namespace Dorvane.LocalHall.Downloads;

/// <summary>Lets clients in and answers each on its own, until it is closed.</summary>
internal sealed class Door : IDisposable
{
    /// <summary>Each takes one of the files that the program may have open.</summary>
    private const int MostGuests = 200;

    private static readonly TimeSpan m_Patience = TimeSpan.FromSeconds(3);

    private readonly Socket m_Socket;
    private readonly CancellationTokenSource m_Closing = new();
    private readonly SemaphoreSlim m_Room = new(MostGuests);
    private readonly ServerLog m_Log;
    private readonly Func<NetworkStream, CancellationTokenSource, Task> m_Answer;

    /// <summary>Port 0 is any free one. Throws a SocketException where the port is taken.</summary>
    /// <param name="answer">A guest has seconds to say what he wants, and the answer gives him more by CancelAfter.</param>
    public Door(ushort port, ServerLog log, Func<NetworkStream, CancellationTokenSource, Task> answer)
    {
        (m_Log, m_Answer) = (log, answer);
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
        {
            await m_Room.WaitAsync(m_Closing.Token).ConfigureAwait(false);
            try
            {
                _ = Answer(await m_Socket.AcceptAsync(m_Closing.Token).ConfigureAwait(false));
            }
            catch (SocketException fault)
            {
                // He has gone again, or the program has no room for him: the next may find some.
                m_Room.Release();
                m_Log.Write("Nobody could be let in: " + fault.Message);
                await Task.Delay(m_Patience / 30, m_Closing.Token).ConfigureAwait(false);
            }
        }
    }

    private async Task Answer(Socket client)
    {
        using var stream = new NetworkStream(client, ownsSocket: true);
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(m_Closing.Token);
        patience.CancelAfter(m_Patience);
        try
        {
            await m_Answer(stream, patience).ConfigureAwait(false);
        }
        catch (Exception fault) when (fault is OperationCanceledException or EndOfStreamException or IOException { InnerException: SocketException })
        {
            // The client has hung up, or said nothing, or this server closes.
        }
        catch (Exception fault)
        {
            m_Log.Write(fault.ToString());
        }
        finally
        {
            m_Room.Release();
        }
    }
}
