/*
 * Holds the activities under byte keys, in the order they were added.
 */
namespace Dorvane.Client.Config;

public sealed class tagActionMap
{
    public byte m_MaxJoinActionSum;
    public OrderedDictionary<byte, tagActionConfig> m_ActionMap = [];
}
