using System.Xml.Linq;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.LocalHall.Games.BossHunt;
using Dorvane.LocalHall.Games.FishPool;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.RankType;

namespace Dorvane.LocalHall.Features;

/// <summary>The rankings of the hall's players: as a file for everybody, and with prizes once a week.</summary>
internal sealed class Ranks : Feature
{
    private const uint Unranked = uint.MaxValue;
    private const int DaysOfWeek = 7;

    public Ranks(Hall hall)
        : base(hall)
    {
        OnFile("xml/rank_", _ => ListFile.Write(WriteRankings()));
        OnPlayer<CL_Cmd_GetRankInfo>(CMD_CL_GetRankInfo, SendRanksOfLastWeek);
        OnPlayer<CL_Cmd_GetRankReward>(CMD_CL_GetRankReward, Reward);
        hall.Entering += player => player.Role.AchievementPointIndex = RankOf(player);
        Every(TimeSpan.FromSeconds(10), () =>
        {
            foreach (var player in hall.Entrance.Here)
            {
                // IsReward is true if the player has taken the prize already.
                var canTakePrize = RanksOfLastWeek(player).Any(static rank => !rank.IsReward);
                player.Mark(RoleMessageType.RMT_WeekRank, canTakePrize);
                UpdateRank(player, RankOf(player));
            }
        });
    }

    /// <summary>
    /// The player's rank by achievement points, from 0; <see cref="Unranked"/> if he isn't in the list.
    /// </summary>
    private uint RankOf(Player player)
    {
        var index = BestOf(Achievement_Rank).ToList().FindIndex(entry => entry.Who.dwUserID == player.ID);
        return index < 0 ? Unranked : (uint)index;
    }

    /// <summary>The top players and regulars of a ranking, best first. Those with a score of 0 are left out.</summary>
    private IEnumerable<(tagRoleInfo Who, long Score)> BestOf(RankType type)
    {
        var entries = new List<(tagRoleInfo Who, long Score)>();
        foreach (var player in Hall.Accounts.All)
            entries.Add((player.SeenRole, ScoreOf(player.SeenRole, type)));

        var people = Hall.Get<People>();
        foreach (var regular in people.Regulars)
        {
            if (regular.dwUserID == people.Pest)
                continue;
            var score = ScoreOf(regular, type) + ExtraScoreOf(regular, type);
            entries.Add((regular, score));
        }

        entries.RemoveAll(static entry => entry.Score <= 0);
        var ranking = Hall.Config.m_RankInfo.m_RankMap.GetValueOrDefault((byte)type);
        var rowCount = ranking?.RowCount ?? 0;
        return entries.OrderByDescending(static entry => entry.Score).Take(rowCount);
    }

    private long ScoreOf(tagRoleInfo who, RankType type) =>
        type switch
        {
            Level_Rank => who.wLevel,
            Gold_Rank => who.dwGlobeNum,
            Achievement_Rank => who.dwAchievementPoint,
            Medal_Rank => who.dwMedalNum,
            Enchantment_Rank => RoleCharm.GetCharmValue(who.CharmArray),
            Tamsel_Rank => Hall.Get<FishPools>().GoldOf(who.dwUserID),
            Quorvik_Rank => HuntScoreOf(who.dwUserID),
            _ => 0,
        };

    /// <summary>What a player has won in the boss hunt today; 0 for bots.</summary>
    private long HuntScoreOf(uint userID)
    {
        var player = Hall.Accounts.Find(userID);
        return player is null ? 0 : BossHunt.WonToday(player);
    }

    /// <summary>
    /// Score that a regular gets on top of his record, as if he had played; 0 for levels and the fish pool. It grows
    /// with his level, and in most rankings changes daily.
    /// </summary>
    private long ExtraScoreOf(tagRoleInfo who, RankType type)
    {
        var level = who.wLevel;
        if (type is Level_Rank or Tamsel_Rank)
            return 0;
        if (type == Achievement_Rank)
            return level * 5;

        var typicalScore = type switch
        {
            Gold_Rank => 1200m * level * level,
            Enchantment_Rank => 2.5m * level,
            Quorvik_Rank => 15_000m * level,
            _ => 50m * level,
        };
        // A factor from 0.7 to 1.29, about 1 on average, that looks random and is the same all day.
        var scatter = (who.dwUserID * 31) + ((uint)Hall.Day * 17) + ((uint)type * 7);
        var luck = 0.7m + (0.01m * (scatter % 60));
        return (long)(typicalScore * luck);
    }

    private XElement WriteRankings()
    {
        var file = new XElement("FishRanks");
        foreach (var type in Hall.Config.m_RankInfo.m_RankMap.Keys)
        {
            var ranking = new XElement("FishRook", new XAttribute("TypeID", type));
            var rank = 0;
            foreach (var (who, score) in BestOf((RankType)type))
            {
                rank++;
                ranking.Add(WriteRow(rank, who, score));
            }
            file.Add(ranking);
        }
        return file;
    }

