namespace Dorvane.Client.Scene;

/// <summary>What a skill or a laser does around a fish that dies of it.</summary>
public enum SkillMark : byte
{
    /// <summary>Lightning strikes it and plays around it.</summary>
    Volts,

    /// <summary>It breaks at the end.</summary>
    Ice,

    Fire,

    /// <summary>It glows away.</summary>
    Heat,
}
