namespace Dorvane.Client.Config;

/// <summary>Uses before this one in a room cost so many items each.</summary>
public readonly record struct SkillConsume(byte byorder, byte byCount);
