namespace Dorvane.Client.Player;

public sealed class RoleShop
{
    public bool ShopItem(byte shopID, byte itemIndex, uint itemSum) => false;
}
