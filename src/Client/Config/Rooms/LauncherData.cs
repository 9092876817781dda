namespace Dorvane.Client.Config;

/// <summary>One kind of cannon.</summary>
public sealed class LauncherData
{
    public byte ID;
    public string name = "";

    /// <summary>Seconds between shots. Interval_2 applies to threefold rapid fire, Interval_5 to fivefold.</summary>
    public float Interval;
    public float Interval_2;
    public float Interval_5;

    /// <summary>The energy that fully charges the cannon's laser, for each unit of the bullet rate.</summary>
    public ushort Energy;

    /// <summary>The price of a shot is the bullet rate times this.</summary>
    public byte Consume;

    public float LaserCDTime;
    public ReductionData LaserReduction;
    public float Speed;

    /// <summary>
    /// The item that unlocks the cannon, and how many of it a player needs. If either is 0, the cannon needs no item
    /// and never expires.
    /// </summary>
    public ushort nItemid;
    public uint nItemcount;

    /// <summary>The skill that comes with the cannon; 255 if it has none.</summary>
    public byte nSkillBind;

    /// <summary>0 hides the cannon from the list that players choose from.</summary>
    public byte IsUsed;

    /// <summary>The price of one shot in gold.</summary>
    public int CostOf(ushort bulletRate) => bulletRate * Consume;

    /// <summary>Seconds between two shots.</summary>
    /// <param name="crazy">The multiple of rapid fire: 3 or 5, or 1 while it is off.</param>
    public float IntervalOf(byte crazy) =>
        crazy switch
        {
            3 => Interval_2,
            5 => Interval_5,
            _ => Interval,
        };
}
