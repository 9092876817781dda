namespace Dorvane.Client.Config;

/// <summary>
/// The fish lottery: the score that each kind of fish brings, and the levels that a player reaches with his total
/// score.
/// </summary>
public sealed class tagLottery
{
    /// <summary>A player must catch this many fish that bring a score before he can draw.</summary>
    public byte MaxLotteryFishSum;

    public OrderedDictionary<byte, tagLotteryOnce> LotteryMap = [];
    public OrderedDictionary<byte, uint> FishScore = [];

    public uint GetFishLotteryScore(byte fishTypeID) => FishScore.GetValueOrDefault(fishTypeID);

    /// <summary>
    /// Adds a caught fish to a player's score and to his number of fish. Most kinds of fish bring no score and aren't
    /// counted.
    /// </summary>
    /// <param name="multiple">The factor by which the fish's value was multiplied, such as the bullet rate.</param>
    /// <returns>True if the fish was counted.</returns>
    public bool Count(byte fishTypeID, int multiple, ref uint score, ref byte fishSum)
    {
        var addedScore = (ulong)GetFishLotteryScore(fishTypeID) * (uint)Math.Max(0, multiple);
        if (addedScore == 0)
            return false;
        score = (uint)Math.Min(score + addedScore, uint.MaxValue);
        fishSum = (byte)Math.Min(fishSum + 1, byte.MaxValue);
        return true;
    }

    /// <summary>
    /// The ID of the level with the highest required score that <paramref name="score"/> reaches, the last one if
    /// several require the same; 0 if none.
    /// </summary>
    public byte LevelOf(uint score)
    {
        tagLotteryOnce? best = null;
        foreach (var level in LotteryMap.Values)
        {
            var isReached = level.NeedUseScore <= score;
            var isHighest = best is null || level.NeedUseScore >= best.NeedUseScore;
            if (isReached && isHighest)
                best = level;
        }
        return best?.LotteryID ?? 0;
    }
}
