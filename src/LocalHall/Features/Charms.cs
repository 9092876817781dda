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
        var isThrown = TryThrow(player, recipient, cmd);
        player.Send(CMD_LC_ChangeRoleCharmResult, new LC_Cmd_ChangeRoleCharmResult
        {
            Result = isThrown,
            dwDestUserID = cmd.dwDestUserID,
            dwDestUserCharmValue = RoleCharm.GetCharmValue(recipient?.CharmArray ?? []),
        });
    }

    /// <summary>Takes the price of the gifts from the giver, and gives them to the recipient.</summary>
    /// <param name="recipient">Null if there is no such player or bot.</param>
    /// <returns>False if the gifts aren't allowed, or if the giver can't pay them.</returns>
    private bool TryThrow(Player giver, tagRoleInfo? recipient, CL_Cmd_ChangeOtherUserCharm cmd)
    {
        if (recipient is null || cmd.dwDestUserID == giver.ID)
            return false;
        if (cmd.CharmIndex >= recipient.CharmArray.Length)
            return false;
        if (!TryPay(giver, cmd.CharmIndex, cmd.ItemSum))
            return false;

        GiveCharms(giver, recipient, cmd);
        return true;
    }

    /// <summary>Counts the gifts for the recipient, and shows them to everybody at the two players' tables.</summary>
    private void GiveCharms(Player giver, tagRoleInfo recipient, CL_Cmd_ChangeOtherUserCharm cmd)
    {
        var charms = recipient.CharmArray;
        charms[cmd.CharmIndex] = Sums.AddUpToMax(charms[cmd.CharmIndex], cmd.ItemSum);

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
        if (charmCount == 0)
            return false;
        if (!Hall.Config.m_CharmInfo.CharmIndexMap.TryGetValue(charmIndex, out var price))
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
