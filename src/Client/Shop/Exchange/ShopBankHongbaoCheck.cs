/*
 * Supplies HongBaoCheck with four stored bank details, each paired with the text field for it, and
 * with the hall method for binding a bank account.
 */
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop.Exchange;

[Layout("ExtraRes/UI/Predab/", "ShopBankHongBaoCheck")]
public sealed class ShopBankHongbaoCheck : HongBaoCheck
{
    [At("BankInfo/BankNameInput")] private readonly TextField m_BankName = null!;
    [At("BankInfo/BankAccountInput")] private readonly TextField m_Account = null!;
    [At("BankInfo/RealNameInput")] private readonly TextField m_RealName = null!;
    [At("BankInfo/PhoneInput")] private readonly TextField m_Phone = null!;

    protected override Action<byte, byte> Binder => GlobalHallUIMgr.Instance.ShowBindBankAccount;

    /// <summary>
    /// Built anew on each read from the current values in Shop; each text must stay beside its own
    /// field.
    /// </summary>
    protected override (TextField Field, string Text)[] Account =>
        [(m_BankName, Shop.bankName), (m_Account, Shop.bankAccount), (m_RealName, Shop.realName), (m_Phone, Shop.phone)];
}
