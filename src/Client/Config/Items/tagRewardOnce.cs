/*
 * Ties a reward's ID to the items it grants; ReadReward leaves the list empty if there are none.
 */
namespace Dorvane.Client.Config;

public sealed record tagRewardOnce(ushort RewardID, IReadOnlyList<tagItemOnce> RewardItemVec);
