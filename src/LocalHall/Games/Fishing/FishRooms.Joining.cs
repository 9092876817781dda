using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;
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
        if (Rules.Room(roomID) is not { } room)
            return false;
        if (!MayPlay(role, room))
            return false;
        Hall.LeaveTables(player);

        var (table, seat) = FindSeat(room, contest);
        var sitter = new Sitter(seat, role, player.Account.Cannons)
        {
            Balances = player.Balances,
            Contest = purse,
        };
        var habits = player.State<Habits>();
        sitter.Cannon = habits.UsableCannonOf(sitter);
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
        var roomRate = habits.Rates.GetValueOrDefault(room.TableTypeID, room.MaxRate);
        if (sitter.Contest is not { } purse)
        {
            table.Sit(sitter, roomRate);
            return;
        }

        // The stored rate may be from an earlier game of the contest, which doesn't count.
        var hasContestRate = habits.ContestRates.TryGetValue(purse.bMonthID, out var contestRate);
        var isReturning = hasContestRate && HasPlayed(purse);
        var highestRate = isReturning ? contestRate : roomRate;
        table.Sit(sitter, highestRate, isReturning);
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
        // Bots give up their seats for players, so a new table always has one.
        var opened = Open(room, contest);
        var firstSeat = opened.SeatForPlayer()!.Value;
        return (opened, firstSeat);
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
        table.Gunfire.Caught += (shot, fish) => OnCaught(table, shot, fish);
        table.Gunfire.Netted += (sitter, skill, gold) => Netted?.Invoke(sitter, skill, gold);
        table.Gunfire.Drop = GiveDrop;
        table.Gunfire.Fired += (sitter, cost) => OnFired(table, sitter, cost);
        return table;
    }

    private void OnCaught(FishTable table, Shot shot, Fish fish)
    {
        if (table.Contest is null)
            Landed?.Invoke(table.Room, shot, fish);
        if (PlayerWithOwnGold(shot.Shooter) is { } player)
            Caught?.Invoke(player, fish);
    }

    /// <returns>The ID of the reward that the fish drops; 0 if there is none.</returns>
    private ushort GiveDrop(Sitter sitter, Fish fish)
    {
        if (Drop is null)
            return 0;
        if (PlayerWithOwnGold(sitter) is not { } player)
            return 0;
        return Drop(player, fish);
    }

    private void OnFired(FishTable table, Sitter sitter, uint cost)
    {
        if (table.Contest is null)
            Launched?.Invoke(table.Room, cost * sitter.Skills.CrazyMultiple);
        if (PlayerWithOwnGold(sitter) is not { } player)
            return;
        Hall.CountSpent(player, cost);
        Fired?.Invoke(player, table.Room, cost);
    }

    /// <summary>Whether the player has already played in this game of the contest, judging by his gold.</summary>
    private bool HasPlayed(tagRoleMonthInfo purse) =>
        purse.dwMonthGlobel != Hall.Config.m_MatchInfo.m_MonthMap[purse.bMonthID].InitMonthGlobel;
}
