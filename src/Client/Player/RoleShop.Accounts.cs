using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Player;

/// <summary>The accounts to which the player's prizes are paid.</summary>
public sealed partial class RoleShop
{
    /// <summary>The holder of the bank account or of the account at the payment service.</summary>
    public string realName { get; private set; } = "";

    public string alipayAccount { get; private set; } = "";

    public string weixinNickname { get; private set; } = "";

    public string weixinOpenID { get; private set; } = "";

    public string Zelko_userName { get; private set; } = "";

    public string bankName { get; private set; } = "";

    public string bankAccount { get; private set; } = "";

    public string phone { get; private set; } = "";

    /// <summary>
    /// The shop of the prize for which the player is binding an account. <see cref="PrizeIndex"/> is the prize's index
    /// in that shop.
    /// </summary>
    public byte PrizeShop { get; set; }

    public byte PrizeIndex { get; set; }

    /// <summary>
    /// Requests the code with which the player binds his chat app account. The reply is raised as
    /// <see cref="WeixinBindCode"/>.
    /// </summary>
    public bool SendGetWeixinBindCode() =>
        Send(CL_WeixinBindCode, new CL_Pkt_WeixinBindCode { dwUserID = Me.GetUserID() });

    public bool SendBindAlipayAccount(string name, string account) =>
        Send(
            CL_BindAlipayAccount,
            new CL_Pkt_BindAlipayAccount
            {
                dwUserID = Me.GetUserID(),
                szRealName = name,
                szAlipayAccount = account,
            }
        );

    public bool SendBindBankAccount(string bank, string account, string mobile, string name) =>
        Send(
            CL_BindBankAccount,
            new CL_Pkt_BindBankAccount
            {
                dwUserID = Me.GetUserID(),
                szBankName = bank,
                szBankAccount = account,
                szPhone = mobile,
                szRealName = name,
            }
        );

    private void HandleAccounts()
    {
        OnMine<LC_Pkt_WeixinBindCode>(LC_WeixinBindCode, static cmd =>
            News.Instance.Tell(new WeixinBindCode(cmd.szBindCode))
        );
        OnMine<LC_Pkt_LoadAlipayAccount>(LC_LoadAlipayAccount, cmd =>
        {
            realName = cmd.szRealName;
            alipayAccount = cmd.szAlipayAccount;
        });
        OnMine<LC_Pkt_BindAlipayAccount>(LC_BindAlipayAccount, HandleBoundAlipay);
        OnMine<LC_Pkt_LoadWeixinAccount>(LC_LoadWeixinAccount, cmd =>
        {
            weixinNickname = cmd.nickname;
            weixinOpenID = cmd.openid;
        });
        OnMine<LC_Pkt_BindWeixinAccount>(LC_BindWeixinAccount, cmd =>
        {
            if (cmd.byResult == 0)
            {
                weixinNickname = cmd.nickname;
                weixinOpenID = cmd.openid;
            }
            ShowTip(cmd.byResult == 0 ? "BindWeixinAccountSuccess" : "BindWeixinAccountFailed");
        });
        OnMine<LC_Pkt_LoadZelkoAccount>(LC_LoadZelkoAccount, cmd => Zelko_userName = cmd.Zelko_userName);
        OnMine<LC_Pkt_LoadBankAccount>(LC_LoadBankAccount, cmd =>
        {
            bankName = cmd.szBankName;
            bankAccount = cmd.szBankAccount;
            phone = cmd.szPhone;
            realName = cmd.szRealName;
        });
        OnMine<LC_Pkt_BindBankAccount>(LC_BindBankAccount, HandleBoundBank);
    }

    /// <summary>
    /// Stores the account at the payment service, if it is bound now, and asks the player to confirm the prize that is
    /// to be paid to it.
    /// </summary>
    private void HandleBoundAlipay(LC_Pkt_BindAlipayAccount cmd)
    {
        var isBound = cmd.byResult == 0;
        if (!isBound)
        {
            ShowNotice("BindAlipayAccountFailed");
            return;
        }
        realName = cmd.szRealName;
        alipayAccount = cmd.szAlipayAccount;
        GlobalHallUIMgr.Instance.ShowShopAlipayHongBaoCheck(PrizeShop, PrizeIndex);
    }

    /// <summary>Like <see cref="HandleBoundAlipay"/>, for a bank account.</summary>
    private void HandleBoundBank(LC_Pkt_BindBankAccount cmd)
    {
        var isBound = cmd.byResult == 0;
        if (!isBound)
        {
            // The text fits both kinds of accounts.
            ShowNotice("BindAlipayAccountFailed");
            return;
        }
        bankName = cmd.szBankName;
        bankAccount = cmd.szBankAccount;
        phone = cmd.szPhone;
        realName = cmd.szRealName;
        GlobalHallUIMgr.Instance.ShowShopBankHongBaoCheck(PrizeShop, PrizeIndex);
    }

    /// <summary>
    /// Registers a handler that ignores commands for other players. User ID 0 stands for this player, too.
    /// </summary>
    private void OnMine<T>(NetCmdType id, Action<T> handle)
        where T : ShopUserCmd
    {
        On<T>(id, cmd =>
        {
            if (cmd.dwUserID == 0 || cmd.dwUserID == Me.GetUserID())
                handle(cmd);
        });
    }

    /// <summary>Forgets the accounts, so that the next player who logs on here can't see them.</summary>
    private void ClearAccounts()
    {
        realName = "";
        alipayAccount = "";
        weixinNickname = "";
        weixinOpenID = "";
        Zelko_userName = "";
        bankName = "";
        bankAccount = "";
        phone = "";
    }
}
