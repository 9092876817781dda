using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>Gold for players who have shot away all of theirs: a few times a day, and not too soon after the last time.</summary>
internal static class Relief
{
    public static void Give(Player player, tagRoleProtect terms, long now)
    {
        var role = player.Role;
        if (role.benefitCount >= terms.ProtectSum || now < role.benefitTime + terms.ProtectCDMin * 60)
            return;
        role.benefitCount++;
        role.benefitTime = (uint)now;
        player.Give(Goods.Gold, terms.AddGlobel);
        player.Send(NetCmdType.CMD_LC_RoleProtect, new LC_Cmd_RoleProtect());
    }
}
