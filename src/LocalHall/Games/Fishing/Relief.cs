using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// Gold for players at a table who have shot away all of theirs: a few times a day, and not too soon after the last
/// time.
/// </summary>
internal sealed class Relief : Feature
{
    public Relief(Hall hall)
        : base(hall) => OnPlayer<CL_Cmd_RoleProtect>(CMD_CL_RoleProtect, (player, _) =>
        {
            var role = player.Role;
            var terms = hall.Rooms.Rules.Relief;
            var vip = hall.Config.m_VipConfig;
            var extra = vip.VipMap.GetValueOrDefault(role.VipLevel)?.TotalLevel;
            if (
                !hall.Rooms.IsBroke(player)
                || role.benefitCount >= vip.DefaultAlmsSum + (extra?.AddAlmsSum ?? 0)
                || terms.SecondsLeft(role.benefitTime, hall.Now) > 0
            )
                return;
            role.benefitCount++;
            role.benefitTime = (uint)hall.Now;
            // Lowers the rate first: in an expensive room the gold would be gone with the next shot.
            if (hall.Rooms.SeatOf(player) is (var table, var sitter))
                table.ChangeRate(sitter, table.Room.MinRate);
            player.Give(Goods.Gold, terms.GoldWith(extra?.AddAlmsRate ?? 0));
            player.Send(CMD_LC_RoleProtect, new LC_Cmd_RoleProtect());
        });
}
