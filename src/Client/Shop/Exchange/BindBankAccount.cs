/*
 * Collects the bank details and hands them to RoleShop.SendBindBankAccount. The prize itself isn't
 * handled here: ExchangeFeature.OpenForPrize keeps it in RoleShop before it opens this window.
 */
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop.Exchange;

/// <summary>Asks for the player's bank account, to which money prizes are paid.</summary>
[Layout("ExtraRes/UI/Predab/", "BindBankAccount")]
public sealed class BindBankAccount : BaseWnd
{
    [At("Close")] private readonly PushButton m_Close = null!;
    [At("Bind")] private readonly PushButton m_Bind = null!;
    [At("BankNameInput")] private readonly TextField m_BankName = null!;
    [At("BankAccountInput")] private readonly TextField m_Account = null!;
    [At("RealNameInput")] private readonly TextField m_RealName = null!;
    [At("PhoneInput")] private readonly TextField m_Phone = null!;

    protected override void InitAndBindEvent()
    {
        m_Close.Clicked += ShutDown;
        m_Bind.Clicked += OnClick_Bind;
    }

    private void OnClick_Bind()
    {
        var bank = m_BankName.Text;
        var account = m_Account.Text;
        var phone = m_Phone.Text;
        var name = m_RealName.Text;
        // A refused phone number leaves the window open with the player's input. The other three
        // texts are passed on as typed.
        if (!Utility.IsMobilePhone(phone))
        {
            Tip("InvalidPhone", 3);
            return;
        }
        // The four texts were read above, so closing the window first can't affect what is sent.
        ShutDown();
        PlayerRole.Instance.ShopManager.SendBindBankAccount(bank, account, phone, name);
    }
}
