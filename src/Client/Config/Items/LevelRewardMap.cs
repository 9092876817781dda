namespace Dorvane.Client.Config;

/// <summary>Reward IDs by the level for which players get them.</summary>
public sealed class LevelRewardMap
{
    public Dictionary<ushort, ushort> m_LevelRewardMap = [];
}
