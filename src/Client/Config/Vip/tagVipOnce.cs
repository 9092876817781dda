namespace Dorvane.Client.Config;

/// <summary>One VIP level.</summary>
public sealed class tagVipOnce
{
    public byte VipLevel;

    /// <summary>The next level, 0 at the top.</summary>
    public byte UpperVipLevel;

    public string VipTitle = "";
    public string VipName = "";
    public string VipDec = "";

    /// <summary>What must have been paid in all, in hundredths.</summary>
    public uint NeedRechatgeRMBSum;

    /// <summary>Fee for feeding the fish pool.</summary>
    public float TaxRate;

    /// <summary>What this level adds.</summary>
    public tagVipEffer CurrceyLevel = new();

    /// <summary>What this level and all before it give together.</summary>
    public tagVipEffer TotalLevel = new();
}
