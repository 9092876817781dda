namespace Dorvane.Client.Config;

/// <summary>Which shops sell the cannons and skills, and which fish rooms form a group.</summary>
public sealed class FishScriptMap
{
    public Dictionary<byte, FishLauncherToShop> m_LauncherToShopMap = [];
    public OrderedDictionary<byte, FishTableGroup> m_TableGroup = [];
    public Dictionary<ushort, FishSkillToShop> m_SkillToShopMap = [];

    public FishSkillToShop? GetSkillToShopInfoByID(byte skillType, byte rateType) =>
        m_SkillToShopMap.GetValueOrDefault(FishSkillToShop.Key(skillType, rateType));

    /// <summary>
    /// The group of rooms that contains this one; null if there is none. A player who can't enter a room can be sent to
    /// another one of its group.
    /// </summary>
    public IReadOnlyList<byte>? GetTableGroupList(byte tableID) =>
        m_TableGroup.Values.FirstOrDefault(group => group.TableList.Contains(tableID))?.TableList;
}
