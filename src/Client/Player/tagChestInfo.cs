using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>The treasure chest that is open for the player. He opens the boxes in it.</summary>
public sealed class tagChestInfo
{
    public byte ChestOnlyID;
    public byte ChestTypeID;

    /// <summary>Count of the boxes opened so far.</summary>
    public byte OpenSum;

    /// <summary>The tick count at which the chest opened.</summary>
    public uint ActionTime;

    /// <summary>All boxes opened so far; <see cref="RoleChest"/> adds each new one.</summary>
    public List<ChestOnceStates> ChestArray = [];
}
