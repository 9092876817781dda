namespace Dorvane.Client.Scene;

/// <summary>Data of a player at the time he joined the table. His current gold is kept in <c>PlayerRole</c>.</summary>
public sealed class PlayerData
{
    public string Name = "";
    public uint ID;
    public byte Level;

    /// <summary>0 to 23 is a built-in face, anything larger an uploaded picture.</summary>
    public uint ImgCrc;

    public int GoldNum;
    public uint DiamondNum;
    public byte VipLevle;
}

public sealed class PlayerExtraData
{
    public PlayerData playerData { get; } = new();
}
