namespace Dorvane.Client.Games.Banker;

/// <summary>
/// Results of the last rounds, at most eight. Each takes four bits; the oldest is in the lowest ones.
/// </summary>
public readonly record struct BankerGameLog(byte GameSum, uint GameLog)
{
    public const int Most = 8;

    /// <summary>Number of results in the log.</summary>
    public int Count => Math.Min((int)GameSum, Most);

    /// <summary>The result of a round; round 0 is the oldest.</summary>
    public int this[int round] => (int)(GameLog >> 4 * round & 15);

    public BankerGameLog Add(int result) =>
        Count < Most
            ? new((byte)(Count + 1), GameLog & (1u << 4 * Count) - 1 | (uint)result << 4 * Count)
            : new(Most, GameLog >> 4 | (uint)result << 4 * (Most - 1));
}
