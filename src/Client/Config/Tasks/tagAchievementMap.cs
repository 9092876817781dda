/*
 * Holds achievements and their display texts in two separate dictionaries with byte keys.
 */
namespace Dorvane.Client.Config;

public sealed class tagAchievementMap
{
    public byte m_MaxJoinAchievementSum;
    public OrderedDictionary<byte, tagAchievementConfig> m_AchievementMap = [];
    public Dictionary<byte, tagAchievementStrInfo> m_AchievementStr = [];
}
