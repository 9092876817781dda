/*
 * Collects a real name and an account and hands both to RoleShop.SendBindAlipayAccount.
 * ExchangeFeature.OpenForPrize opens the window and first stores the prize in PrizeShop and
 * PrizeIndex. The bank button passes these two values on, so that the bank window stays tied to
 * the same prize.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop.Exchange;

/// <summary>Asks for the player's account at the payment service, to which money prizes are paid.</summary>
[Layout("ExtraRes/UI/Predab/", "BindAlipayAccount")]
public sealed class BindAlipayAccount : BaseWnd
{
    [At("Close")] private readonly PushButton m_Close = null!;
    [At("Bind")] private readonly PushButton m_Bind = null!;
    [At("Bank")] private readonly PushButton m_Bank = null!;
    [At("RealNameInput")] private readonly TextField m_RealName = null!;
    [At("AlipayAccountInput")] private readonly TextField m_Account = null!;

    private static RoleShop Shop => PlayerRole.Instance.ShopManager;

    protected override void InitAndBindEvent()
    {
        m_Close.Clicked += ShutDown;
        m_Bind.Clicked += OnClick_Bind;
        m_Bank.Clicked += () =>
        {
            ShutDown();
            GlobalHallUIMgr.Instance.ShowBindBankAccount(Shop.PrizeShop, Shop.PrizeIndex);
        };
    }

    private void OnClick_Bind()
    {
        var name = m_RealName.Text;
        var account = m_Account.Text;
        // The account may be a phone number or an e-mail address, so it is refused when it is
        // neither. The window then stays open for a correction.
        if (!Utility.IsMobilePhone(account) && !Utility.IsEmail(account))
        {
            var seconds = StringTable.Instance.GetStringShowTime("InvalidAlipayAccount", out _);
            Tip("InvalidAlipayAccount", seconds);
            return;
        }
        ShutDown();
        Shop.SendBindAlipayAccount(name, account);
    }
}
