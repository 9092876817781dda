using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>Prepares the items of a reward for lists in windows.</summary>
public static class Grants
{
    /// <summary>
    /// Returns the items of a reward with their formatted amounts, in the reward's order. Items that are missing in the
    /// configuration tables are left out.
    /// </summary>
    public static IReadOnlyList<(tagItemConfig Item, string Amount)> Of(uint rewardID)
    {
        if (FishConfig.Instance.GetRewardOnceByID((ushort)rewardID) is not { } reward)
        {
            StrayIds.Instance.Tell("reward", rewardID);
            return [];
        }
        var things = new List<(tagItemConfig, string)>();
        foreach (var grant in reward.RewardItemVec)
        {
            if (!FishConfig.Instance.m_ItemInfo.m_ItemMap.TryGetValue(grant.ItemID, out var item))
            {
                StrayIds.Instance.Tell("item", grant.ItemID);
                continue;
            }
            var isMedal = item.ItemTypeID == EItemType.IT_Medal;
            var amount = isMedal ? Utility.GetMedalNumShow(grant.ItemSum) : Utility.NumberToStr(grant.ItemSum);
            things.Add((item, amount));
        }
        return things;
    }
}
