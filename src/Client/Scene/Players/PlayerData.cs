namespace Dorvane.Client.Scene;

/// <summary>Who sits down at the table, as the server describes him then. His gold is kept by the player's state.</summary>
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
