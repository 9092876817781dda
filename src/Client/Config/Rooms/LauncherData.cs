namespace Dorvane.Client.Config;

/// <summary>One kind of cannon.</summary>
public sealed class LauncherData
{
    public byte ID;
    public string name = "";

    /// <summary>Seconds between shots; the next two are those of rapid fire.</summary>
    public float Interval;
    public float Interval_2;
    public float Interval_5;

    /// <summary>A full gauge, for each unit of the bullet rate.</summary>
    public ushort Energy;

    /// <summary>A shot costs the bullet rate times this.</summary>
    public byte Consume;

    public float LaserCDTime;
    public ReductionData LaserReduction;
    public float Speed;

    /// <summary>What unlocks the cannon, and how many of it; none: everybody has it.</summary>
    public ushort nItemid;
    public uint nItemcount;

    /// <summary>The skill that comes with the cannon, 255 for none.</summary>
    public byte nSkillBind;

    /// <summary>Not 0: players may choose it.</summary>
    public byte IsUsed;

    /// <summary>What one shot costs.</summary>
    public int CostOf(ushort bulletRate) => bulletRate * Consume;
}
