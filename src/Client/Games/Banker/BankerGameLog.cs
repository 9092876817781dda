namespace Dorvane.Client.Games.Banker;

/// <summary>
/// Results of the last rounds, at most eight. Each takes four bits; the oldest is in the lowest ones.
/// </summary>
public readonly record struct BankerGameLog(byte GameSum, uint GameLog)
{
    public const int Most = 8;

    private const int BitsEach = 4;

    /// <summary>Number of results in the log.</summary>
    public int Count => Math.Min((int)GameSum, Most);

    /// <summary>The result of a round; round 0 is the oldest.</summary>
    public int this[int round] => (int)((GameLog >> (BitsEach * round)) & 15);

    /// <summary>The log with one more result. If it was full, the oldest result is dropped.</summary>
    public BankerGameLog Add(int result)
    {
        if (Count == Most)
        {
            var withoutOldest = new BankerGameLog(Most - 1, GameLog >> BitsEach);
            return withoutOldest.Add(result);
        }
        var shift = BitsEach * Count;
        // Higher bits don't belong to any result yet, whatever the hall has sent in them.
        var earlierBits = (1u << shift) - 1;
        var earlierResults = GameLog & earlierBits;
        var newest = (uint)result << shift;
        return new((byte)(Count + 1), earlierResults | newest);
    }
}
