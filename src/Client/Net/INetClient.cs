using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Net;

/// <summary>A connection to one server. After its end it can't be used again.</summary>
public interface INetClient
{
    bool IsConnected { get; }

    /// <summary>Number of commands in the queue that haven't been sent yet.</summary>
    uint Waiting { get; }

    /// <summary>
    /// Connects to the server. This can block for seconds, so call it on a separate thread. <see cref="Disconnect"/>
    /// cancels it. <paramref name="newip"/> and <paramref name="newport"/> come from the log-on reply and are only used
    /// for the hall: the client sends them in its greeting.
    /// </summary>
    bool Connect(string ip, ushort port, uint newip, ushort newport, bool bThread);

    void Disconnect();

    /// <summary>Call this on the main thread: if the connection was lost, it informs the handler.</summary>
    void Update();

    void Send<T>(T cmd)
        where T : NetCmdBase;
}
