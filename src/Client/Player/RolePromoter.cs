namespace Dorvane.Client.Player;

/// <summary>Not built yet: what others already call has its place here until then.</summary>
public sealed class RolePromoter : RoleManager
{
    public void GetLoadAgentRelation() { }
    public void OnBindInviteRelation(uint inviter) { }
}
