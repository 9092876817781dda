namespace Dorvane.Client.Config;

/// <summary>Whether chat panels rise above an on-screen keyboard, and how much further.</summary>
public sealed class AdaptMobileKeyBoard
{
    public bool IsIosActive;
    public int IosOffeset;
    public bool IsAndriodActive;
    public int AndroidOffset;
}
