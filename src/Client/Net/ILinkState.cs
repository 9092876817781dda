namespace Dorvane.Client.Net;

/// <summary>
/// Protocol state of a connection, without its socket and clock: the caller transfers the bytes and passes the time in
/// milliseconds.
/// </summary>
public interface ILinkState
{
    /// <summary>
    /// Buffer for the next received bytes. Empty while it is full of commands that can't be handled yet.
    /// </summary>
    Span<byte> Room { get; }

    /// <summary>
    /// Processes the bytes that the caller has written to <see cref="Room"/>. Call it with a count of 0, too: earlier
    /// commands may be waiting. False if the data is invalid; the connection must then be closed.
    /// </summary>
    bool Receive(int count, uint now);

    bool IsSilent(uint now);

    /// <summary>
    /// The bytes to send now; empty if there are none. They remain due until the caller reports them to
    /// <see cref="Sent"/>.
    /// </summary>
    ReadOnlySpan<byte> Next(uint now);

    void Sent(int count, uint now);
}
