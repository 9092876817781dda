namespace Dorvane.Client.Player;

public sealed class RoleRelation
{
    public bool DelRelation(uint dwDestUserID) => false;
}
