namespace Dorvane.Client.Config;

/// <summary>
/// Whether chat panels move up above an on-screen keyboard, and by how many units more than necessary.
/// </summary>
public sealed class AdaptMobileKeyBoard
{
    public bool IsIosActive;
    public int IosOffeset;
    public bool IsAndriodActive;
    public int AndroidOffset;
}
