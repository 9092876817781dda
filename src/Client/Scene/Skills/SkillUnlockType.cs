namespace Dorvane.Client.Scene;

/// <summary>Switches a running skill off. Travels in the place of a skill.</summary>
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
