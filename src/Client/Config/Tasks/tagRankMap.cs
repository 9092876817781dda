namespace Dorvane.Client.Config;

/// <summary>What the places of the rank boards win.</summary>
public sealed class tagRankMap
{
    /// <summary>The day on which the week's rewards are given, 0 Sunday.</summary>
    public byte RewardWeekDay;

    public Dictionary<byte, tagRankConfig> m_RankMap = [];
}
