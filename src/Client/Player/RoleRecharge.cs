namespace Dorvane.Client.Player;

/// <summary>Not built yet: what others already call has its place here until then.</summary>
public sealed class RoleRecharge : RoleManager
{
    public bool SendRecharge(uint shopID, bool isPC) => false;
    public bool OnSendIOSRecharge(string orderInfo) => false;
}
