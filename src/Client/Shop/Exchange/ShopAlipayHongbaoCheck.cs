/*
 * Supplies HongBaoCheck with the stored Alipay account and real name, each paired with its text
 * field, and with the hall method for binding such an account.
 */
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop.Exchange;

[Layout("ExtraRes/UI/Predab/", "ShopAlipayHongBaoCheck")]
public sealed class ShopAlipayHongbaoCheck : HongBaoCheck
{
    [At("AlipayInfo/AlipayAccountInput")] private readonly TextField m_Account = null!;
    [At("AlipayInfo/RealNameInput")] private readonly TextField m_RealName = null!;

    protected override Action<byte, byte> Binder => GlobalHallUIMgr.Instance.ShowBindAlipayaccount;

    /// <summary>
    /// Built anew on each read, so it carries the values that Shop holds then.
    /// </summary>
    protected override (TextField Field, string Text)[] Account =>
        [(m_Account, Shop.alipayAccount), (m_RealName, Shop.realName)];
}
