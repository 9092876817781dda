namespace Dorvane.Client.Config;

/// <summary>One kind of fish.</summary>
public sealed class FishData
{
    public byte ID;

    /// <summary>Gold for each unit of the bullet rate.</summary>
    public ushort Gold;

    public string Name = "";
    public string Decl = "";

    /// <summary>Coins that a catch shows.</summary>
    public byte goldnum;

    /// <summary>The catch sound, -1 for none.</summary>
    public int Music;
}
