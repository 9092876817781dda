namespace Dorvane.Client.Config;

public sealed class tagShopConfigMap
{
    public Dictionary<byte, tagShopConfig> ShopMap = [];
}
