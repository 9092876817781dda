/*
 * Keeps the online-time rewards under byte keys, in the order they were added.
 */
namespace Dorvane.Client.Config;

public sealed class tagOnlineReward
{
    public OrderedDictionary<byte, tagOnceOnlienReward> m_OnlineRewardMap = [];
}
