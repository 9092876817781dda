namespace Dorvane.Client.Net;

/// <summary>
/// Owner of a connection: receives its commands on the connection's thread, and is informed of its end on the main
/// thread.
/// </summary>
public interface INetHandler
{
    /// <summary>
    /// Whether another command can be accepted now. If not, the connection keeps it, or doesn't acknowledge it, so that
    /// the server sends it again.
    /// </summary>
    bool HasSpace { get; }

    /// <summary>Accepts a received command. False if the bytes are no valid command.</summary>
    bool Handle(byte[] data, int offset, int length);

    void StateChanged(NetState state);
}
