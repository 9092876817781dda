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
        var recipient = Hall.Get<People>().Find(cmd.dwDestUserID);
        var isPossible =
            recipient is not null && cmd.dwDestUserID != player.ID && cmd.CharmIndex < recipient.CharmArray.Length;
        var isPaid = isPossible && TryPay(player, cmd.CharmIndex, cmd.ItemSum);
        if (isPaid)
            GiveCharms(player, recipient!, cmd);
        player.Send(CMD_LC_ChangeRoleCharmResult, new LC_Cmd_ChangeRoleCharmResult
        {
            Result = isPaid,
            dwDestUserID = cmd.dwDestUserID,
            dwDestUserCharmValue = RoleCharm.GetCharmValue(recipient?.CharmArray ?? []),
        });
    }

    /// <summary>Counts the gifts for the recipient, and shows them to everybody at the two players' tables.</summary>
    private void GiveCharms(Player giver, tagRoleInfo recipient, CL_Cmd_ChangeOtherUserCharm cmd)
    {
        var charms = recipient.CharmArray;
        ref var count = ref charms[cmd.CharmIndex];
        count += Math.Min(cmd.ItemSum, uint.MaxValue - count);

        // Null if the recipient is a bot.
        var recipientPlayer = Hall.Accounts.Find(cmd.dwDestUserID);
        recipientPlayer?.Send(CMD_LC_ChangeRoleCharmValue, new LC_Cmd_ChangeRoleCharmValue { CharmArray = charms });

        var neighbours = Hall.Get<Neighbours>();
        var aroundRecipient = recipientPlayer is null ? [] : neighbours.Around(recipientPlayer);
        var witnesses = neighbours.Around(giver).Union(aroundRecipient);
        foreach (var witness in witnesses)
        {
            // The recipient already has his new values.
            if (witness != recipientPlayer)
                witness.Send(CMD_LC_TableChangeRoleCharmValue, new LC_Cmd_TableChangeRoleCharmValue
                {
                    dwDestUserID = cmd.dwDestUserID,
                    CharmArray = charms,
                });
            witness.Send(CMD_LC_TableRoleCharmInfo, new LC_Cmd_TableRoleCharmInfo
            {
                SrcUserID = giver.ID,
                DestUserID = cmd.dwDestUserID,
                CharmIndex = cmd.CharmIndex,
                ItemSum = cmd.ItemSum,
            });
        }
    }

    private bool TryPay(Player player, byte charmIndex, ulong charmCount)
    {
        if (charmCount == 0 || !Hall.Config.m_CharmInfo.CharmIndexMap.TryGetValue(charmIndex, out var price))
            return false;

        var neededItems = charmCount * price.ItemSum;
        if (player.Count(price.ItemID) >= neededItems)
            return player.Take(price.ItemID, (uint)neededItems);
        return player.TryPay(
            gold: charmCount * price.UserGlobel,
            medals: charmCount * price.UserMedal,
            diamonds: charmCount * price.UserCurrcey
        );
    }
}
