namespace Dorvane.Client.Config;

/// <summary>The rankings, and the rewards for their ranks.</summary>
public sealed class tagRankMap
{
    /// <summary>The day of the week on which weekly rewards are given; 0 is Sunday.</summary>
    public byte RewardWeekDay;

    public Dictionary<byte, tagRankConfig> m_RankMap = [];
}
