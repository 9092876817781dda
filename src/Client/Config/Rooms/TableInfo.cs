namespace Dorvane.Client.Config;

/// <summary>A kind of fish room, and the conditions for entering it.</summary>
public sealed class TableInfo
{
    /// <summary>Value of a minimum or maximum that doesn't apply: there is no such limit.</summary>
    public const uint NoBound = uint.MaxValue;

    public byte TableTypeID;
    public uint MinGlobelSum;
    public uint MaxGlobelSum;
    public uint MinCurreySum;
    public uint MaxCurreySum;
    public uint MinLevel;
    public uint MaxLevel;

    /// <summary>
    /// The most medals that the room's red packet can hold, in hundredths; 0 if the room has no red packet.
    /// </summary>
    public uint MaxWinMedal;

    /// <summary>
    /// Numbers of the lowest and the highest (MaxRate) bullet rate in this room. A player must have unlocked the lowest
    /// one to enter.
    /// </summary>
    public byte MinRate;
    public byte MaxRate;

    public int MinEnterRate;

    /// <summary>
    /// Players who have unlocked the bullet rate with this number are too strong for the room and can't enter; -1 if
    /// there is no such limit.
    /// </summary>
    public int MaxEnterRate;

    public byte wMaxPlayerSum;
    public string cMapName = "";
    public string TableName = "";
    public string TableDescribe = "";
    public string TableSpriteIcon = "";

    /// <summary>
    /// How many shots a player must fire in this room before he can open its red packet. Shots of rapid fire don't
    /// count.
    /// </summary>
    public uint OpenNeedScore;

    /// <summary>
    /// The medals that the room's red packet can hold, with their weights in the hall's draw; empty if the room has no
    /// red packet.
    /// </summary>
    public (uint Medals, uint Chances)[] Packets = [];

    /// <summary>The items that a player must have, or be able to buy, to enter: the amount by item ID.</summary>
    public Dictionary<uint, uint> JoinItemMap = [];
}
