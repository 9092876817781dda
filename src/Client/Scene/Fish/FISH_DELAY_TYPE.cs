namespace Dorvane.Client.Scene;

/// <summary>What slows a fish down.</summary>
public enum FISH_DELAY_TYPE : byte
{
    DELAY_NONE,
    DELAY_ATTACK,
    DELAY_SKILL,
}
