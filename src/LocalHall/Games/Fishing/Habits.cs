namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>The cannon and rates that a player chose last. He gets them again when he comes back.</summary>
internal sealed class Habits
{
    public byte Cannon { get; set; }

    /// <summary>
    /// Cannons that the player chose earlier, the latest last. They are kept because the current one may only be lent.
    /// </summary>
    public List<byte> Before { get; } = [];

    /// <summary>The last rate in each room.</summary>
    public Dictionary<byte, byte> Rates { get; } = [];

    /// <summary>The last rate in each contest.</summary>
    public Dictionary<byte, byte> ContestRates { get; } = [];

    public void ChooseCannon(byte cannon)
    {
        if (cannon == Cannon)
            return;
        Before.Remove(cannon);
        Before.Add(Cannon);
        Cannon = cannon;
    }

    /// <summary>The cannon that the player chose last, of those that he may still use.</summary>
    public byte UsableCannonOf(Sitter player) => player.Owns(Cannon) ? Cannon : Before.LastOrDefault(player.Owns);
}
