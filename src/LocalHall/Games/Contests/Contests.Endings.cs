using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Contests;

/// <summary>How games end, and what their players get.</summary>
internal sealed partial class Contests
{
    /// <summary>Stores the gold and score of players at the tables, and ends the games that are over.</summary>
    private void StoreAndFinish()
    {
        foreach (var entry in Entries)
            Update(entry);

        var over = Entries.Where(entry => entry.End <= Now);
        // A copy, since Finish removes entries.
        var games = over.GroupBy(static entry => (entry.MonthID, entry.End)).ToArray();
        foreach (var game in games)
            Finish(game.Key.MonthID, game.Key.End, [.. game]);
        m_BotsAtTables.RemoveAll(bot => bot.End <= Now);
        TellEndings();
    }

    private void Update(Entry entry)
    {
        if (Hall.Accounts.Find(entry.UserID) is { } player)
        {
            var purseAtTable = PurseAtTable(player);
            if (purseAtTable?.bMonthID == entry.MonthID)
                entry.Purse = purseAtTable;
        }

        // If the machine's clock was set back, an earlier game is now the next one: the player takes part in that.
        if (Find(entry.MonthID) is not { } contest)
            return;
        var nextEnd = contest.GetStarWindow(Now).End;
        var isEarlierGameNext = nextEnd < entry.End && nextEnd > Now;
        if (isEarlierGameNext)
            entry.End = nextEnd;
    }

    /// <summary>
    /// Sends players their results. A player who was away gets his when he is back. A result is sent again on each new
    /// connection of the player, until one has lasted for <see cref="ReceivedAfterSeconds"/>.
    /// </summary>
    private void TellEndings()
    {
        var endings = State<ContestBook>().Endings;
        foreach (var ending in endings.ToArray())
        {
            if (Hall.Entrance.SessionOf(ending.UserID) is not { } session)
                continue;
            if (ending.SentOn != session)
            {
                ending.SentOn = session;
                ending.SentAt = Hall.Now;
                SendEnding(session, ending);
                continue;
            }

            var isReceived = Hall.Now - ending.SentAt > ReceivedAfterSeconds;
            if (isReceived)
                endings.Remove(ending);
        }
    }

    private static void SendEnding(Session session, Ending ending) =>
        session.Send(
            CMD_LC_UserMonthEnd,
            new LC_Cmd_UserMonthEnd
            {
                MonthID = ending.MonthID,
                MonthIndex = ending.Place,
                MonthScores = ending.Score,
                VipScores = ending.VipScore,
            }
        );

    /// <summary>The player's gold and score in the contest at his table; null if he isn't in a contest there.</summary>
    private tagRoleMonthInfo? PurseAtTable(Player player) => Hall.Rooms.SeatOf(player)?.Sitter.Contest;

    private void Finish(byte contestID, DateTime end, Entry[] entries)
    {
        Entries.RemoveAll(entries.Contains);
        if (Find(contestID) is not { } contest)
            return;
        // The game that ended at this time.
        var game = contest.GetMaxNearEndMonthStarTime(end, writeTimeMin: 0);
        var standings = StandingsOf(contest, game, end, entries);
        var hasPlayers = entries.Any(static entry => entry.Purse is not null);
        if (hasPlayers)
        {
            var list = RankFile.Write(contest, standings);
            State<ContestLists>().Put(contestID, end, list);
        }
        foreach (var entry in entries)
        {
            if (Hall.Accounts.Find(entry.UserID) is not { } player)
                continue;
            if (PurseAtTable(player)?.bMonthID == contestID)
                Hall.Rooms.Leave(player.ID);
            if (entry.Purse is null)
            {
                // A player who signed up but never entered is only told that the contest is over, and only if he is
                // here.
                var over = new LC_Cmd_UserMonthEnd { MonthID = contestID, MonthIndex = NoRank };
                player.Send(CMD_LC_UserMonthEnd, over);
                continue;
            }
            var index = standings.FindIndex(standing => standing.Role.dwUserID == player.ID);
            RewardPlayer(player, contest, standings[index], place: (uint)index + 1);
        }
    }

    /// <summary>Stores a player's result, to be sent by TellEndings, and sends him the prize for his rank.</summary>
    /// <param name="place">The player's rank, from 1.</param>
    private void RewardPlayer(Player player, tagMonthConfig contest, Standing standing, uint place)
    {
        var ending = new Ending
        {
            UserID = player.ID,
            MonthID = contest.MonthID,
            Place = place,
            Score = standing.Score,
            VipScore = standing.VipScore,
        };
        State<ContestBook>().Endings.Add(ending);
        if (RewardFor(contest, place) is not { } reward)
            return;

        // Each client replaces this by the contest's name.
        var name = $"{{MonthName:MonthID={contest.MonthID}}}";
        var english = $"{name}: you came in place {place}. Here is your prize!";
        var chinese = $"{name}：你得了第{place}名，奖品请收好！";
        Hall.Get<MailBox>().SendReward(player, english, chinese, reward.RewardID);

        var record = player.State<tagRoleGameData>();
        record.RoleMonthRewardSum++;
        if (place == 1)
            record.RoleMonthFirstSum++;
        else if (place == 2)
            record.RoleMonthSecondSum++;
        else if (place == 3)
            record.RoleMonthThreeSum++;
    }

    /// <summary>The prize for a rank; null if there is none.</summary>
    private static tagMonthReward? RewardFor(tagMonthConfig contest, uint place)
    {
        // The table lists ranks up to 255.
        if (place > byte.MaxValue)
            return null;
        return contest.m_MonthReward.GetValueOrDefault((byte)place);
    }
}
