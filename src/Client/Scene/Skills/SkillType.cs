namespace Dorvane.Client.Scene;

/// <summary>The skills. The numbers are those used in commands and configuration tables.</summary>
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
