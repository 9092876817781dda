using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall.Web;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Prizes that are money, and the accounts to which players want them paid. The player pays with medals first. The hall
/// then keeps what it owes him in its database until he fetches it, so he gets it exactly once, even if a connection
/// breaks in between.
/// </summary>
internal sealed class Payouts : Feature
{
    /// <summary>Number of characters of an account that aren't masked, at its start and end.</summary>
    private const int ShownStart = 3;
    private const int ShownEnd = 4;

    public Payouts(Hall hall)
        : base(hall)
    {
        OnPlayer<CL_Pkt_BindAlipayAccount>(CL_BindAlipayAccount, BindWallet);
        OnPlayer<CL_Pkt_BindBankAccount>(CL_BindBankAccount, BindBank);
        OnPlayer<CL_Pkt_BindWeixinAccount>(CL_BindWeixinAccount, BindChatApp);
        OnPlayer<CL_Pkt_WeixinBindCode>(CL_WeixinBindCode, SendBindCode);
        OnPage("/api/normal/hongbao", PayPackets);
        OnPage("/api/Zelko/shopscore", PayPoints);
    }

    /// <summary>Whether the player has named an account to which prizes can be paid.</summary>
    public static bool CanPay(Player player)
    {
        var accounts = player.State<PayoutAccounts>();
        return accounts.Wallet.Length > 0 || accounts.BankAccount.Length > 0;
    }

    /// <summary>
    /// Sends the player his payout accounts. If the hall still owes him money or points, also makes his client fetch
    /// them.
    /// </summary>
    public static void SendAccounts(Player player)
    {
        var accounts = player.State<PayoutAccounts>();
        // In this hall every player has an account of the chat app.
        player.Send(LC_LoadWeixinAccount, new LC_Pkt_LoadWeixinAccount
        {
            dwUserID = player.ID,
            nickname = player.Role.NickName,
            openid = $"hall-{player.ID}",
        });
        if (accounts.Wallet.Length > 0)
            player.Send(LC_LoadAlipayAccount, new LC_Pkt_LoadAlipayAccount
            {
                dwUserID = player.ID,
                szRealName = accounts.Holder,
                szAlipayAccount = accounts.Wallet,
            });
        if (accounts.BankAccount.Length > 0)
            player.Send(LC_LoadBankAccount, new LC_Pkt_LoadBankAccount
            {
                dwUserID = player.ID,
                szBankName = accounts.Bank,
                szBankAccount = accounts.BankAccount,
                szPhone = accounts.Phone,
                szRealName = accounts.Holder,
            });
        // After the result of a purchase, the client fetches everything that is owed. So the last one is enough.
        var owed = player.State<OwedMoney>();
        if (owed.Packets.Count > 0)
            SendPacketResult(player, owed.Packets[^1].Good, isGranted: true);
        if (owed.Points.Count > 0)
            SendPointsResult(player, owed.Points[^1].Good, isGranted: true);
    }

    /// <summary>
    /// Informs a player who wanted to exchange medals for money. If he gets it, the hall owes it to him from now on.
    /// </summary>
    /// <param name="isGranted">Whether he gets it: false if none is left, or if he has no account for it.</param>
    public static void SendPacket(Player player, tagShopItemConfig good, bool isGranted)
    {
        // The table has this prize in hundredths.
        var money = good.ItemInfo.ItemSum / 100;
        if (isGranted)
            player.State<OwedMoney>().Packets.Add(new() { Good = good.ItemInde, Sum = money });
        SendPacketResult(player, good.ItemInde, isGranted);
    }

    /// <summary>
    /// Informs a player who wanted to exchange medals for a partner's points. If he gets them, the hall owes them to
    /// him from now on.
    /// </summary>
    /// <param name="isGranted">Whether he gets them: false if none are left.</param>
    public static void SendPoints(Player player, tagShopItemConfig good, bool isGranted)
    {
        if (isGranted)
            player.State<OwedMoney>().Points.Add(new() { Good = good.ItemInde, Sum = good.ItemInfo.ItemSum });
        SendPointsResult(player, good.ItemInde, isGranted);
    }

    private static void BindWallet(Player player, CL_Pkt_BindAlipayAccount cmd)
    {
        var accounts = player.State<PayoutAccounts>();
        var isSound = Utility.IsMobilePhone(cmd.szAlipayAccount) || Utility.IsEmail(cmd.szAlipayAccount);
        if (isSound)
        {
            accounts.Holder = cmd.szRealName;
            accounts.Wallet = Mask(cmd.szAlipayAccount);
        }
        player.Send(LC_BindAlipayAccount, new LC_Pkt_BindAlipayAccount
        {
            dwUserID = player.ID,
            byResult = isSound ? (byte)0 : (byte)1,
            szRealName = accounts.Holder,
            szAlipayAccount = accounts.Wallet,
        });
    }

