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
        OnFile("xml/rank_", _ => ListFile.Write(Write()));
        OnPlayer<CL_Cmd_GetRankInfo>(CMD_CL_GetRankInfo, (player, _) =>
            player.SendList(CMD_LC_GetWeekRankInfo, [.. PlacesOf(player)], static (states, page) =>
                new LC_Cmd_GetWeekRankInfo
                {
                    States = states,
                    Sum = (ushort)page.Length,
                    Array = page,
                }
            )
        );
        OnPlayer<CL_Cmd_GetRankReward>(CMD_CL_GetRankReward, Reward);
        hall.Entering += player => player.Role.AchievementPointIndex = RankOf(player);
        Every(TimeSpan.FromSeconds(10), () =>
        {
            foreach (var player in hall.Entrance.Here)
            {
                player.Mark(RoleMessageType.RMT_WeekRank, PlacesOf(player).Any(static place => !place.IsReward));
                TellPlace(player, RankOf(player));
            }
        });
    }

    /// <summary>
    /// The player's rank by achievement points, from 0; <see cref="Unranked"/> if he isn't in the list.
    /// </summary>
    private uint RankOf(Player player) =>
        Best(Achievement_Rank).ToList().FindIndex(one => one.Who.dwUserID == player.ID) is >= 0 and var place
            ? (uint)place
            : Unranked;

    /// <summary>The top players and regulars of a ranking, best first. Those with a score of 0 are left out.</summary>
    private IEnumerable<(tagRoleInfo Who, long Sum)> Best(RankType type)
    {
        var people = Hall.Get<People>();
        return Hall
            .Accounts.All.Select(player => (Who: player.SeenRole, Sum: SumOf(player.SeenRole, type)))
            .Concat(
                people
                    .Regulars.Where(who => who.dwUserID != people.Pest)
                    .Select(who => (Who: who, Sum: SumOf(who, type) + SumOfRegular(who, type)))
            )
            .Where(static one => one.Sum > 0)
            .OrderByDescending(static one => one.Sum)
            .Take(Hall.Config.m_RankInfo.m_RankMap.GetValueOrDefault((byte)type)?.RowCount ?? 0);
    }

    private long SumOf(tagRoleInfo who, RankType type) =>
        type switch
        {
            Level_Rank => who.wLevel,
            Gold_Rank => who.dwGlobeNum,
            Achievement_Rank => who.dwAchievementPoint,
            Medal_Rank => who.dwMedalNum,
            Enchantment_Rank => RoleCharm.GetCharmValue(who.CharmArray),
            Tamsel_Rank => Hall.Get<FishPools>().GoldOf(who.dwUserID),
            Quorvik_Rank => Hall.Accounts.Find(who.dwUserID) is { } hunter ? BossHunt.WonToday(hunter) : 0,
            _ => 0,
        };

    /// <summary>
    /// Score that a regular gets on top of his record, as if he had played; 0 for levels and the fish pool. It grows
    /// with his level, and in most rankings changes daily.
    /// </summary>
    private long SumOfRegular(tagRoleInfo who, RankType type)
    {
        var luck = 70 + (who.dwUserID * 31 + (uint)Hall.Day * 17 + (uint)type * 7) % 60;
        return type switch
        {
            Level_Rank or Tamsel_Rank => 0,
            Gold_Rank => who.wLevel * who.wLevel * 12L * luck,
            Achievement_Rank => who.wLevel * 5L,
            Enchantment_Rank => who.wLevel * luck / 40,
            Quorvik_Rank => who.wLevel * 150L * luck,
            _ => who.wLevel * luck / 2,
        };
    }

    private XElement Write() =>
        new(
            "FishRanks",
            Hall.Config.m_RankInfo.m_RankMap.Keys.Select(type => new XElement(
                "FishRook",
                new XAttribute("TypeID", type),
                Best((RankType)type)
                    .Select(
                        static (one, i) =>
                            new XElement(
                                "Info",
                                new XAttribute("Index", i + 1),
                                new XAttribute("FaceID", one.Who.dwFaceID),
                                new XAttribute("UserID", one.Who.dwUserID),
                                new XAttribute("Gender", one.Who.bGender ? 1 : 0),
                                new XAttribute("Name", one.Who.NickName),
                                new XAttribute("TitleID", one.Who.TitleID),
                                new XAttribute("VipLevel", one.Who.VipLevel),
                                new XAttribute("Param", one.Sum)
                            )
                    )
            ))
        );

    private static void TellPlace(Player player, uint place)
    {
        if (player.Role.AchievementPointIndex == place)
            return;
        player.Role.AchievementPointIndex = place;
        player.Send(
            CMD_LC_ChangeRoleAchievementIndex,
            new LC_Cmd_ChangeRoleAchievementIndex { AchievementIndex = place }
        );
    }

    /// <summary>
    /// Saves the ranks of the past week, at the first call since the weekly prize day began. In a new hall that call
    /// only starts the first week.
    /// </summary>
    private void EndWeek()
    {
        var week = State<Week>();
        var since =
            ((int)DateOnly.FromDayNumber(Hall.Day).DayOfWeek - Hall.Config.m_RankInfo.RewardWeekDay + DaysOfWeek)
            % DaysOfWeek;
        var end = Hall.Day - since;
        if (week.End == end)
            return;
        week.Places.Clear();
        if (week.End != 0)
            foreach (var list in Hall.Config.m_RankInfo.m_RankMap.Values.Where(static list => list.RewardMap.Count > 0))
                week.Places[list.RankID] = [.. Best((RankType)list.RankID).Select(static one => one.Who.dwUserID)];
        week.End = end;
    }

    private Claims ClaimsOf(Player player) => player.State<Daily<Claims>>().On(State<Week>().End);

    private IEnumerable<tagRankWeekRankClient> PlacesOf(Player player)
    {
        EndWeek();
        var week = State<Week>();
        foreach (var (type, places) in week.Places)
            if (places.IndexOf(player.ID) is >= 0 and var place)
                yield return new()
                {
                    RankID = type,
                    RankIndex = (byte)(place + 1),
                    IsReward = ClaimsOf(player).Types.Contains(type),
                };
    }

    private void Reward(Player player, CL_Cmd_GetRankReward cmd)
    {
        if (
            PlacesOf(player).FirstOrDefault(place => place.RankID == cmd.RankID) is not { IsReward: false } place
            || Hall
                .Config.m_RankInfo.m_RankMap.GetValueOrDefault(cmd.RankID)
                ?.RewardMap.GetValueOrDefault(place.RankIndex)
                is not { } prize
        )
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
