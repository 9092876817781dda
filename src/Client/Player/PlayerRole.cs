using Dorvane.Client.App;

namespace Dorvane.Client.Player;

/// <summary>The player's state: one manager for each feature of the server. Most are not built yet.</summary>
public sealed class PlayerRole : Singleton<PlayerRole>
{
    public RoleInfo RoleInfo { get; } = new();

    public RoleMe RoleMe { get; } = new();

    public RoleTable TableManager { get; } = new();

    public RoleRelation RelationManager { get; } = new();

    public RoleShop ShopManager { get; } = new();

    public RoleLauncher RoleLauncher { get; } = new();

    public RoleMiNiGame RoleMiniGame { get; } = new();

    public void OnInit()
    {
    }

    public void OnUserLogout()
    {
    }
}
