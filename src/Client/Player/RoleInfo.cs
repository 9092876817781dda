namespace Dorvane.Client.Player;

public sealed class RoleInfo
{
    /// <summary>Asks the server to look for paid orders.</summary>
    public bool SendOrderPaid() => true;

    /// <summary>The first bullet rate that the player has not unlocked.</summary>
    public byte GetRoleUnLockRateIndex() => 0;

    public bool ChangeRoleRateValue(byte addRateIndex) => false;
}
