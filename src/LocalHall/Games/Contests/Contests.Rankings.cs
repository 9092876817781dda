/*
 * Builds the live ranking of each contest, counts its participants and serves the ranking files of
 * finished games. A ranking merges three sources: the players' entries, the bots in m_BotsAtTables
 * and the computed Field that FieldOf keeps. A timer set up in the constructor runs TellStandings
 * every five seconds; it sends rankings to the contest tables, then lets UpdatePlayerCounts
 * refresh m_PlayerCounts. File requests take a separate path through Publish and ListOf, which
 * return a stored list or compute the bots' result anew.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Games.Fishing;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Contests;

/// <summary>Rankings, and the number of players in each contest.</summary>
internal sealed partial class Contests
{
    /// <summary>The ranking of a game's players and bots at a moment, the best first.</summary>
    private List<Standing> StandingsOf(
        tagMonthConfig contest,
        (DateTime Begin, DateTime End) game,
        DateTime now,
        IEnumerable<Entry> entries
    )
    {
        var standings = new List<Standing>();
        foreach (var entry in entries)
        {
            // Join creates the purse, so a player who has signed up but never sat down is counted
            // by CountPlayers, yet isn't ranked.
            if (entry.MonthID != contest.MonthID || entry.Purse is null)
                continue;
            if (Hall.Accounts.Find(entry.UserID) is { } player)
                standings.Add(StandingOf(player.Role, entry.Purse));
        }
        // The end time tells games of the same contest apart, so bots from another game stay out.
        foreach (var bot in m_BotsAtTables)
            if (bot.End == game.End && bot.Purse.bMonthID == contest.MonthID)
                standings.Add(StandingOf(bot.Role, bot.Purse));
        var otherBots = FieldOf(contest, game);
        standings.AddRange(otherBots.StandingsAt(now));
        // The sort is stable: on equal sums, players stay ahead of bots at tables, and these ahead
        // of the field's bots.
        return [.. standings.OrderByDescending(static standing => standing.Sum)];
    }

    private Standing StandingOf(tagRoleInfo role, tagRoleMonthInfo purse)
    {
        var vip = Hall.Config.m_VipConfig.VipMap.GetValueOrDefault(role.VipLevel);
        var morePercent = vip?.TotalLevel.AddMonthScoreRate ?? 0;
        // Widening to ulong keeps the product from overflowing 32 bits, and the cap makes the cast
        // below lossless. The division rounds down: a score of 1,050 at 15 % gives 15,750 / 100 =
        // 157.
        var vipScore = Math.Min((ulong)purse.dwMonthScore * morePercent / 100, uint.MaxValue);
        return new(role, purse.dwMonthScore, (uint)vipScore);
    }

    private void TellStandings()
    {
        foreach (var contest in Hall.Config.m_MatchInfo.m_MonthMap.Values)
        {
            FishTable[] tables = [.. Hall.Rooms.Tables.Where(table => table.Contest?.MonthID == contest.MonthID)];
            if (tables.Length == 0)
                continue;
            var standings = StandingsOf(contest, contest.GetStarWindow(Now), Now, Entries);
            var best = new LC_Cmd_MonthList { MonthID = contest.MonthID, MonthInfo = DescribeBest(standings) };
            foreach (var table in tables)
            {
                table.Tell(CMD_LC_MonthList, best);
                TellRanks(table, standings);
            }
        }
        // Outside the loop, since the counts also cover contests that have no table.
        UpdatePlayerCounts();
    }

    /// <summary>The best of a ranking. Commands always contain <see cref="ShownRanks"/> of them.</summary>
    private static tagMonthRoleInfo[] DescribeBest(List<Standing> standings)
    {
        var best = new tagMonthRoleInfo[ShownRanks];
        for (var index = 0; index < best.Length; index++)
        {
            // With two standings, the first two slots get places 1 and 2, and the other two get
            // blank entries instead of null.
            if (index < standings.Count)
                best[index] = Describe(standings[index], place: (uint)index + 1);
            else
                best[index] = new();
        }
        return best;
    }

    private static tagMonthRoleInfo Describe(Standing standing, uint place) =>
        new()
        {
            dwUserID = standing.Role.dwUserID,
            Index = place,
            NickName = standing.Role.NickName,
            Score = standing.Score,
            VipScore = standing.VipScore,
            FaceID = standing.Role.dwFaceID,
        };

    /// <summary>Tells a table the rank of each of its players and bots, and the score of the one before him.</summary>
    private static void TellRanks(FishTable table, List<Standing> standings)
    {
        foreach (var sitter in table.Sitters)
        {
            var userID = sitter.Role.dwUserID;
            var index = standings.FindIndex(standing => standing.Role.dwUserID == userID);
            // A sitter who isn't in the ranking gets no message and keeps his former dwIndex.
            if (index < 0)
                continue;
            // Counts from 0, unlike the place in DescribeBest, which counts from 1.
            sitter.Contest!.dwIndex = (uint)index;
            var cmd = new LC_Cmd_UserChangeIndex
            {
                dwUserID = userID,
                dwIndex = (uint)index,
                dwUpperSocre = index == 0 ? 0 : standings[index - 1].Score,
            };
            table.Tell(CMD_LC_UserChangeIndex, cmd);
        }
    }

    /// <summary>
    /// Counts who has signed up for each contest, and tells everybody in the hall if a number has changed.
    /// </summary>
    private void UpdatePlayerCounts()
    {
        tagMonthRoleSum[] counts = [.. Hall.Config.m_MatchInfo.m_MonthMap.Values.Select(CountPlayers)];
        var numbersBefore = m_PlayerCounts.Select(static count => count.MonthUserSum);
        var numbers = counts.Select(static count => count.MonthUserSum);
        if (numbers.SequenceEqual(numbersBefore))
            return;

        // Must be stored before the loop, because TellPlayerCounts sends this field.
        m_PlayerCounts = counts;
        foreach (var player in Hall.Entrance.Here)
            TellPlayerCounts(player);
    }

    private tagMonthRoleSum CountPlayers(tagMonthConfig contest)
    {
        // Includes bots that have signed up but not started yet, which StandingsAt leaves out.
        var bots = FieldOf(contest, contest.GetStarWindow(Now)).CountAt(Now);
        var players = Entries.Count(entry => entry.MonthID == contest.MonthID);
        var botsAtTables = m_BotsAtTables.Count(bot => bot.Purse.bMonthID == contest.MonthID);
        var sum = bots + players + botsAtTables;
        return new() { MonthID = contest.MonthID, MonthUserSum = (ushort)sum };
    }

    private void TellPlayerCounts(Player player) =>
        player.SendList(CMD_LC_GetMonthRoleSum, m_PlayerCounts, static (states, page) => new LC_Cmd_GetMonthRoleSum
        {
            States = states,
            Sum = (ushort)page.Length,
            Array = page,
        });

    /// <summary>The ranking file with this path; null if there is none.</summary>
    private byte[]? Publish(string path)
    {
        if (!RankFile.TryRead(path, out var contestID, out var end))
            return null;
        return ListOf(contestID, end);
    }

    /// <summary>
    /// The ranking file of a game; null if none ended at that time. Without players, it is computed from the bots.
    /// </summary>
    private byte[]? ListOf(byte contestID, DateTime end)
    {
        // A ranking is withheld until its game is over.
        if (end > Now || Find(contestID) is not { } contest)
            return null;
        var game = contest.GetMaxNearEndMonthStarTime(end, writeTimeMin: 0);
        // The time comes from the requested file name, so it must match the end of a game exactly.
        if (game.End != end)
            return null;
        if (State<ContestLists>().Find(contestID, end) is { } list)
            return list;

        // MakeField instead of FieldOf, so that an old game doesn't displace the cached field of
        // the current one. The same secret, contest settings and game times yield the same bots
        // and scores again.
        var bots = MakeField(contest, game).StandingsAt(end);
        return RankFile.Write(contest, bots.OrderByDescending(static standing => standing.Sum));
    }
}