    private static XElement WriteRow(int rank, tagRoleInfo who, long score) =>
        new(
            "Info",
            new XAttribute("Index", rank),
            new XAttribute("FaceID", who.dwFaceID),
            new XAttribute("UserID", who.dwUserID),
            new XAttribute("Gender", who.bGender ? 1 : 0),
            new XAttribute("Name", who.NickName),
            new XAttribute("TitleID", who.TitleID),
            new XAttribute("VipLevel", who.VipLevel),
            new XAttribute("Param", score)
        );

    /// <summary>Stores the player's rank by achievement points, and sends it to him if it has changed.</summary>
    private static void UpdateRank(Player player, uint rank)
    {
        if (player.Role.AchievementPointIndex == rank)
            return;
        player.Role.AchievementPointIndex = rank;
        player.Send(
            CMD_LC_ChangeRoleAchievementIndex,
            new LC_Cmd_ChangeRoleAchievementIndex { AchievementIndex = rank }
        );
    }

    /// <summary>
    /// Saves the ranks of the past week, at the first call since the weekly prize day began. In a new hall that call
    /// only starts the first week.
    /// </summary>
    private void EndWeek()
    {
        var week = State<Week>();
        var rankings = Hall.Config.m_RankInfo;
        var weekday = (int)DateOnly.FromDayNumber(Hall.Day).DayOfWeek;
        var daysSinceEnd = (weekday - rankings.RewardWeekDay + DaysOfWeek) % DaysOfWeek;
        var end = Hall.Day - daysSinceEnd;
        if (week.End == end)
            return;

        week.Places.Clear();
        var isNewHall = week.End == 0;
        if (!isNewHall)
            SaveRanks(week);
        week.End = end;
    }

    /// <summary>Saves the present ranks of all rankings that have prizes.</summary>
    private void SaveRanks(Week week)
    {
        foreach (var ranking in Hall.Config.m_RankInfo.m_RankMap.Values)
        {
            if (ranking.RewardMap.Count == 0)
                continue;
            var best = BestOf((RankType)ranking.RankID);
            week.Places[ranking.RankID] = [.. best.Select(static entry => entry.Who.dwUserID)];
        }
    }

    private Claims ClaimsOf(Player player)
    {
        var lastWeek = State<Week>();
        return player.State<Daily<Claims>>().On(lastWeek.End);
    }

    /// <summary>The rankings with prizes in which the player was last week, with his rank from 1.</summary>
    private IEnumerable<tagRankWeekRankClient> RanksOfLastWeek(Player player)
    {
        EndWeek();
        var week = State<Week>();
        foreach (var (type, userIDs) in week.Places)
        {
            var index = userIDs.IndexOf(player.ID);
            if (index >= 0)
                yield return new()
                {
                    RankID = type,
                    RankIndex = (byte)(index + 1),
                    IsReward = ClaimsOf(player).Types.Contains(type),
                };
        }
    }

    private void SendRanksOfLastWeek(Player player, CL_Cmd_GetRankInfo _)
    {
        tagRankWeekRankClient[] ranks = [.. RanksOfLastWeek(player)];
        player.SendList(CMD_LC_GetWeekRankInfo, ranks, static (states, page) => new LC_Cmd_GetWeekRankInfo
        {
            States = states,
            Sum = (ushort)page.Length,
            Array = page,
        });
    }

    private void Reward(Player player, CL_Cmd_GetRankReward cmd)
    {
        var rank = RanksOfLastWeek(player).FirstOrDefault(rank => rank.RankID == cmd.RankID);
        // IsReward is true if the player has taken the prize already.
        if (rank is null || rank.IsReward)
            return;

        var ranking = Hall.Config.m_RankInfo.m_RankMap.GetValueOrDefault(cmd.RankID);
        var prize = ranking?.RewardMap.GetValueOrDefault(rank.RankIndex);
        if (prize is null)
            return;

        ClaimsOf(player).Types.Add(cmd.RankID);
        player.GiveReward(prize.RewardID);
        player.Send(CMD_LC_GetRankReward, new LC_Cmd_GetRankReward { RankID = cmd.RankID });
    }

    private sealed class Week
    {
        /// <summary>Number of the day on which the last week ended; 0 in a new hall.</summary>
        public int End { get; set; }

        public Dictionary<byte, List<uint>> Places { get; } = [];
    }

    /// <summary>The rankings whose prize a player has taken, for one week.</summary>
    private sealed class Claims
    {
        public HashSet<byte> Types { get; } = [];
    }
}
