namespace Dorvane.Client.Scene;

/// <summary>The effect around a fish that is killed by a skill or a laser.</summary>
public enum SkillMark : byte
{
    /// <summary>Lightning strikes the fish, and electric shocks follow.</summary>
    Volts,

    /// <summary>A block of ice encloses the fish and breaks at the end.</summary>
    Ice,

    Fire,

    /// <summary>A flash, then glowing sparks that rise from the fish.</summary>
    Heat,
}
