using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Player;

namespace Dorvane.Client.Shop;

/// <summary>What one of a good costs. A good has one price that is shown, even if the tables should ask for more.</summary>
internal readonly record struct ShopPrice(EItemType Money, uint Each)
{
    private const float TipSeconds = 1.5f;

    public string Icon => Money switch
    {
        EItemType.IT_Globel => "CommonCoin",
        EItemType.IT_Medal => "HallBtn_Medal",
        _ => "CommonDiamond",
    };

    /// <summary>So many the player can pay.</summary>
    public uint Most => Each == 0 ? uint.MaxValue : Held / Each;

    private uint Held => Money switch
    {
        EItemType.IT_Globel => PlayerRole.Instance.RoleMe.GetGlobel(),
        EItemType.IT_Medal => PlayerRole.Instance.RoleMe.GetMedal(),
        _ => PlayerRole.Instance.RoleMe.GetCurrency(),
    };

    public static ShopPrice Of(tagShopItemConfig good) => good switch
    {
        { PriceGlobel: not 0 } => new(EItemType.IT_Globel, good.PriceGlobel),
        { PriceMabel: not 0 } => new(EItemType.IT_Medal, good.PriceMabel),
        _ => new(EItemType.IT_Currey, good.PriceCurrey),
    };

    /// <summary>On what is for sale.</summary>
    public string Tag => Money == EItemType.IT_Medal ? Write(1) : Utility.NumberToStr(Each);

    public bool IsEnough(uint sum) => sum <= Most;

    /// <summary>Medals are shown as everywhere.</summary>
    public string Write(uint sum)
    {
        var total = (ulong)sum * Each;
        return Money == EItemType.IT_Medal
            ? Utility.GetMedalNumShow((uint)Math.Min(total, uint.MaxValue))
            : total.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Leads to where more of it is sold.</summary>
    public void TellLack()
    {
        if (Money == EItemType.IT_Medal)
            GlobalHallUIMgr.Instance.Tip("GlobelShop_Shop_Field1", TipSeconds);
        else
            GlobalEffectMgr.Instance.ShowMessageBox(Money == EItemType.IT_Globel ? "金币" : "钻石", MssageType.GoldLack_Msg_4, 0, 0);
    }
}
