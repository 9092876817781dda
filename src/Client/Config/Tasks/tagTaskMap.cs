/*
 * Holds tasks in the order they were added, and their texts in a separate dictionary.
 */
namespace Dorvane.Client.Config;

public sealed class tagTaskMap
{
    public byte m_MaxJoinTaskSum;
    public OrderedDictionary<byte, tagTaskConfig> m_TaskMap = [];
    public Dictionary<byte, tagTaskStrInfo> m_TaskStr = [];
}
