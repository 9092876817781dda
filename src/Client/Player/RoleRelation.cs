namespace Dorvane.Client.Player;

/// <summary>Not built yet: what others already call has its place here until then.</summary>
public sealed class RoleRelation : RoleManager
{
    public bool DelRelation(uint dwDestUserID) => false;
    public void UpdateByDay() { }
}
