using System.Net.Sockets;

namespace Dorvane.LocalHall.Downloads;

/// <summary>Accepts connections and answers each in a task of its own, until it is disposed.</summary>
internal sealed class ConnectionListener : IDisposable
{
    /// <summary>
    /// Most connections at a time: each takes one of the files that the program may have open. One more closes the
    /// oldest.
    /// </summary>
    private const int MostGuests = 150;

    private static readonly TimeSpan m_Patience = TimeSpan.FromSeconds(3);
    private static readonly TimeSpan m_Pause = TimeSpan.FromMilliseconds(100);

    private readonly Socket m_Socket;
    private readonly CancellationTokenSource m_Closing = new();

    /// <summary>One for each open connection, which it closes; the oldest first.</summary>
    private readonly List<CancellationTokenSource> m_Guests = [];
    private readonly ServerLog m_Log;
    private readonly Func<NetworkStream, CancellationTokenSource, Task> m_Answer;

    /// <summary>Port 0 stands for any free one. Throws a SocketException if the port is taken.</summary>
    /// <param name="answer">Answers one connection. Its token source cancels after a few seconds, unless CancelAfter
    /// allows more time.</param>
    public ConnectionListener(ushort port, ServerLog log, Func<NetworkStream, CancellationTokenSource, Task> answer)
    {
        m_Log = log;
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
        {
            try
            {
                var client = await m_Socket.AcceptAsync(m_Closing.Token).ConfigureAwait(false);
                _ = Answer(client);
            }
            catch (SocketException fault)
            {
                // The client hung up first, or the program has too many open files. After a pause the next attempt may
                // work.
                m_Log.Write("Nobody could be let in: " + fault.Message);
                await Task.Delay(m_Pause, m_Closing.Token).ConfigureAwait(false);
            }
        }
    }

    private async Task Answer(Socket client)
    {
        using var stream = new NetworkStream(client, ownsSocket: true);
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(m_Closing.Token);
        patience.CancelAfter(m_Patience);
        AddGuest(patience);
        try
        {
            await m_Answer(stream, patience).ConfigureAwait(false);
        }
        catch (Exception fault) when (IsLostConnection(fault))
        {
            // The client hung up or was too slow, a newer connection needed the room, or this server is closing.
        }
        catch (Exception fault)
        {
            m_Log.Write(fault.ToString());
        }
        finally
        {
            lock (m_Guests)
                m_Guests.Remove(patience);
        }
    }

    /// <summary>Remembers a new connection, and closes the oldest one if there are too many.</summary>
    private void AddGuest(CancellationTokenSource guest)
    {
        lock (m_Guests)
        {
            m_Guests.Add(guest);
            if (m_Guests.Count <= MostGuests)
                return;
            m_Guests[0].CancelAfter(TimeSpan.Zero);
            m_Guests.RemoveAt(0);
        }
    }

    private static bool IsLostConnection(Exception fault) =>
        fault
            is OperationCanceledException
                or EndOfStreamException
                or IOException { InnerException: SocketException };
}
