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
        : base(hall) => OnPlayer<CL_Cmd_RoleProtect>(CMD_CL_RoleProtect, (player, _) => Help(player));

    private void Help(Player player)
    {
        var role = player.Role;
        var terms = Hall.Rooms.Rules.Relief;
        var vips = Hall.Config.m_VipConfig;
        var benefits = vips.VipMap.GetValueOrDefault(role.VipLevel)?.TotalLevel;
        var timesOfVip = benefits?.AddAlmsSum ?? 0;
        var timesADay = vips.DefaultAlmsSum + timesOfVip;
        if (!Hall.Rooms.IsBroke(player) || role.benefitCount >= timesADay)
            return;
        if (terms.SecondsLeft(role.benefitTime, Hall.Now) > 0)
            return;

        role.benefitCount++;
        role.benefitTime = (uint)Hall.Now;
        // Lowers the rate first: in an expensive room the gold would be gone with the next shot.
        if (Hall.Rooms.SeatOf(player) is (var table, var sitter))
            table.ChangeRate(sitter, table.Room.MinRate);
        var morePercent = benefits?.AddAlmsRate ?? 0;
        player.Give(Goods.Gold, terms.GoldWith(morePercent));
        player.Send(CMD_LC_RoleProtect, new LC_Cmd_RoleProtect());
    }
}
