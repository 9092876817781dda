using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>How far a lottery score has come between two levels. Players see a tenth of it.</summary>
public sealed class GetLotteryLevelInfo
{
    public const int Highest = 6;

    private const uint ScoreOfPoint = 10;

    public GetLotteryLevelInfo(tagLottery table, uint score)
    {
        (LotteryScore, lotteryLevel) = (score, table.LevelOf(score));
        curlevelscore = Need(lotteryLevel);
        NextLevelScore = Need(IsHighest ? Highest : lotteryLevel + 1);
        if (IsHighest)
            // The bar of the last level is that of the way to it, and full.
            (LotteryScore, curlevelscore) = (NextLevelScore, Need(Highest - 1));

        uint Need(int level) => table.LotteryMap.GetValueOrDefault((byte)level)?.NeedUseScore ?? 0;
    }

    /// <summary>0 for none, else 1 to <see cref="Highest"/>.</summary>
    public byte lotteryLevel { get; }

    public uint LotteryScore { get; }

    public uint curlevelscore { get; }

    public uint NextLevelScore { get; }

    public bool IsHighest => lotteryLevel == Highest;

    /// <summary>As players see a score.</summary>
    public static uint PointsOf(uint score) => score / ScoreOfPoint;

    private uint Done => PointsOf(LotteryScore - curlevelscore);

    private uint Way => PointsOf(NextLevelScore - curlevelscore);

    /// <summary>"85/100"</summary>
    public string GetSliderValueTxt() => $"{Done}/{Way}";

    /// <summary>0 to 1.</summary>
    public float GetSliderValue() => NextLevelScore > curlevelscore ? (float)(LotteryScore - curlevelscore) / (NextLevelScore - curlevelscore) : 1;

    public uint GetNeedScoreToNext() => Way - Done;

    /// <summary>At the last level the two names are those of the way to it.</summary>
    public string GetCurLotteryStr() => GetLotteryStr(IsHighest ? Highest - 1 : lotteryLevel);

    public string GetNextLotteryStr() => GetLotteryStr(IsHighest ? Highest : lotteryLevel + 1);

    public static string GetLotteryStr(int level) => level is > 0 and <= Highest ? StringTable.Instance.GetString($"Lottery_Level{level}") : "";
}
