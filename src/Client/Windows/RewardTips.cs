using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>The reward box, for rewards that our tables know.</summary>
public static class RewardTips
{
    public static void Show(ushort rewardID)
    {
        if (FishConfig.Instance.GetRewardOnceByID(rewardID) is { } reward)
            GlobalHallUIMgr.Instance.ShowTipBox_0(TipBox_0_ZiTi.Mission, 2, reward.RewardItemVec, null);
        else
            StrayIds.Instance.Tell("reward", rewardID);
    }
}
