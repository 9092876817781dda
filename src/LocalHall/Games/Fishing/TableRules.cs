using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Client.Scene;
using Dorvane.Engine.Hosting;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>The rules of the fish tables, mostly from the files that clients read, too.</summary>
public sealed class TableRules
{
    /// <summary>The shop that sells items for the fish rooms.</summary>
    private const byte ItemShop = 1;

    private readonly FishConfig m_Config;
    private readonly XElement m_Sea;

    public TableRules(FishConfig config, IAssets assets, Action<string> log)
    {
        m_Config = config;
        m_Sea = GameTables.ReadSection(assets, "HallSea");
        var balanceFile = GameTables.Load(assets, "GlobalRes/ServerSetting/ServerSetting.bytes");
        var balance = FishConfig.Decrypt(balanceFile);
        Fish.Read(balance);
        Bullets.Read(balance);
        Launchers.Read(balance);
        Skills.Read(balance);
        Levels.Read(balance);
        var pathFile = GameTables.Load(assets, "PathRes/NewFishData.bytes");
        using var paths = new BinaryReader(new MemoryStream(pathFile.Bytes));
        if (!Paths.Read(paths))
            log("The fish paths end too early.");
    }

    public FishPathFile Paths { get; } = new();

    public FishSetting Fish { get; } = new();

    public BulletSetting Bullets { get; } = new();

    public LauncherSetting Launchers { get; } = new();

    public SkillSetting Skills { get; } = new();

    public Experience Levels { get; } = new();

    public tagRoleVipConfig Vips => m_Config.m_VipConfig;

    public tagRoleProtect Relief => m_Config.m_RoleProtect;

    public tagLottery Lottery => m_Config.m_LotteryConfig;

    /// <summary>
    /// The reward that a bot gets from a chest or card, which everybody at the table sees fly to it; 0 for none. Never
    /// gold, since the players' clients would have to count it.
    /// </summary>
    public ushort RewardForBot(byte? package, Random chance)
    {
        if (package is not { } type)
            return 0;
        if (!m_Config.m_ChestInfo.ChestMap.TryGetValue(type, out var chest))
            return 0;

        var inBoxes = chest.RewardInfo.RewardMap.Values.SelectMany(static kind => kind.RewardLog.Values);
        var rewards = inBoxes.Select(static once => once.RewardID).Append(chest.ImmediateRewardid);
        ushort[] rewardsToShow = [.. rewards.Where(CanBeShown)];
        if (rewardsToShow.Length == 0)
            return 0;
        return rewardsToShow[chance.Next(rewardsToShow.Length)];

        // Only rewards of a single item.
        bool CanBeShown(ushort reward)
        {
            var items = ItemsOf(reward);
            return items.Count == 1 && items[0].ItemID != Goods.Gold;
        }
    }

    public TableInfo? Room(byte id) => m_Config.m_TableInfo.m_TableConfig.GetValueOrDefault(id);

    public IReadOnlyList<tagItemOnce> ItemsOf(ushort reward) => m_Config.GetRewardOnceByID(reward)?.RewardItemVec ?? [];

    /// <summary>The medals in the red packet of a fish, rounded down: clients show no fraction.</summary>
    public uint MedalsOf(byte fishType, byte rate)
    {
        var packet = m_Config.m_FishHongBaoConfig.HongBaoInfoMap.GetValueOrDefault(fishType);
        return (uint)(packet.RewardMedalRate * Bullets.BulletRate[rate]);
    }

    /// <summary>
    /// The price in diamonds of an item for the fish rooms, such as a skill card; 0 if it is only sold for gold, null
    /// if it isn't sold.
    /// </summary>
    public uint? DiamondsFor(uint itemID)
    {
        var shop = m_Config.m_ShopInfo.ShopMap.GetValueOrDefault(ItemShop);
        var offer = shop?.ShopItemMap.Values.FirstOrDefault(offer => offer.ItemInfo.ItemID == itemID);
        return offer?.PriceCurrey;
    }

    public int CostOf(byte cannon, byte rate) => Launchers.LauncherDataList[cannon].CostOf(Bullets.BulletRate[rate]);

    public SeaPlan PlanOf(TableInfo room) => SeaPlan.Read(m_Sea, room.TableTypeID);
}
