namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>What somebody at a table has done with his skills.</summary>
public sealed class SitterSkills
{
    /// <summary>How often he has used each of the four that strike the sea. The cards for the next use depend on it.</summary>
    public int[] Uses { get; } = new int[4];

    /// <summary>Seconds until he may use one again.</summary>
    public float Rest { get; set; }

    /// <summary>Gold that the sea could not give for his cards. It comes with the next use.</summary>
    public float Owed { get; set; }

    /// <summary>The multiple of his rapid fire, 1 for none, and how many seconds it lasts.</summary>
    public byte Crazy { get; set; } = 1;

    public float CrazySeconds { get; set; }

    /// <summary>How long the auto-fire that he has paid for lasts.</summary>
    public float AutoSeconds { get; set; }

    /// <summary>His cannon follows fish.</summary>
    public bool IsLocking { get; set; }

    /// <summary>Seconds until a bot wants to use a skill; null for one that has just come.</summary>
    public float? UntilWhim { get; set; }
}
