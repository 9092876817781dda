namespace Dorvane.Client.Scene;

/// <summary>The skills, as their commands and tables number them.</summary>
public enum SkillType : byte
{
    SKILL_LIGHTING,
    SKILL_FREEZE,
    SKILL_TORNADO,
    SKILL_DISASTER,
    SKILL_LOCK,
    SKILL_AUTOFIRE,
    SKILL_CRAZY,
}
