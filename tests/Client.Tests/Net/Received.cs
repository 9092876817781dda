using Dorvane.Client.Net;

namespace Dorvane.Client.Tests.Net;

/// <summary>Collects the frames that a connection delivers, up to a limit.</summary>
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

    public void StateChanged(NetState state) { }
}
