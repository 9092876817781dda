using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>Cannons that come and go: those of a player's VIP level, and those in his bag, some of which are only lent.</summary>
internal sealed class Cannons : Feature
{
    /// <summary>Who has reached this level gets the first VIP level: without one no skill opens.</summary>
    private const int FirstVipLevel = 2;

    public Cannons(Hall hall) : base(hall)
    {
        hall.Entering += player => Renew(player);
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here)
            {
                Promote(player);
                if (!Renew(player))
                    continue;
                player.Send(CMD_LC_LauncherData, new LC_Cmd_LauncherData { LauncherData = player.Account.Cannons });
                hall.Rooms.Equip(player);
            }
        });
    }

    private void Promote(Player player)
    {
        if (player.Role is { VipLevel: 0, wLevel: >= FirstVipLevel })
            Hall.Get<Vips>().Raise(player, 1);
    }

    /// <returns>Whether he may use others than before.</returns>
    private bool Renew(Player player)
    {
        var (account, added) = (player.Account, player.State<Added>());
        var (before, own) = (account.Cannons, account.Cannons & ~added.Cannons);
        added.Cannons = Count(player) & ~own;
        account.Cannons = own | added.Cannons;
        return account.Cannons != before;
    }

    private uint Count(Player player)
    {
        var cannons = 0u;
        foreach (var kind in Hall.Config.m_VipConfig.VipMap.GetValueOrDefault(player.Role.VipLevel)?.TotalLevel.CanUseLauncher.Keys.ToArray() ?? [])
            cannons |= 2u << kind;
        foreach (var (id, item) in Hall.Config.m_ItemInfo.m_ItemMap)
            if (item.ItemTypeID == EItemType.IT_Cannon && player.Count(id) > 0)
                cannons |= 2u << (int)item.ItemParam;
        return cannons;
    }

    /// <summary>What he has besides the cannons that are his for good.</summary>
    private sealed class Added
    {
        public uint Cannons { get; set; }
    }
}
