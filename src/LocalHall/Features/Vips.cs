using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>VIP levels, which depend on what a player has paid in total.</summary>
internal sealed class Vips(Hall hall) : Feature(hall)
{
    /// <summary>Counts a payment, and raises the player's VIP level if he has now paid enough.</summary>
    /// <param name="price">What the player has paid, in hundredths of the currency unit.</param>
    public void Count(Player player, uint price)
    {
        var role = player.Role;
        role.TotalRechargeSum = Sums.AddUpToMax(role.TotalRechargeSum, price);
        player.Send(CMD_LC_ChangeRoleTotalRecharge, new LC_Cmd_ChangeRoleTotalRecharge { Sum = role.TotalRechargeSum });
        // The table lists the levels from the lowest to the highest.
        var levels = Hall.Config.m_VipConfig.VipMap.Values;
        var reached = levels.LastOrDefault(vip => vip.NeedRechatgeRMBSum <= role.TotalRechargeSum);
        if (reached is not null && reached.VipLevel > role.VipLevel)
            Raise(player, reached.VipLevel);
    }

    /// <summary>Raises the player's VIP level, and informs everybody at his fish table.</summary>
    public void Raise(Player player, byte level)
    {
        player.Role.VipLevel = level;
        player.Send(CMD_LC_ChangeRoleVipLevel, new LC_Cmd_ChangeRoleVipLevel { VipLevel = level });
        Hall.Get<Neighbours>().Tell(
            player, CMD_LC_TableChangeRoleVipLevel, new LC_Cmd_TableChangeRoleVipLevel { VipLevel = level }
        );
    }
}
