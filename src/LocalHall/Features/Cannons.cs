using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Cannons that come with a VIP level, or with a thing in the bag as long as it lies there.</summary>
internal sealed class Cannons : Feature
{
    public Cannons(Hall hall) : base(hall)
    {
        hall.Entering += player => Renew(player);
        Every(TimeSpan.FromSeconds(1), () =>
        {
            foreach (var player in hall.Entrance.Here.Where(Renew))
            {
                hall.Rooms.ShowCannons(player);
                player.Send(CMD_LC_LauncherData, new LC_Cmd_LauncherData { LauncherData = player.Account.Cannons });
            }
        });
    }

    /// <returns>Whether he may use others than before.</returns>
    private bool Renew(Player player)
    {
        var (account, gained) = (player.Account, player.State<Gained>());
        var before = account.Cannons;
        var own = before & ~gained.Cannons;
        account.Cannons = own | Of(player);
        gained.Cannons = account.Cannons & ~own;
        return account.Cannons != before;
    }

    private uint Of(Player player)
    {
        var cannons = 0u;
        foreach (var cannon in Hall.Config.m_VipConfig.VipMap.GetValueOrDefault(player.Role.VipLevel)?.TotalLevel.CanUseLauncher.Keys.ToArray() ?? [])
            cannons |= 2u << cannon;
        foreach (var thing in Hall.Config.m_ItemInfo.m_ItemMap.Values)
            if (thing.ItemTypeID == EItemType.IT_Cannon && player.Count(thing.ItemID) > 0)
                cannons |= 2u << (int)thing.ItemParam;
        return cannons;
    }

    /// <summary>A bit for each that isn't his anyway.</summary>
    private sealed class Gained
    {
        public uint Cannons { get; set; }
    }
}
