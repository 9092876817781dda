namespace Dorvane.Client.Games.Banker;

/// <summary>The last rounds, at most eight: four bits each, the oldest lowest.</summary>
public readonly record struct BankerGameLog(byte GameSum, uint GameLog)
{
    public const int Most = 8;

    /// <summary>How many of them are known.</summary>
    public int Count => Math.Min((int)GameSum, Most);

    /// <summary>Round 0 is the oldest.</summary>
    public int this[int round] => (int)(GameLog >> 4 * round & 15);

    public BankerGameLog Add(int result) => Count < Most
        ? new((byte)(Count + 1), GameLog & (1u << 4 * Count) - 1 | (uint)result << 4 * Count)
        : new(Most, GameLog >> 4 | (uint)result << 4 * (Most - 1));
}
