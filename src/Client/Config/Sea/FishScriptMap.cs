namespace Dorvane.Client.Config;

/// <summary>Where cannons and skills are sold, and which rooms belong together.</summary>
public sealed class FishScriptMap
{
    public Dictionary<byte, FishLauncherToShop> m_LauncherToShopMap = [];
    public OrderedDictionary<byte, FishTableGroup> m_TableGroup = [];
    public Dictionary<ushort, FishSkillToShop> m_SkillToShopMap = [];

    public FishSkillToShop? GetSkillToShopInfoByID(byte skillType, byte rateType) =>
        m_SkillToShopMap.GetValueOrDefault(FishSkillToShop.Key(skillType, rateType));

    /// <summary>The rooms among which a player of this one may change.</summary>
    public IReadOnlyList<byte>? GetTableGroupList(byte tableID) => m_TableGroup.Values.FirstOrDefault(group => group.TableList.Contains(tableID))?.TableList;
}
