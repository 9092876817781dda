namespace Dorvane.Client.Config;

/// <summary>Rewards for reaching levels.</summary>
public sealed class LevelRewardMap
{
    public Dictionary<ushort, ushort> m_LevelRewardMap = [];
}
