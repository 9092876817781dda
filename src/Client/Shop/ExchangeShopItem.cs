namespace Dorvane.Client.Shop;

/// <summary>The exchange shop's item chosen last.</summary>
public sealed class ExchangeShopItem : Singleton<ExchangeShopItem>
{
    public byte CurShopID { get; set; }

    public byte CurOnlyID { get; set; }
}
