using System.Xml.Linq;

namespace Dorvane.Client.Config;

public sealed class SkillSetting : Singleton<SkillSetting>
{
    /// <summary>All skills, indexed by ID.</summary>
    public SkillData[] SkillDataList = [];

    public void Read(XElement config) =>
        SkillDataList = config.Child("Skill").ById("Exist the same skill id.", ReadSkill);

    private static SkillData ReadSkill(XElement skill) =>
        new()
        {
            ID = skill.U8("id", 0),
            name = skill.Text("name"),
            CDTime = skill.F32("cditme", 0),
            ItemId = skill.U16("goodsid", 0),
            multiple = skill.U16("multiple", 0),
            Reduction = skill.Reduction(),
            NumRequire = ReadPrices(skill),
        };

    private static List<SkillConsume> ReadPrices(XElement skill)
    {
        if (skill.Attribute("goodsconsume") is null or { Value: "" })
            return [];
        var pairs = skill.Bytes("goodsconsume", ' ').Chunk(2);
        return [.. pairs.Select(static pair => new SkillConsume(pair[0], pair[1]))];
    }
}
