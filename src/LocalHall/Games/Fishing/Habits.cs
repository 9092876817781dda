namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>What a player chose last: he finds it again when he comes back.</summary>
internal sealed class Habits
{
    public byte Cannon { get; set; }

    /// <summary>By room.</summary>
    public Dictionary<byte, byte> Rates { get; } = [];
}
