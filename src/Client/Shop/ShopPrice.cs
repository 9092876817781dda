using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Shop;

/// <summary>
/// The price of one unit of a good, in one currency. If the tables ask for several, only the first of gold, medals and
/// diamonds is shown.
/// </summary>
internal readonly record struct ShopPrice(EItemType Money, uint UnitPrice)
{
    private const float TipSeconds = 1.5f;

    public string Icon =>
        Money switch
        {
            EItemType.IT_Globel => "CommonCoin",
            EItemType.IT_Medal => "HallBtn_Medal",
            _ => "CommonDiamond",
        };

    /// <summary>The largest number of units that the player can pay.</summary>
    public uint MostAffordable => UnitPrice == 0 ? uint.MaxValue : Owned / UnitPrice;

    private uint Owned =>
        Money switch
        {
            EItemType.IT_Globel => PlayerRole.Instance.RoleMe.GetGlobel(),
            EItemType.IT_Medal => PlayerRole.Instance.RoleMe.GetMedal(),
            _ => PlayerRole.Instance.RoleMe.GetCurrency(),
        };

    public static ShopPrice Of(tagShopItemConfig good) =>
        good switch
        {
            { PriceGlobel: not 0 } => new(EItemType.IT_Globel, good.PriceGlobel),
            { PriceMabel: not 0 } => new(EItemType.IT_Medal, good.PriceMabel),
            _ => new(EItemType.IT_Currey, good.PriceCurrey),
        };

    /// <summary>The price of one unit, as the shops show it.</summary>
    public string Tag => Money == EItemType.IT_Medal ? Write(1) : Utility.NumberToStr(UnitPrice);

    public bool CanPay(uint sum) => sum <= MostAffordable;

    /// <summary>Returns the total price as text, with medals in the same format as everywhere in the game.</summary>
    public string Write(uint sum)
    {
        var total = (ulong)sum * UnitPrice;
        return Money == EItemType.IT_Medal
            ? Utility.GetMedalNumShow((uint)Math.Min(total, uint.MaxValue))
            : total.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Tells the player that he can't pay. For gold and diamonds, the message leads to the window that sells them.
    /// </summary>
    public void TellLack()
    {
        if (Money == EItemType.IT_Medal)
        {
            GlobalHallUIMgr.Instance.Tip("GlobelShop_Shop_Field1", TipSeconds);
            return;
        }
        var currency = Money == EItemType.IT_Globel ? "金币" : "钻石";
        GlobalEffectMgr.Instance.ShowMessageBox(currency, MssageType.GoldLack_Msg_4, roomId: 0, exData: 0);
    }
}
