namespace Dorvane.Client.Config;

/// <summary>The fish lottery: what catches score, and the levels that scores reach.</summary>
public sealed class tagLottery
{
    /// <summary>Scoring fish to be caught before a draw.</summary>
    public byte MaxLotteryFishSum;

    public OrderedDictionary<byte, tagLotteryOnce> LotteryMap = [];
    public OrderedDictionary<byte, uint> FishScore = [];

    public uint GetFishLotteryScore(byte fishTypeID) => FishScore.GetValueOrDefault(fishTypeID);
}
