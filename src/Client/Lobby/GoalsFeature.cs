using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Lobby;

/// <summary>
/// Shows the rewards that the player gets for signing in, for the time he is online, and for his rank.
/// </summary>
internal sealed class GoalsFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news)
    {
        news.Hear<tagCheckCheckNowDayEvent>(static e => ShowSignIn(e.DayReawrdID, e.MonthRewardID, e.bMultiple));
        news.Hear<tagCheckCheckOtherDayEvent>(static e => ShowSignIn(e.DayReawrdID, e.MonthRewardID, e.bMultiple));
        news.Hear<tagOnlineRewardOnceChangeEvent>(static e => ShowOnlineReward(e.RewardID));
        news.Hear<tagRankGetRewardEvent>(static e => ShowRankReward(e.RankID));
    }

    /// <summary>Shows the reward for the day, and then the one for the month. An ID of 0 means no reward.</summary>
    private static void ShowSignIn(ushort dayRewardID, ushort monthRewardID, byte multiple)
    {
        if (dayRewardID == 0 && monthRewardID == 0)
            return;
        var shownMultiple = Math.Max((byte)1, multiple);
        Rewards.Show(dayRewardID, TipBox_0_ZiTi.Sign, shownMultiple, ShowMonthReward);

        void ShowMonthReward()
        {
            if (monthRewardID != 0)
                Rewards.Show(monthRewardID, TipBox_0_ZiTi.Sign);
        }
    }

    /// <summary>Shows the reward for the time that the player was online, but only in the lobby.</summary>
    private static void ShowOnlineReward(byte id)
    {
        if (HallRunTimeInfo.Instance.Login_UI is null)
            return;
        if (FishConfig.Instance.m_OnlineRewardConfig.m_OnlineRewardMap.TryGetValue(id, out var reward))
            Rewards.Show(reward.RewardID, TipBox_0_ZiTi.Online);
    }

    private static void ShowRankReward(byte rankID)
    {
        var ownRanks = PlayerRole.Instance.RankManager.GetWeekRankInfo();
        var ownRank = ownRanks?.GetValueOrDefault(rankID);
        var list = FishConfig.Instance.m_RankInfo.m_RankMap.GetValueOrDefault(rankID);
        tagRankReward? reward = null;
        if (ownRank is not null)
            reward = list?.RewardMap.GetValueOrDefault(ownRank.RankIndex);
        if (reward is not null)
            Rewards.Show(reward.RewardID, TipBox_0_ZiTi.Rank);
        else
            StrayIds.Instance.Tell("reward of rank", rankID);
    }
}
