namespace Dorvane.Client.Player;

/// <summary>Registers the managers of the sub-games. Each game has its own manager, in its own folder.</summary>
public sealed class RoleMiNiGame : RoleManager
{
    /// <summary>Registers a game's manager: it handles its commands and is cleared when the player logs off.</summary>
    public void Add(RoleManager game) => Player.Add(game);
}
