namespace Dorvane.Client.Scene;

/// <summary>Data of a player at the time he joined the table. His current gold is kept in <c>PlayerRole</c>.</summary>
public sealed class PlayerData
{
    public string Name = "";
    public uint ID;
    public byte Level;

    /// <summary>
    /// The avatar: a built-in one up to <see cref="Faces.LastBuiltIn"/>; any larger number is the checksum of an
    /// uploaded picture.
    /// </summary>
    public uint ImgCrc;

    public int GoldNum;
    public uint DiamondNum;
    public byte VipLevle;
}

public sealed class PlayerExtraData
{
    public PlayerData playerData { get; } = new();
}
