namespace Dorvane.Client.Player;

/// <summary>The boss hunt.</summary>
public sealed class RoleQuorvik : RoleManager
{
    public bool IsInHunterTime() => false;
    public void OnLoadHuntingData(bool opensActivity, bool refreshes) { }
}
