namespace Dorvane.Client.Config;

/// <summary>
/// Price step: until a player has used the skill <see cref="byorder"/> times in a room, each use costs
/// <see cref="byCount"/> items. The price of the last step also applies to all uses after it.
/// </summary>
public readonly record struct SkillConsume(byte byorder, byte byCount);
