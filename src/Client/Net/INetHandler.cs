namespace Dorvane.Client.Net;

/// <summary>Owns a link: takes its frames on the link's thread and its end on the main thread.</summary>
public interface INetHandler
{
    /// <summary>Whether another frame can be taken now. Otherwise the link keeps it, or lets the server send it again.</summary>
    bool HasSpace { get; }

    /// <summary>False when the frame is no command of ours.</summary>
    bool Handle(byte[] data, int offset, int length);

    void StateChanged(NetState state);
}
