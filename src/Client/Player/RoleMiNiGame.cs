namespace Dorvane.Client.Player;

/// <summary>The player at the tables of the sub-games. Each game brings a manager of its own from its folder.</summary>
public sealed class RoleMiNiGame : RoleManager
{
    /// <summary>Registers a game's manager: it handles its commands and is cleared when the player logs off.</summary>
    public void Add(RoleManager game) => Player.Add(game);
}
