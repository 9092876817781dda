namespace Dorvane.Client.Config;

/// <summary>The fish lottery: what catches score, and the levels that scores reach.</summary>
public sealed class tagLottery
{
    /// <summary>Scoring fish to be caught before a draw.</summary>
    public byte MaxLotteryFishSum;

    public OrderedDictionary<byte, tagLotteryOnce> LotteryMap = [];
    public OrderedDictionary<byte, uint> FishScore = [];

    public uint GetFishLotteryScore(byte fishTypeID) => FishScore.GetValueOrDefault(fishTypeID);

    /// <summary>Counts a caught fish; most kinds score nothing.</summary>
    /// <param name="multiple">What the catch multiplies the fish's worth by.</param>
    /// <returns>Whether anything has changed.</returns>
    public bool Count(byte fishTypeID, int multiple, ref uint score, ref byte fishSum)
    {
        var won = (ulong)GetFishLotteryScore(fishTypeID) * (uint)Math.Max(0, multiple);
        if (won == 0)
            return false;
        score = (uint)Math.Min(score + won, uint.MaxValue);
        fishSum = (byte)Math.Min(fishSum + 1, byte.MaxValue);
        return true;
    }

    /// <summary>The level that a score reaches: the one that wants most of those within reach, of several the last. 0 for none.</summary>
    public byte LevelOf(uint score)
    {
        tagLotteryOnce? best = null;
        foreach (var level in LotteryMap.Values)
            if (level.NeedUseScore <= score && level.NeedUseScore >= (best?.NeedUseScore ?? 0))
                best = level;
        return best?.LotteryID ?? 0;
    }
}
