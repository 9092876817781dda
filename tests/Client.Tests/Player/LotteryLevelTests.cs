/*
 * Checks the level, the progress text and the missing points that a lottery score gives, with a
 * table of six levels built by hand.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Tests.Player;

public class LotteryLevelTests
{
    private static readonly uint[] m_Needs = [500, 1000, 2000, 5000, 10_000, 30_000];

    /// <summary>Players see a tenth of each score, rounded down.</summary>
    [Theory]
    [InlineData(499, 0, "49/50", 1)]
    [InlineData(500, 1, "0/50", 50)]
    [InlineData(1855, 2, "85/100", 15)]
    [InlineData(29_999, 5, "1999/2000", 1)]
    [InlineData(30_000, 6, "2000/2000", 0)]
    [InlineData(uint.MaxValue, 6, "2000/2000", 0)]
    public void A_score_reaches_a_level_and_counts_towards_the_next(uint score, byte level, string way, uint missing)
    {
        var table = new tagLottery();
        for (byte i = 0; i < m_Needs.Length; i++)
            table.LotteryMap[(byte)(i + 1)] = new((byte)(i + 1), 0, m_Needs[i], []);
        // For 1855, the player sees 185. Level 2 begins at 100 and level 3 at 200, so the text is
        // 85/100 and 15 are missing.
        var info = new GetLotteryLevelInfo(table, score);
        Assert.Equal((level, way, missing), (info.lotteryLevel, info.GetSliderValueTxt(), info.GetNeedScoreToNext()));
    }
}
