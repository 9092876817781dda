namespace Dorvane.Client.Config;

/// <summary>Which shops sell the cannons and skills, and between which fish rooms a player may change.</summary>
public sealed class FishScriptMap
{
    public Dictionary<byte, FishLauncherToShop> m_LauncherToShopMap = [];
    public OrderedDictionary<byte, FishTableGroup> m_TableGroup = [];
    public Dictionary<ushort, FishSkillToShop> m_SkillToShopMap = [];

    public FishSkillToShop? GetSkillToShopInfoByID(byte skillType, byte rateType) =>
        m_SkillToShopMap.GetValueOrDefault(FishSkillToShop.Key(skillType, rateType));

    /// <summary>The group of rooms that contains this one. A player may change from any of them to any other. Null if the room is in no group.</summary>
    public IReadOnlyList<byte>? GetTableGroupList(byte tableID) => m_TableGroup.Values.FirstOrDefault(group => group.TableList.Contains(tableID))?.TableList;
}
