using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>
/// The player's ranks of last week, and the rewards for them. <see cref="HallRanks"/> has the rankings of the day.
/// </summary>
public sealed class RoleRank : RoleManager
{
    private readonly ServerList<byte, tagRankWeekRankClient> m_WeekRandIndex = new(
        static rank => rank.RankID,
        static () => Send(CMD_CL_GetRankInfo, new CL_Cmd_GetRankInfo())
    );

    public RoleRank()
    {
        On<LC_Cmd_GetWeekRankInfo>(CMD_LC_GetWeekRankInfo, cmd =>
        {
            // The array may be longer than the page, which has Sum entries.
            var page = (cmd.Array ?? []).Take(cmd.Sum).ToArray();
            var isLastPage = m_WeekRandIndex.Take(cmd.States, page);
            if (isLastPage)
                Raise(new tagRankChangeEvent());
        });
        On<LC_Cmd_GetRankReward>(CMD_LC_GetRankReward, cmd =>
        {
            if (!m_WeekRandIndex.Entries.TryGetValue(cmd.RankID, out var rank))
                return;
            rank.IsReward = true;
            Tell(UOM_Rank_GetWeekReward_Sucess);
            Raise(new tagRankGetRewardEvent(cmd.RankID));
        });
    }

    private static Dictionary<byte, tagRankConfig> Ranks => FishConfig.Instance.m_RankInfo.m_RankMap;

    /// <summary>
    /// The player's ranks of last week, by the ranking's ID; null until they have arrived. Requests them if necessary.
    /// </summary>
    public IReadOnlyDictionary<byte, tagRankWeekRankClient>? GetWeekRankInfo() => m_WeekRandIndex.Get();

    /// <summary>Whether the player can still take a reward for his rank of last week.</summary>
    public bool HasReward(byte rankID) =>
        m_WeekRandIndex.Entries.GetValueOrDefault(rankID) is { IsReward: false } rank
        && Ranks.GetValueOrDefault(rankID)?.RewardMap.ContainsKey(rank.RankIndex) == true;

    public bool GetWeekRankReward(byte rankID)
    {
        if (!Ranks.ContainsKey(rankID))
            return Fail(UOM_Rank_GetWeekReward_Failed_1);
        if (!m_WeekRandIndex.Entries.TryGetValue(rankID, out var rank))
            return Fail(UOM_Rank_GetWeekReward_Failed_2);
        return rank.IsReward
            ? Fail(UOM_Rank_GetWeekReward_Failed_3)
            : Send(CMD_CL_GetRankReward, new CL_Cmd_GetRankReward { RankID = rankID });
    }

    /// <param name="now">The time in the hall's message. The client's own clock may still show the old day.</param>
    public void OnDayChange(DateTime now)
    {
        var day = GameDay.At(now);
        HallRanks.Instance.Renew(day);
        if ((int)day.Date.DayOfWeek != FishConfig.Instance.m_RankInfo.RewardWeekDay)
            return;
        m_WeekRandIndex.Clear();
        m_WeekRandIndex.Get();
    }

    public override void OnClear()
    {
        m_WeekRandIndex.Clear();
        HallRanks.Instance.Clear();
    }

    public override void ResetInfo()
    {
        OnClear();
        Raise(new tagRankChangeEvent());
    }
}
