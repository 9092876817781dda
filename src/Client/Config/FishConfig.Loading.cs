using System.Xml.Linq;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Config;

public partial class FishConfig
{
    /// <summary>The sections in the order in which they are read.</summary>
    private (string Name, Action<XElement> Read)[] Sections =>
    [
        ("FishCheck", LoadRoleCheckConfig),
        ("FishTasks", LoadRoleTaskConfig),
        ("FishAchievements", LoadRoleAchievementConfig),
        ("FishMonths", LoadRoleMonstConfig),
        ("ShareOpen", LoadShareOpenConfig),
        ("PriceGame", LoadPriceGameConfig),
        ("FishFund", LoadFishFundsConfig),
        ("AdaptMobileKeyBoard", LoadKeyBoardConfig),
        ("OpenidSave", LoadOpenidConfig),
        ("FishTitles", LoadRoleTitleConfig),
        ("FishItems", LoadRoleItemConfig),
        ("FishRanks", LoadRoleRankConfig),
        ("FishChests", LoadRoleChestConfig),
        ("FishCharms", LoadRoleCharmConfig),
        ("FishShops", LoadRoleShopConfig),
        ("FishGiff", LoadRoleGiffConfig),
        ("FishTables", LoadRoleTableConfig),
        ("FishRelations", LoadRoleRelationConfig),
        ("FishConvertItems", LoadItemConvertConfig),
        ("FishActions", LoadRoleActionConfig),
        ("FishMail", LoadMailConfig),
        ("FishOnlineReward", LoadOnlineRewardConfig),
        ("FishRewardInfo", LoadFishRewardConfig),
        ("FishSystem", LoadFishSystemConfig),
        ("FishServerUpdateTime", LoadFishUpdateConfig),
        ("FishScript", LoadFishScriptConfig),
        ("FishLevelReward", LoadFishLevelReward),
        ("FishExChanges", LoadFishExChangeConfig),
        ("FishRoleProtect", LoadRoleProtectConfig),
        ("FishLottery", LoadFishLotteryConfig),
        ("FishMonthCards", LoadFishMonthCardConfig),
        ("FishVips", LoadFishVipConfig),
        ("FishMiniGame", LoadMiNiGameConfig),
        ("FishShare", LoadShareConfig),
        ("FishUrl", LoadFishUrlConfig),
        ("Umeng", LoadUmengConfig),
        ("FishHongBao", LoadHongBaoConfig),
        ("FishInvite", LoadFishInviteConfig),
        ("FishLanguage", LoadFishLanguage),
    ];

    /// <summary>The document in an encrypted asset.</summary>
    public static XElement Decrypt(TextAsset asset) =>
        TableXml.Parse(Utility.UnAesByte(asset) ?? throw new ConfigFault($"{asset.Name} is damaged, or encrypted with another key."));

    /// <summary>Reads all tables anew, one section a frame. With the player's texts, he reads them in his language.</summary>
    public IEnumerable<Wait> LoadFishConfig(TextAsset obj, TextAsset objErrorString, StringTable? texts = null)
    {
        FishConfigClear();
        var tables = Decrypt(obj);
        texts?.Translate(tables);
        foreach (var (name, read) in Sections)
        {
            read(tables.Child(name));
            yield return Wait.EndOfFrame;
        }
        LoadFishErrorStringFile(objErrorString.Text);
    }
}
