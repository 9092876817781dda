namespace Dorvane.Client.Player;

/// <summary>Not built yet: what others already call has its place here until then.</summary>
public sealed class RoleShop : RoleManager
{
    public bool ShopItem(byte shopID, byte itemIndex, uint itemSum) => false;
}
