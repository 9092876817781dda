namespace Dorvane.Client.Config;

/// <summary>One kind of fish.</summary>
public sealed class FishData
{
    public byte ID;

    /// <summary>The fish's value: the gold that a catch brings for each unit of the bullet rate.</summary>
    public ushort Gold;

    public string Name = "";
    public string Decl = "";

    /// <summary>The number of coins that fly out of the fish when it is caught.</summary>
    public byte goldnum;

    /// <summary>Number of the sound that a catch plays; -1 for none.</summary>
    public int Music;
}
