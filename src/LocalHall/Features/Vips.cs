using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>VIP levels, which come with what a player has paid in all.</summary>
internal sealed class Vips(Hall hall) : Feature(hall)
{
    /// <param name="price">In hundredths.</param>
    public void Count(Player player, uint price)
    {
        var role = player.Role;
        role.TotalRechargeSum += Math.Min(price, uint.MaxValue - role.TotalRechargeSum);
        player.Send(CMD_LC_ChangeRoleTotalRecharge, new LC_Cmd_ChangeRoleTotalRecharge { Sum = role.TotalRechargeSum });
        var level = Hall.Config.m_VipConfig.VipMap.Values.LastOrDefault(vip => vip.NeedRechatgeRMBSum <= role.TotalRechargeSum)?.VipLevel ?? 0;
        if (level > role.VipLevel)
            Raise(player, level);
    }

    /// <summary>He gets a higher one, and all at his table see it.</summary>
    public void Raise(Player player, byte level)
    {
        player.Role.VipLevel = level;
        player.Send(CMD_LC_ChangeRoleVipLevel, new LC_Cmd_ChangeRoleVipLevel { VipLevel = level });
        Hall.Get<Neighbours>().Tell(player, CMD_LC_TableChangeRoleVipLevel, new LC_Cmd_TableChangeRoleVipLevel { VipLevel = level });
    }
}
