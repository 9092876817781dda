namespace Dorvane.Client.Net;

/// <summary>What a link knows and decides, without socket and clock: the thread around it moves the bytes and tells the time in milliseconds.</summary>
public interface ILinkState
{
    /// <summary>Where the next bytes go; empty while those that came before still wait.</summary>
    Span<byte> Room { get; }

    /// <summary>Reads what was put into the room, also when that was nothing. False when it makes no sense: the link is lost.</summary>
    bool Receive(int count, uint now);

    bool IsSilent(uint now);

    /// <summary>What goes out now, empty when there is nothing. The same again until it is sent.</summary>
    ReadOnlySpan<byte> Next(uint now);

    void Sent(int count, uint now);
}
