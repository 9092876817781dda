namespace Dorvane.Client.Config;

/// <summary>One VIP level.</summary>
public sealed class tagVipOnce
{
    public byte VipLevel;

    /// <summary>The next VIP level; 0 if this is the highest.</summary>
    public byte UpperVipLevel;

    public string VipTitle = "";
    public string VipName = "";
    public string VipDec = "";

    /// <summary>How much money a player must have paid in total to reach this level, in hundredths.</summary>
    public uint NeedRechatgeRMBSum;

    /// <summary>The part of the gold that is lost when a player feeds a fish in the fish pool, from 0 to 1.</summary>
    public float TaxRate;

    /// <summary>The benefits that this level adds to those of the levels before it.</summary>
    public tagVipEffer CurrceyLevel = new();

    /// <summary>
    /// The benefits of this level and all levels before it together, as calculated by <see cref="tagVipEffer.Sum"/>.
    /// </summary>
    public tagVipEffer TotalLevel = new();
}
