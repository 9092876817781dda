using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Gifts that players throw at each other. They are paid for with items from the bag or, if the player has too few,
/// with money.
/// </summary>
internal sealed class Charms : Feature
{
    public Charms(Hall hall)
        : base(hall) => OnPlayer<CL_Cmd_ChangeOtherUserCharm>(CMD_CL_ChangeOtherUserCharm, OnThrow);

    private void OnThrow(Player player, CL_Cmd_ChangeOtherUserCharm cmd)
    {
        var role = Hall.Get<People>().Find(cmd.dwDestUserID);
        var isPossible =
            role is not null && cmd.dwDestUserID != player.ID && cmd.CharmIndex < role.CharmArray.Length;
        var isGiven = isPossible && TryPay(player, cmd.CharmIndex, cmd.ItemSum);
        if (isGiven)
            Give(player, role!, cmd);
        player.Send(CMD_LC_ChangeRoleCharmResult, new LC_Cmd_ChangeRoleCharmResult
        {
            Result = isGiven,
            dwDestUserID = cmd.dwDestUserID,
            dwDestUserCharmValue = RoleCharm.GetCharmValue(role?.CharmArray ?? []),
        });
    }

    /// <summary>Counts the gifts for the recipient, and shows them to everybody at the two players' tables.</summary>
    private void Give(Player player, tagRoleInfo role, CL_Cmd_ChangeOtherUserCharm cmd)
    {
        ref var count = ref role.CharmArray[cmd.CharmIndex];
        count += Math.Min(cmd.ItemSum, uint.MaxValue - count);

        // Null if the recipient is a bot.
        var other = Hall.Accounts.Find(cmd.dwDestUserID);
        other?.Send(CMD_LC_ChangeRoleCharmValue, new LC_Cmd_ChangeRoleCharmValue { CharmArray = role.CharmArray });

        var neighbours = Hall.Get<Neighbours>();
        var aroundOther = other is null ? [] : neighbours.Around(other);
        var witnesses = neighbours.Around(player).Union(aroundOther);
        foreach (var witness in witnesses)
        {
            // The recipient already has his new values.
            if (witness != other)
                witness.Send(CMD_LC_TableChangeRoleCharmValue, new LC_Cmd_TableChangeRoleCharmValue
                {
                    dwDestUserID = cmd.dwDestUserID,
                    CharmArray = role.CharmArray,
                });
            witness.Send(CMD_LC_TableRoleCharmInfo, new LC_Cmd_TableRoleCharmInfo
            {
                SrcUserID = player.ID,
                DestUserID = cmd.dwDestUserID,
                CharmIndex = cmd.CharmIndex,
                ItemSum = cmd.ItemSum,
            });
        }
    }

    private bool TryPay(Player player, byte kind, uint sum)
    {
        if (sum == 0 || !Hall.Config.m_CharmInfo.CharmIndexMap.TryGetValue(kind, out var gift))
            return false;
        if (player.Count(gift.ItemID) >= (ulong)sum * gift.ItemSum)
            return player.Take(gift.ItemID, sum * gift.ItemSum);
        return player.TryPay((ulong)sum * gift.UserGlobel, (ulong)sum * gift.UserMedal, (ulong)sum * gift.UserCurrcey);
    }
}
