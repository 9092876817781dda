using System.Xml.Linq;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Config;

public partial class FishConfig
{
    /// <summary>The names of the sections and their readers, in the order in which they are read.</summary>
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

    /// <summary>Decrypts an asset and parses the XML document in it.</summary>
    public static XElement Decrypt(TextAsset asset)
    {
        var document = Utility.UnAesByte(asset)
            ?? throw new ConfigFault($"{asset.Name} is damaged, or encrypted with another key.");
        return TableXml.Parse(document);
    }

    /// <summary>Reads all tables again, one section per frame.</summary>
    /// <param name="obj">The encrypted tables.</param>
    /// <param name="objErrorString">The words that players may not write, one per line.</param>
    /// <param name="texts">Translates the tables into the player's language; null leaves them as they are.</param>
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
