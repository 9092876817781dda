using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Net;

/// <summary>One link to one server. It is not used again after its end.</summary>
public interface INetClient
{
    bool IsConnected { get; }

    /// <summary>Commands that have not gone out yet.</summary>
    uint Waiting { get; }

    /// <summary>Blocks for seconds: call it on a thread of its own. Disconnect ends it early.</summary>
    bool Connect(string ip, ushort port, uint newip, ushort newport, bool bThread);

    void Disconnect();

    /// <summary>Tells the handler on the main thread when the link was lost.</summary>
    void Update();

    void Send<T>(T cmd) where T : NetCmdBase;
}
