using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>How players join a table, and how tables are opened.</summary>
public sealed partial class FishRooms
{
    /// <summary>
    /// Seats a player at a table of a room, and opens a new table if there is no seat. False if he may not play in the
    /// room.
    /// </summary>
    /// <param name="contest">The contest to play, together with others who play it; null for none.</param>
    /// <param name="purse">The player's gold and score in the contest.</param>
    internal bool Join(Player player, byte roomID, TableContest? contest = null, tagRoleMonthInfo? purse = null)
    {
        var role = player.Role;
        if (Rules.Room(roomID) is not { } room || !MayPlay(role, room))
            return false;
        Hall.LeaveTables(player);

        var (table, seat) = FindSeat(room, contest);
        var sitter = new Sitter(seat, role, player.Account.Cannons)
        {
            Balances = player.Balances,
            Contest = purse,
        };
        var habits = player.State<Habits>();
        sitter.Cannon = habits.CannonOf(sitter);
        Sit(table, sitter, habits);
        m_Seated[role.dwUserID] = (table, sitter);
        player.Send(
            CMD_LC_JoinTable,
            new LC_Cmd_JoinTableResult
            {
                Result = true,
                bTableTypeID = roomID,
                SeatID = sitter.Seat,
                LauncherType = sitter.LauncherType,
                BackgroundImage = BackgroundOf(room),
                RateIndex = sitter.Rate,
                Energy = sitter.Energy,
            }
        );
        table.Show(sitter, isNew: true);
        Seated?.Invoke(player);
        return true;
    }

    /// <summary>Seats a player, if possible with the rate that he last had in this room or contest.</summary>
    private void Sit(FishTable table, Sitter sitter, Habits habits)
    {
        var room = table.Room;
        var rate = habits.Rates.GetValueOrDefault(room.TableTypeID, room.MaxRate);
        if (sitter.Contest is not { } purse)
        {
            table.Sit(sitter, rate);
            return;
        }

        var isBack = habits.ContestRates.TryGetValue(purse.bMonthID, out var lastRate) && HasPlayed(purse);
        table.Sit(sitter, isBack ? lastRate : rate, isBack);
        habits.ContestRates[purse.bMonthID] = sitter.Rate;
    }

    private static bool MayPlay(tagRoleInfo role, TableInfo room)
    {
        var hasRate = int256Function.GetBitStates(role.RateValue, room.MinRate);
        var hasGold = room.MinGlobelSum == TableInfo.NoBound || role.dwGlobeNum >= room.MinGlobelSum;
        return hasRate && hasGold;
    }

    /// <summary>Finds a table of the room with a seat for a player, or opens a new one.</summary>
    private (FishTable Table, byte Seat) FindSeat(TableInfo room, TableContest? contest)
    {
        foreach (var table in m_Tables)
        {
            if (table.Room != room || table.Contest?.MonthID != contest?.MonthID)
                continue;
            if (table.SeatForPlayer() is { } seat)
                return (table, seat);
        }
        var opened = Open(room, contest);
        return (opened, opened.SeatForPlayer()!.Value);
    }

    /// <summary>Opens a table, and passes its events on to the hall's features.</summary>
    private FishTable Open(TableInfo room, TableContest? contest)
    {
        var table = new FishTable(
            Rules,
            room,
            Hall.NewChance(),
            Switches,
            Hall.Log,
            Send,
            Hall.SpeaksEnglish,
            contest
        );
        m_Tables.Add(table);
        var gunfire = table.Gunfire;
        gunfire.Caught += (shot, fish) =>
        {
            if (contest is null)
                Landed?.Invoke(room, shot, fish);
            if (PlayerOf(shot.Shooter) is { } lucky)
                Caught?.Invoke(lucky, fish);
        };
        gunfire.Netted += (sitter, skill, gold) => Netted?.Invoke(sitter, skill, gold);
        gunfire.Drop = (sitter, fish) =>
        {
            if (Drop is null || PlayerOf(sitter) is not { } lucky)
                return 0;
            return Drop(lucky, fish);
        };
        gunfire.Fired += (sitter, cost) =>
        {
            if (contest is null)
                Launched?.Invoke(room, cost * sitter.Skills.Crazy);
            if (PlayerOf(sitter) is not { } shooter)
                return;
            Hall.CountSpent(shooter, cost);
            Fired?.Invoke(shooter, room, cost);
        };
        return table;
    }

    /// <summary>Whether the player has already played in this game of the contest, judging by his gold.</summary>
    private bool HasPlayed(tagRoleMonthInfo purse) =>
        purse.dwMonthGlobel != Hall.Config.m_MatchInfo.m_MonthMap[purse.bMonthID].InitMonthGlobel;
}
