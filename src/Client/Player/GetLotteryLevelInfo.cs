using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>
/// A player's progress from one lottery level to the next. Scores are shown to players divided by 10.
/// </summary>
public sealed class GetLotteryLevelInfo
{
    public const int Highest = 6;

    private const uint ScoreOfPoint = 10;

    public GetLotteryLevelInfo(tagLottery table, uint score)
    {
        lotteryLevel = table.LevelOf(score);
        if (IsHighest)
        {
            // At the highest level, the progress bar shows the step that led to it, as completed.
            curlevelscore = ScoreFor(Highest - 1);
            NextLevelScore = ScoreFor(Highest);
            LotteryScore = NextLevelScore;
        }
        else
        {
            curlevelscore = ScoreFor(lotteryLevel);
            NextLevelScore = ScoreFor(lotteryLevel + 1);
            LotteryScore = score;
        }

        // Returns 0 for a level that isn't in the table, such as level 0.
        uint ScoreFor(int level)
        {
            if (!table.LotteryMap.TryGetValue((byte)level, out var step))
                return 0;
            return step.NeedUseScore;
        }
    }

    /// <summary>The level that the score has reached: 0 for none, else 1 to <see cref="Highest"/>.</summary>
    public byte lotteryLevel { get; }

    public uint LotteryScore { get; }

    public uint curlevelscore { get; }

    public uint NextLevelScore { get; }

    public bool IsHighest => lotteryLevel == Highest;

    /// <summary>Converts a score to the points that players see.</summary>
    public static uint PointsOf(uint score) => score / ScoreOfPoint;

    private uint Done => PointsOf(LotteryScore - curlevelscore);

    private uint Needed => PointsOf(NextLevelScore - curlevelscore);

    /// <summary>Points gained since the last level and points between the two levels, such as "85/100".</summary>
    public string GetSliderValueTxt() => $"{Done}/{Needed}";

    /// <summary>Progress to the next level, from 0 to 1.</summary>
    public float GetSliderValue() =>
        NextLevelScore > curlevelscore ? (float)(LotteryScore - curlevelscore) / (NextLevelScore - curlevelscore) : 1;

    public uint GetNeedScoreToNext() => Needed - Done;

    /// <summary>
    /// Name of the level reached. At the highest level, this is the name of the level before it, and GetNextLotteryStr
    /// returns the highest.
    /// </summary>
    public string GetCurLotteryStr() => GetLotteryStr(IsHighest ? Highest - 1 : lotteryLevel);

    public string GetNextLotteryStr() => GetLotteryStr(IsHighest ? Highest : lotteryLevel + 1);

    public static string GetLotteryStr(int level) =>
        level is > 0 and <= Highest ? StringTable.Instance.GetString($"Lottery_Level{level}") : "";
}
