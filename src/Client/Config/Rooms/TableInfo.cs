namespace Dorvane.Client.Config;

/// <summary>One kind of fish room, and who may enter it.</summary>
public sealed class TableInfo
{
    /// <summary>In the place of a least or greatest sum or level: there is none.</summary>
    public const uint NoBound = uint.MaxValue;

    public byte TableTypeID;
    public uint MinGlobelSum;
    public uint MaxGlobelSum;
    public uint MinCurreySum;
    public uint MaxCurreySum;
    public uint MinLevel;
    public uint MaxLevel;

    /// <summary>The most medals that can be won here.</summary>
    public uint MaxWinMedal;

    /// <summary>The lowest bullet rate, which a player must have unlocked, and the highest.</summary>
    public byte MinRate;
    public byte MaxRate;

    public int MinEnterRate;

    /// <summary>Who has unlocked this bullet rate is too strong for the room; -1: nobody is.</summary>
    public int MaxEnterRate;

    public byte wMaxPlayerSum;
    public string cMapName = "";
    public string TableName = "";
    public string TableDescribe = "";
    public string TableSpriteIcon = "";

    /// <summary>The score that opens the room's lottery.</summary>
    public uint OpenNeedScore;

    /// <summary>What can be in its red packet; nothing where there is none. The hall draws by their chances.</summary>
    public (uint Medals, uint Chances)[] Packets = [];

    /// <summary>How many of which items a player must hold.</summary>
    public Dictionary<uint, uint> JoinItemMap = [];
}
