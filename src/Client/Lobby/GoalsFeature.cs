using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Lobby;

/// <summary>What the player gets for coming, playing on and being among the first.</summary>
internal sealed class GoalsFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news)
    {
        news.Hear<tagCheckCheckNowDayEvent>(e => ShowSignIn(windows, e.DayReawrdID, e.MonthRewardID, e.bMultiple));
        news.Hear<tagCheckCheckOtherDayEvent>(e => ShowSignIn(windows, e.DayReawrdID, e.MonthRewardID, e.bMultiple));
        news.Hear<tagOnlineRewardOnceChangeEvent>(e =>
        {
            if (HallRunTimeInfo.Instance.Login_UI is not null && FishConfig.Instance.m_OnlineRewardConfig.m_OnlineRewardMap.TryGetValue(e.RewardID, out var reward))
                windows.ShowTipBox_0(TipBox_0_ZiTi.Online, 1, reward.RewardID, 0, 1, null);
        });
        news.Hear<tagRankGetRewardEvent>(e => ShowRankReward(windows, e.RankID));
    }

    /// <summary>The day's reward, and then the month's.</summary>
    private static void ShowSignIn(GlobalHallUIMgr windows, ushort day, ushort month, byte multiple)
    {
        if (day == 0 && month == 0)
            return;
        windows.ShowTipBox_0(TipBox_0_ZiTi.Sign, 2, day, 0, Math.Max((byte)1, multiple), () =>
        {
            if (month != 0)
                windows.ShowTipBox_0(TipBox_0_ZiTi.Sign, 2, month, 0, 1, null);
        });
    }

    private static void ShowRankReward(GlobalHallUIMgr windows, byte rankID)
    {
        if (PlayerRole.Instance.RankManager.GetWeekRankInfo()?.GetValueOrDefault(rankID) is { } place
            && FishConfig.Instance.m_RankInfo.m_RankMap.GetValueOrDefault(rankID)?.RewardMap.GetValueOrDefault(place.RankIndex) is { } reward)
            windows.ShowTipBox_0(TipBox_0_ZiTi.Rank, 1, reward.RewardID, 0, 1, null);
        else
            StrayIds.Instance.Tell("reward of rank", rankID);
    }
}
