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
        : base(hall) => OnPlayer<CL_Cmd_ChangeOtherUserCharm>(CMD_CL_ChangeOtherUserCharm, (player, cmd) =>
        {
            var role = hall.Get<People>().Find(cmd.dwDestUserID);
            var isGiven =
                role is not null
                && cmd.dwDestUserID != player.ID
                && cmd.CharmIndex < role.CharmArray.Length
                && TryPay(player, cmd.CharmIndex, cmd.ItemSum);
            if (isGiven)
            {
                role!.CharmArray[cmd.CharmIndex] += Math.Min(
                    cmd.ItemSum,
                    uint.MaxValue - role.CharmArray[cmd.CharmIndex]
                );
                var other = hall.Accounts.Find(cmd.dwDestUserID);
                other?.Send(
                    CMD_LC_ChangeRoleCharmValue,
                    new LC_Cmd_ChangeRoleCharmValue { CharmArray = role.CharmArray }
                );
                foreach (
                    var witness in hall.Get<Neighbours>()
                        .Around(player)
                        .Union(other is null ? [] : hall.Get<Neighbours>().Around(other))
                )
                {
                    if (witness != other)
                        witness.Send(
                            CMD_LC_TableChangeRoleCharmValue,
                            new LC_Cmd_TableChangeRoleCharmValue
                            {
                                dwDestUserID = cmd.dwDestUserID,
                                CharmArray = role.CharmArray,
                            }
                        );
                    witness.Send(
                        CMD_LC_TableRoleCharmInfo,
                        new LC_Cmd_TableRoleCharmInfo
                        {
                            SrcUserID = player.ID,
                            DestUserID = cmd.dwDestUserID,
                            CharmIndex = cmd.CharmIndex,
                            ItemSum = cmd.ItemSum,
                        }
                    );
                }
            }
            player.Send(
                CMD_LC_ChangeRoleCharmResult,
                new LC_Cmd_ChangeRoleCharmResult
                {
                    Result = isGiven,
                    dwDestUserID = cmd.dwDestUserID,
                    dwDestUserCharmValue = RoleCharm.GetCharmValue(role?.CharmArray ?? []),
                }
            );
        });

    private bool TryPay(Player player, byte kind, uint sum)
    {
        if (sum == 0 || !Hall.Config.m_CharmInfo.CharmIndexMap.TryGetValue(kind, out var gift))
            return false;
        if (player.Count(gift.ItemID) >= (ulong)sum * gift.ItemSum)
            return player.Take(gift.ItemID, sum * gift.ItemSum);
        return player.TryPay((ulong)sum * gift.UserGlobel, (ulong)sum * gift.UserMedal, (ulong)sum * gift.UserCurrcey);
    }
}
