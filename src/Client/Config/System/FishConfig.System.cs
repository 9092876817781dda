/*
 * Reads system limits, update times and the tables that link cannons and skills to shop entries.
 * Each loader builds a new object from its own section and puts it in its field, so values from an
 * earlier load don't mix with the new ones. The loaders don't depend on each other's results.
 */
using System.Xml.Linq;

namespace Dorvane.Client.Config;

public partial class FishConfig
{
    public tagFishSystem m_SystemConfig = new();
    public FishUpdateInfo m_FishUpdate = new();

    /// <summary>Always empty: the tables have no section for it, and the web site lists what is on offer.</summary>
    public tagFishRechargesMap m_FishRecharge = new();

    public FishScriptMap m_FishScriptMap = new();

    /// <summary>
    /// The fallback for MaxGobelSum, 4,200,000,000, is above the int limit of 2,147,483,647 but
    /// below the uint limit of 4,294,967,295, so the value must stay unsigned.
    /// </summary>
    public void LoadFishSystemConfig(XElement section) =>
        m_SystemConfig = new()
        {
            AchievementRankSum = section.U32("MaxAchievementRankSum"),
            AnnouncementSum = section.U32("AnnouncementSum"),
            FirstBindPhoneRewardID = section.U16("FirstBindPhoneRewardID"),
            MaxGobelSum = section.U32("MaxGobelSum", 4_200_000_000),
            ChangeNickNameNeedItemID = section.U32("ChangeNickNameNeedItemID"),
            ChangeNickNameNeedItemSum = section.U32("ChangeNickNameNeedItemSum"),
            ChangeGenderNeedItemID = section.U32("ChangeGenderNeedItemID"),
            ChangeGenderNeedItemSum = section.U32("ChangeGenderNeedItemSum"),
            ChangeNameItemID = section.U32("ChangeNameItemID"),
            SendMessageItemID = section.U32("SendMessageItemID"),
            SendMessageItemSum = section.U16("SendMessageItemSum"),
            MaxAccountSameIP = section.U16("MaxAccountSameIP"),
            MaxAccountSameMAC = section.U16("MaxAccountSameMAC"),
            ShowPayCenterVIP = section.U16("ShowPayCenterVIP"),
        };

    /// <summary>
    /// RankMinutes is computed from the interval read here: 150 seconds give 150 / 60 = 2 minutes,
    /// while 30 give 0, which is raised to 1. ReUpdateTime's initial 800 lasts only until this load
    /// assigns it.
    /// </summary>
    public void LoadFishUpdateConfig(XElement section) =>
        m_FishUpdate = new()
        {
            UpdateHour = section.U8("UpdateHour"),
            UpdateMin = section.U8("UpdateMin"),
            ClientRankUpdateIntervalMin = section.U32("ClientRankUpdateIntervalMin"),
            ReUpdateTime = section.U32("ReUpdateTime"),
        };

    /// <summary>
    /// The fresh FishScriptMap comes first because the three tables are filled into it. Cannons are
    /// keyed by LauncherType and table groups by GroupID, but skills by the ID of the created
    /// object, not by an attribute named here.
    /// </summary>
    public void LoadFishScriptConfig(XElement section)
    {
        m_FishScriptMap = new();
        m_FishScriptMap.m_LauncherToShopMap.Fill(
            section.Elements("LauncherToShop"),
            static cannon => new(cannon.U8("LauncherType"), cannon.U8("ShopID"), cannon.U8("ShopOnlyID")),
            static cannon => cannon.LauncherType
        );
        m_FishScriptMap.m_TableGroup.Fill(
            section.Elements("TableConvert"),
            ReadTableGroup,
            static group => group.GroupID
        );
        m_FishScriptMap.m_SkillToShopMap.Fill(
            section.Elements("SkillToShop"),
            static skill =>
                new(skill.U8("SkillTypeID"), skill.U8("RateType"), skill.U8("ShopID"), skill.U8("ShopOnlyID")),
            static skill => skill.ID
        );
    }

    private static FishTableGroup ReadTableGroup(XElement group)
    {
        // The query runs only when the next line spreads it into the group's collection, which
        // keeps the order of the Table elements; a group without any gets an empty one.
        var tables = group.Elements("Table").Select(static table => table.U8("TableID"));
        return new(group.U8("GroupID"), [.. tables]);
    }
}
