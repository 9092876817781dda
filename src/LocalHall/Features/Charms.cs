using Dorvane.Client.App;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Gifts that players throw at each other. They pay with things from the bag, or with money.</summary>
internal sealed class Charms : Feature
{
    public Charms(Hall hall) : base(hall) => OnPlayer<CL_Cmd_ChangeOtherUserCharm>(CMD_CL_ChangeOtherUserCharm, (player, cmd) =>
    {
        var role = hall.Get<People>().Find(cmd.dwDestUserID);
        var isGiven = role is not null && cmd.dwDestUserID != player.ID && cmd.CharmIndex < role.CharmArray.Length && TryPay(player, cmd.CharmIndex, cmd.ItemSum);
        if (isGiven)
        {
            role!.CharmArray[cmd.CharmIndex] += Math.Min(cmd.ItemSum, uint.MaxValue - role.CharmArray[cmd.CharmIndex]);
            if (hall.Accounts.Find(cmd.dwDestUserID) is { } other)
            {
                other.Send(CMD_LC_ChangeRoleCharmValue, new LC_Cmd_ChangeRoleCharmValue { CharmArray = role.CharmArray });
                hall.Get<Neighbours>().Tell(other, CMD_LC_TableChangeRoleCharmValue, new LC_Cmd_TableChangeRoleCharmValue { CharmArray = role.CharmArray });
            }
            foreach (var witness in hall.Get<Neighbours>().Around(player))
                witness.Send(CMD_LC_TableRoleCharmInfo, new LC_Cmd_TableRoleCharmInfo { SrcUserID = player.ID, DestUserID = cmd.dwDestUserID, CharmIndex = cmd.CharmIndex, ItemSum = cmd.ItemSum });
        }
        player.Send(CMD_LC_ChangeRoleCharmResult, new LC_Cmd_ChangeRoleCharmResult
        {
            Result = isGiven,
            dwDestUserID = cmd.dwDestUserID,
            dwDestUserCharmValue = RoleCharm.GetCharmValue(role?.CharmArray ?? []),
        });
    });

    private bool TryPay(Player player, byte kind, uint sum)
    {
        if (sum == 0 || !Hall.Config.m_CharmInfo.CharmIndexMap.TryGetValue(kind, out var gift))
            return false;
        if (player.Count(gift.ItemID) >= (ulong)sum * gift.ItemSum)
            return player.Take(gift.ItemID, sum * gift.ItemSum);
        (uint Item, ulong Sum)[] money = [(Goods.Gold, (ulong)sum * gift.UserGlobel), (Goods.Medals, (ulong)sum * gift.UserMedal), (Goods.Diamonds, (ulong)sum * gift.UserCurrcey)];
        if (Array.Exists(money, one => player.Count(one.Item) < one.Sum))
            return false;
        foreach (var (item, price) in money)
            player.Take(item, (uint)price);
        return true;
    }
}
