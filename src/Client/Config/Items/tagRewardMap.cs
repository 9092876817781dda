/*
 * Holds the rewards by RewardID, the key that GetRewardOnceByID looks up.
 */
namespace Dorvane.Client.Config;

public sealed class tagRewardMap
{
    public Dictionary<ushort, tagRewardOnce> RewardMap = [];
}
