using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>The chest that stands open before the player.</summary>
public sealed class tagChestInfo
{
    public byte ChestOnlyID;
    public byte ChestTypeID;

    /// <summary>Boxes opened so far.</summary>
    public byte OpenSum;

    /// <summary>The tick at which it opened.</summary>
    public uint ActionTime;

    /// <summary>Boxes that were opened before we learnt of it.</summary>
    public List<ChestOnceStates> ChestArray = [];
}
