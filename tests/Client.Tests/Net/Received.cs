using Dorvane.Client.Net;

namespace Dorvane.Client.Tests.Net;

/// <summary>Takes the frames of a link, as many as it may hold.</summary>
internal sealed class Received : INetHandler
{
    public List<byte[]> Frames { get; } = [];

    public int Most { get; set; } = int.MaxValue;

    public bool HasSpace => Frames.Count < Most;

    public bool Handle(byte[] data, int offset, int length)
    {
        Frames.Add(data[offset..(offset + length)]);
        return true;
    }

    public void StateChanged(NetState state)
    {
    }
}
