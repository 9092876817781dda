namespace Dorvane.Client.Player;

/// <summary>The player at the tables of the sub-games. Each game brings a manager of its own from its folder.</summary>
public sealed class RoleMiNiGame : RoleManager
{
    /// <summary>From now on the game's manager takes its commands. What it knows, it keeps when the player goes.</summary>
    public void Add(RoleManager game) => Player.m_NetMsgHandle.Managers.Include(game.Commands);
}
