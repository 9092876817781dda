/*
 * Loads the balance settings, the table configuration and the fish paths once, in the constructor,
 * and then answers lookups and small calculations from them. The settings and the configuration
 * are decrypted first. A missing file ends construction with an exception, so an existing object
 * has found all its files.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Scene;
using Dorvane.Engine.Hosting;

namespace Dorvane.LocalHall.Tables;

/// <summary>What the tables play by: the files that the clients read, too.</summary>
public sealed class TableRules
{
    private readonly FishConfig m_Config = new();

    public TableRules(IAssets assets, Action<string> log)
    {
        var balance = FishConfig.Decrypt(Load("GlobalRes/ServerSetting/ServerSetting.bytes"));
        Fish.Read(balance);
        Bullets.Read(balance);
        Launchers.Read(balance);
        Levels.Read(balance);
        var config = FishConfig.Decrypt(Load("GlobalRes/ServerSetting/FishConfig.bytes"));
        m_Config.LoadRoleTableConfig(config.Child("FishTables"));
        m_Config.LoadFishRewardConfig(config.Child("FishRewardInfo"));
        m_Config.LoadHongBaoConfig(config.Child("FishHongBao"));
        m_Config.LoadRoleProtectConfig(config.Child("FishRoleProtect"));
        // The path file is read from its raw bytes, without the decryption that the other two go
        // through.
        using var paths = new BinaryReader(new MemoryStream(Load("PathRes/NewFishData.bytes").Bytes));
        // A false result is only logged, and construction goes on with the paths as Read left
        // them.
        if (!Paths.Read(paths))
            log("The fish paths end too early.");

        TextAsset Load(string path)
        {
            // Open returns null for an asset that doesn't exist; the exception then names the
            // path.
            using var file = assets.Open(path) ?? throw new FileNotFoundException("The tables need " + path);
            var bytes = new byte[file.Length];
            // Fills the whole array or throws, so a shortened stream can't leave zeros at its end.
            file.ReadExactly(bytes);
            return new(path, bytes);
        }
    }

    public FishPathFile Paths { get; } = new();

    public FishSetting Fish { get; } = new();

    public BulletSetting Bullets { get; } = new();

    public LauncherSetting Launchers { get; } = new();

    public Experience Levels { get; } = new();

    public tagRoleProtect Relief => m_Config.m_RoleProtect;

    public TableInfo? Room(byte id) => m_Config.m_TableInfo.m_TableConfig.GetValueOrDefault(id);

    /// <summary>
    /// An unknown reward gives an empty list, so callers such as RateShop.Unlock can add up its
    /// items without a check for null.
    /// </summary>
    public IReadOnlyList<tagItemOnce> GiftOf(ushort reward) => m_Config.GetRewardOnceByID(reward)?.RewardItemVec ?? [];

    /// <summary>What is in the red packet of a fish, in medals. Of a part of one, clients show nothing.</summary>
    public uint MedalsOf(byte fishType, byte rate) =>
        (uint)(m_Config.m_FishHongBaoConfig.HongBaoInfoMap.GetValueOrDefault(fishType).RewardMedalRate * Bullets.BulletRate[rate]);

    /// <summary>What one shot costs.</summary>
    public int CostOf(byte cannon, byte rate) => Bullets.BulletRate[rate] * Launchers.LauncherDataList[cannon].Consume;
}
