namespace Dorvane.Client.Scene;

/// <summary>
/// Codes that switch a running skill off. They are sent in the field that otherwise holds a <see cref="SkillType"/>.
/// </summary>
public enum SkillUnlockType : byte
{
    SKILL_LIGHTING_UNLOCK = 50,
    SKILL_FREEZE_UNLOCK,
    SKILL_TORNADO_UNLOCK,
    SKILL_DISASTER_UNLOCK,
    SKILL_LOCK_UNLOCK,
    SKILL_AUTOFIRE_UNLOCK,
    SKILL_CRAZY_UNLOCK,
}
