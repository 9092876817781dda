namespace Dorvane.Client.Player;

/// <summary>The tables of the sub-games.</summary>
public sealed class RoleMiNiGame : RoleManager
{
    public void OnLeaveBrollaTable() { }
    public void OnLeaveDialTable() { }
    public void OnLeaveCarTable() { }
    public bool OnRoleGetWriteBankerFirstSeat() => false;
}
