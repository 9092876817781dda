using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Totals of what players have done since they joined the hall.</summary>
internal sealed class Statistics : Feature
{
    private readonly Dictionary<uint, uint> m_Gold = [];

    public Statistics(Hall hall)
        : base(hall)
    {
        OnPlayer<CL_Cmd_GetGameData>(CMD_CL_GetGameData, static (player, _) =>
            player.Send(CMD_LC_GendGameData, new LC_Cmd_GendGameData { GameData = player.State<tagRoleGameData>() })
        );
        hall.Rooms.Caught += static (player, fish) => Count(player, fish.FishType);
        hall.Entering += player => m_Gold[player.ID] = player.Balances.Gold;
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here)
                Count(player);
        });
    }

    private static void Count(Player player, byte fishType)
    {
        var record = player.State<tagRoleGameData>();
        record.RoleCatchFishTotalSum++;
        switch (fishType)
        {
            case 1: record.CatchFishSum_1++; break;
            case 3: record.CatchFishSum_3++; break;
            case 9: record.CatchFishSum_9++; break;
            case 18: record.CatchFishSum_18++; break;
            case 19: record.CatchFishSum_19++; break;
            case 20: record.CatchFishSum_20++; break;
        }
    }

    /// <summary>
    /// Adds the last second to the player's totals: his time at a fish table, and the gold that he has gained.
    /// </summary>
    private void Count(Player player)
    {
        var before = m_Gold.GetValueOrDefault(player.ID, player.Balances.Gold);
        var now = player.Balances.Gold;
        m_Gold[player.ID] = now;
        var isSeated = Hall.Rooms.IsSeated(player.ID);
        if (now <= before && !isSeated)
            return;
        var record = player.State<tagRoleGameData>();
        if (now > before)
            record.RoleGetGlobelSum += Math.Min(now - before, uint.MaxValue - record.RoleGetGlobelSum);
        if (isSeated)
        {
            record.TotalGameSec++;
            if (Hall.Rooms.SeatOf(player)?.Sitter.Contest is null)
                record.NonMonthGameSec++;
        }
    }
}
