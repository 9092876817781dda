namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>What a player chose last: he finds it again when he comes back.</summary>
internal sealed class Habits
{
    public byte Cannon { get; set; }

    /// <summary>Those that he chose before, the last one last: the newest may only have been lent.</summary>
    public List<byte> Before { get; } = [];

    /// <summary>By room.</summary>
    public Dictionary<byte, byte> Rates { get; } = [];

    /// <summary>The last one in each contest.</summary>
    public Dictionary<byte, byte> ContestRates { get; } = [];

    public void Choose(byte cannon)
    {
        if (cannon == Cannon)
            return;
        Before.Remove(cannon);
        Before.Add(Cannon);
        Cannon = cannon;
    }

    /// <summary>The last one that he still has.</summary>
    public byte CannonOf(Sitter player) => player.Owns(Cannon) ? Cannon : Before.LastOrDefault(player.Owns);
}