    private static void BindBank(Player player, CL_Pkt_BindBankAccount cmd)
    {
        var accounts = player.State<PayoutAccounts>();
        var isSound = Utility.IsMobilePhone(cmd.szPhone) && cmd.szBankAccount.Length > 0;
        if (isSound)
        {
            accounts.Holder = cmd.szRealName;
            accounts.Bank = cmd.szBankName;
            accounts.BankAccount = Mask(cmd.szBankAccount);
            accounts.Phone = Mask(cmd.szPhone);
        }
        player.Send(LC_BindBankAccount, new LC_Pkt_BindBankAccount
        {
            dwUserID = player.ID,
            byResult = isSound ? (byte)0 : (byte)1,
            szBankName = accounts.Bank,
            szBankAccount = accounts.BankAccount,
            szPhone = accounts.Phone,
            szRealName = accounts.Holder,
        });
    }

    private static void BindChatApp(Player player, CL_Pkt_BindWeixinAccount cmd) =>
        player.Send(LC_BindWeixinAccount, new LC_Pkt_BindWeixinAccount
        {
            dwUserID = player.ID,
            nickname = cmd.nickname,
            openid = cmd.openid,
        });

    private static void SendBindCode(Player player, CL_Pkt_WeixinBindCode _) =>
        player.Send(LC_WeixinBindCode, new LC_Pkt_WeixinBindCode
        {
            dwUserID = player.ID,
            szBindCode = player.ID.ToString("D8", CultureInfo.InvariantCulture),
        });

    private string PayPackets(Player player, Question _)
    {
        var owed = player.State<OwedMoney>();
        var sum = PayOff(owed.Packets);
        if (sum is null)
            return SiteAnswer.Fail(Speak("There is no money on its way to you.", "没有等待发放的红包。"));

        // Play money arrives at once: the client needs no further web page for it.
        return SiteAnswer.Write(new
        {
            ret = "success",
            msg = Speak($"${sum} of play money has arrived.", $"{sum}元红包已到账（模拟支付，不是真钱）。"),
            redirectUrl = "",
        });
    }

    private string PayPoints(Question call)
    {
        var player = SenderOf(call);
        // Stays null also if the hall owes the player nothing.
        long? sum = null;
        if (player is not null)
            sum = PayOff(player.State<OwedMoney>().Points);
        if (sum is null)
            return Answer("0", Speak("There are no points on their way to you.", "没有等待发放的积分。"));

        return Answer("1", Speak($"{sum} play points have arrived.", $"{sum}合作积分已到账（游戏积分）。"));

        static string Answer(string status, string msg) => SiteAnswer.Write(new { status, msg });
    }

    private static void SendPacketResult(Player player, byte goodID, bool isGranted) =>
        player.Send(LC_ShopHongBao, new LC_Pkt_ShopHongBao
        {
            dwUserID = player.ID,
            byShopItemIndex = goodID,
            byResult = isGranted ? (byte)0 : (byte)1,
        });

    private static void SendPointsResult(Player player, byte goodID, bool isGranted) =>
        player.Send(LC_ShopZelkoScore, new LC_Pkt_ShopZelkoScore
        {
            dwUserID = player.ID,
            byShopItemIndex = goodID,
            byResult = isGranted ? (byte)0 : (byte)1,
        });

    /// <summary>Clears the debts and returns their total; null if there were none.</summary>
    private static long? PayOff(List<Debt> debts)
    {
        if (debts.Count == 0)
            return null;
        var sum = debts.Sum(static debt => (long)debt.Sum);
        debts.Clear();
        return sum;
    }

    /// <summary>
    /// Masks most of an account or phone number. The whole number isn't needed again, so it is never stored.
    /// </summary>
    private static string Mask(string account)
    {
        if (account.Length <= ShownStart + ShownEnd)
        {
            var secondHalf = account[^(account.Length / 2)..];
            return secondHalf.PadLeft(account.Length, '*');
        }

        var stars = new string('*', account.Length - ShownStart - ShownEnd);
        return account[..ShownStart] + stars + account[^ShownEnd..];
    }

    /// <summary>
    /// The player who makes the request; null if he can't prove it. The partner's page identifies players by name and
    /// password.
    /// </summary>
    private Player? SenderOf(Question call)
    {
        var password = new uint[3];
        for (var i = 0; i < password.Length; i++)
            if (!uint.TryParse(call[$"crc{i + 1}"], out password[i]))
                return null;

        return Hall.Accounts.FindByPassword(call["uid"], password);
    }

    private string Speak(string english, string chinese) => Hall.SpeaksEnglish ? english : chinese;

    private sealed class PayoutAccounts
    {
        public string Holder { get; set; } = "";

        public string Wallet { get; set; } = "";

        public string Bank { get; set; } = "";

        public string BankAccount { get; set; } = "";

        public string Phone { get; set; } = "";
    }

    private sealed class OwedMoney
    {
        public List<Debt> Packets { get; } = [];

        public List<Debt> Points { get; } = [];
    }

    private sealed class Debt
    {
        public byte Good { get; set; }

        public uint Sum { get; set; }
    }
}
