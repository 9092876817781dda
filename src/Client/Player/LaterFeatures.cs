namespace Dorvane.Client.Player;

/// <summary>What the way into the hall calls of features that are not built yet. Whoever builds one deletes its line here.</summary>
public static class LaterFeatures
{
    extension(RoleRecharge recharge)
    {
        public bool SendRecharge(uint shopID, bool isPC) => false;

        public bool OnSendIOSRecharge(string orderInfo) => false;
    }

    extension(RolePromoter promoter)
    {
        public void OnBindInviteRelation(uint inviter)
        {
        }
    }
}
