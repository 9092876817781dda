namespace Dorvane.Client.Resources;

/// <summary>Sounds of skills. The value is the number in the file's name: 3 is "S3".</summary>
public enum SkillMusic
{
    m_Skill_Harvest_1 = 0,
    m_Skill_Harvest_2 = 1,
    m_Skill_0 = 2,
    m_skill_1 = 3,
    m_Skill_2 = 4,
    m_Skill_3 = 5,
    m_SuperSkill_1_2 = 6,
    m_SuperSkill_3 = 7,
    m_SuperSkill_4 = 8,
    m_SuperSkill_5 = 9,
    m_MAX_SkillMusic = 10,
}
