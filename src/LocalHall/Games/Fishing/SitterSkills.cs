namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>The state of somebody's skills at a fish table.</summary>
public sealed class SitterSkills
{
    /// <summary>
    /// How often each of the four skills that catch fish has been used: lightning, freeze, tornado and disaster. The
    /// price of the next use depends on it.
    /// </summary>
    public int[] Uses { get; } = new int[4];

    /// <summary>Seconds until any of these four skills may be used again.</summary>
    public float CooldownSeconds { get; set; }

    /// <summary>
    /// Gold that a skill should have caught, but for which there were no fish. It is added to the next use.
    /// </summary>
    public float Owed { get; set; }

    /// <summary>
    /// The multiple of rapid fire: 3 or 5, or 1 while it is off. CrazySeconds is how long it still lasts.
    /// </summary>
    public byte CrazyMultiple { get; set; } = 1;

    public float CrazySeconds { get; set; }

    /// <summary>Seconds for which the paid auto-fire still lasts.</summary>
    public float AutoSeconds { get; set; }

    /// <summary>Whether shots follow the fish that they are aimed at.</summary>
    public bool IsLocking { get; set; }

    /// <summary>Seconds until a bot wants to use a skill; null for a bot that has just come.</summary>
    public float? SecondsToWhim { get; set; }
}
