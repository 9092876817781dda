using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Totals of what players have done since they joined the hall.</summary>
internal sealed class Statistics : Feature
{
    /// <summary>Each player's gold when it was last looked at, by his ID.</summary>
    private readonly Dictionary<uint, uint> m_LastGold = [];

    public Statistics(Hall hall)
        : base(hall)
    {
        OnPlayer<CL_Cmd_GetGameData>(CMD_CL_GetGameData, static (player, _) =>
            player.Send(CMD_LC_GendGameData, new LC_Cmd_GendGameData { GameData = player.State<tagRoleGameData>() })
        );
        hall.Rooms.Caught += static (player, fish) => CountCatch(player, fish.FishType);
        hall.Entering += player => m_LastGold[player.ID] = player.Balances.Gold;
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here)
                CountSecond(player);
        });
    }

    private static void CountCatch(Player player, byte fishType)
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
    private void CountSecond(Player player)
    {
        var gold = player.Balances.Gold;
        var lastGold = m_LastGold.GetValueOrDefault(player.ID, gold);
        var gained = gold > lastGold ? gold - lastGold : 0;
        m_LastGold[player.ID] = gold;
        var isSeated = Hall.Rooms.IsSeated(player.ID);
        if (gained == 0 && !isSeated)
            return;

        var record = player.State<tagRoleGameData>();
        record.RoleGetGlobelSum = Sums.AddUpToMax(record.RoleGetGlobelSum, gained);
        if (!isSeated)
            return;

        record.TotalGameSec++;
        var isInContest = Hall.Rooms.SeatOf(player)?.Sitter.Contest is not null;
        if (!isInContest)
            record.NonMonthGameSec++;
    }
}
