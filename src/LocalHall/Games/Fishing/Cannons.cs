using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// Keeps the cannons that a player may use up to date: besides his own, those of his VIP level and those in his bag,
/// some of which are only lent.
/// </summary>
internal sealed class Cannons : Feature
{
    /// <summary>The player level that brings the first VIP level, without which no skill can be used.</summary>
    private const int LevelOfFirstVip = 2;

    public Cannons(Hall hall)
        : base(hall)
    {
        hall.Entering += player => UpdateCannons(player);
        Every(TimeSpan.FromSeconds(1), Step);
    }

    private void Step()
    {
        foreach (var player in Hall.Entrance.Here)
        {
            GiveFirstVip(player);
            var hasChanged = UpdateCannons(player);
            if (!hasChanged)
                continue;
            player.Send(CMD_LC_LauncherData, new LC_Cmd_LauncherData { LauncherData = player.Account.Cannons });
            Hall.Rooms.Equip(player);
        }
    }

    private void GiveFirstVip(Player player)
    {
        if (player.Role is { VipLevel: 0, wLevel: >= LevelOfFirstVip })
            Hall.Get<Vips>().Raise(player, 1);
    }

    /// <returns>Whether the cannons that the player may use have changed.</returns>
    private bool UpdateCannons(Player player)
    {
        var account = player.Account;
        var added = player.State<Added>();
        var before = account.Cannons;
        // The cannons that are the player's for good: all but those that the last update has added.
        var own = account.Cannons & ~added.Cannons;
        added.Cannons = UsableCannons(player) & ~own;
        account.Cannons = own | added.Cannons;
        return account.Cannons != before;
    }

    /// <summary>
    /// The cannons of the player's VIP level and those in his bag. A bit for each, see <see cref="Sitter.BitOf"/>.
    /// </summary>
    private uint UsableCannons(Player player)
    {
        var cannons = 0u;
        if (Hall.Config.m_VipConfig.VipMap.GetValueOrDefault(player.Role.VipLevel) is { } vip)
            foreach (var kind in vip.TotalLevel.CanUseLauncher.Keys)
                cannons |= Sitter.BitOf(kind);
        foreach (var (id, item) in Hall.Config.m_ItemInfo.m_ItemMap)
            if (item.ItemTypeID == EItemType.IT_Cannon && player.Count(id) > 0)
                cannons |= Sitter.BitOf((int)item.ItemParam);
        return cannons;
    }

    /// <summary>
    /// Cannons that a player may use now, in addition to those that are his for good. A bit for each, as in
    /// <see cref="Account.Cannons"/>.
    /// </summary>
    private sealed class Added
    {
        public uint Cannons { get; set; }
    }
}
