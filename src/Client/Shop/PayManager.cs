using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Shop;

/// <summary>
/// From the wish to buy an offer to a paid order: the web site says whether and where, a store or a page of the site takes the money, the site hears of it, and
/// the hall is asked to settle. The hall alone credits anything.
/// </summary>
public sealed class PayManager : Singleton<PayManager>
{
    private const int ChannelID = 3;
    private const float TipSeconds = 3, RefusalSeconds = 4, FirstPause = 2, LongestPause = 300;

    private readonly PaidOrders m_Unreported = new();
    private readonly HashSet<PaidOrder> m_OnTheirWay = [];
    private Purchase? m_Purchase;
    private int m_Calls;

    /// <summary>Where players pay. Tests have one that asks nobody.</summary>
    public IStore Store { get; set; } = new Cashier();

    /// <summary>A purchase is under way: there is one at a time.</summary>
    public bool isPaying => m_Purchase is not null;

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    public void Pay(uint userID, int rechargeID, EPayType payType, string payChannelCode)
    {
        if (isPaying)
        {
            Windows.Tip("LastOrderNotCompleted", RefusalSeconds);
            return;
        }
        m_Purchase = new(userID, rechargeID, payType);
        RunningClient.Current.StartInnerCoroutine(checkrecharge(m_Purchase, payChannelCode));
    }

    /// <summary>Another purchase may begin. One that is under way goes on with its own order.</summary>
    public void EndPay() => m_Purchase = null;

    /// <summary>Tells the site at once of what it could not hear before.</summary>
    public void ReportAgain()
    {
        m_Calls++;
        foreach (var order in m_Unreported.All)
            if (!m_OnTheirWay.Contains(order))
                RunningClient.Current.StartInnerCoroutine(Report(order, null));
    }

    /// <summary>The hall is asked to settle. Also called where a partner's own program has taken the money.</summary>
    public void OnPaySuccess(string msg) => Succeed(m_Purchase?.RechargeID, m_Purchase);

    public void OnPayFailed(string msg) => Fail(m_Purchase, msg);

    public static string GetProductID(int rechargeID) => $"{RuntimeInfo.Instance.PackageName}.iap.{rechargeID}";

    /// <summary>Proves to the site that the order comes from the game.</summary>
    private static string Sign(Purchase purchase, string payChannelCode) =>
        Utility.GetMd5($"{purchase.UserID}{purchase.RechargeID}{payChannelCode}{FishConfig.Instance.m_FishUrl.getCodeMd5}");

    private IEnumerable<Wait> checkrecharge(Purchase purchase, string payChannelCode)
    {
        try
        {
            var asked = WebCall.Ask(
                $"/api/normal/checkrecharge?userID={purchase.UserID}&payType={(int)purchase.PayType}&channelID={ChannelID}&version={ServerSetting.Instance.AppVersion}&payChannelCode={payChannelCode}");
            yield return Wait.For(asked);
            var answer = asked.GetAwaiter().GetResult();
            if (answer["status"].Text == "0")
            {
                Fail(purchase, answer["msg"].Text, RefusalSeconds);
                yield break;
            }
            if (!answer["status"].IsThere || answer["payScene"].To(-1) is var scene && scene < 0)
            {
                Fail(purchase, StringTable.Instance.GetString("Pay_NoAnswer"));
                yield break;
            }
            var road = (EPayScene)scene == EPayScene.H5 ? BuyOnPage(purchase, answer["payChannelCode"].Text.ToLowerInvariant()) : BuyInStore(purchase);
            foreach (var wait in road)
                yield return wait;
        }
        finally
        {
            // Whatever has happened, the next one may begin.
            End(purchase);
        }
    }

    /// <summary>The page says nothing when it is done, so the hall is asked a few times.</summary>
    private IEnumerable<Wait> BuyOnPage(Purchase purchase, string payChannelCode)
    {
        WebView.Instance.ShowWebView(WebCall.AddressOf(
            $"/api/normal/createorder?userID={purchase.UserID}&rechargeID={purchase.RechargeID}&device={RuntimeInfo.Instance.GetPlatform()}&payChannelCode={payChannelCode}&token={Sign(purchase, payChannelCode)}&appID={RuntimeInfo.Instance.PackageName}&channelID={ChannelID}&webToken={ServerSetting.Instance.webToken}"));
        if (WebView.Instance.Page is null)
        {
            Fail(purchase, StringTable.Instance.GetString("Web_Create_Order_Fail"));
            yield break;
        }
        End(purchase);
        foreach (var seconds in (float[])[10, 10, 15])
        {
            yield return Wait.Seconds(seconds);
            PlayerRole.Instance.RoleInfo.SendOrderPaid();
        }
    }

    private IEnumerable<Wait> BuyInStore(Purchase purchase)
    {
        var store = purchase.PayType == EPayType.ApplePay ? "applepay" : "googlepay";
        var query = WebCall.Ask(
            $"/api/{store}/createorder?userID={purchase.UserID}&rechargeID={purchase.RechargeID}&device={RuntimeInfo.Instance.GetPlatform()}&payChannelCode={store}&token={Sign(purchase, store)}&appID={RuntimeInfo.Instance.PackageName}&channelID={ChannelID}");
        yield return Wait.For(query);
        if (query.GetAwaiter().GetResult()["orderID"].Text is not { Length: > 0 } orderID)
        {
            Fail(purchase, StringTable.Instance.GetString("Web_Create_Order_Fail"));
            yield break;
        }

        var offer = PlayerRole.Instance.ShopManager.GetRechargetInfo(purchase.RechargeID);
        var id = GetProductID(purchase.RechargeID);
        var product = offer is null ? new StoreProduct(id, "", "", "", "") : new(id, offer.Name, offer.Picture, offer.PriceString, Offers.Say(offer));
        var payment = Store.Buy(product);
        yield return Wait.For(payment);
        var reply = payment.GetAwaiter().GetResult();
        if (reply.Receipt is not { } receipt)
        {
            OnPurchaseFailed(purchase, product, reply);
            yield break;
        }

        // From here on it is the player's money: whatever happens to the program, the site will hear of it.
        var order = new PaidOrder(purchase.UserID, purchase.RechargeID, purchase.PayType, orderID, product.ID, receipt);
        m_Unreported.Add(order);
        var gold = Me.GetGlobel();
        Alert("Pay_Completed", StringTable.Instance.GetString("Pay_CompletedText", product.Name), () =>
        {
            if (Me.GetGlobel() > gold)
                News.Instance.Tell(new GoldBought());
        });
        foreach (var wait in Report(order, purchase))
            yield return wait;
    }

    /// <summary>Tells the web site of a payment until it answers. The first time that it doesn't, the player may go on with something else.</summary>
    private IEnumerable<Wait> Report(PaidOrder order, Purchase? purchase)
    {
        m_OnTheirWay.Add(order);
        for (var pause = FirstPause; ; pause = Math.Min(pause * 2, LongestPause))
        {
            var asked = order.Report();
            yield return Wait.For(asked);
            if (order.IsTaken(asked.GetAwaiter().GetResult()) is { } isTaken)
            {
                m_OnTheirWay.Remove(order);
                m_Unreported.Remove(order);
                if (isTaken)
                    Succeed(order.UserID == Me.GetUserID() ? order.RechargeID : null, purchase);
                else
                    Fail(purchase, StringTable.Instance.GetString("OrderNotifyFailed"));
                yield break;
            }
            if (pause == FirstPause && purchase is not null)
                Fail(purchase, StringTable.Instance.GetString("OrderNotifyFailed"));
            var (since, calls) = (Utility.GetTickCount(), m_Calls);
            yield return Wait.Until(() => m_Calls != calls || Utility.TickSpan(since) >= pause);
        }
    }

    private void Succeed(int? rechargeID, Purchase? purchase)
    {
        End(purchase);
        PlayerRole.Instance.RoleInfo.SendOrderPaid();
        if (rechargeID is { } bought && PlayerRole.Instance.ShopManager.GetRechargetInfo(bought) is not null)
            Me.SetFirstCharge((uint)bought);
    }

    private void Fail(Purchase? purchase, string msg, float seconds = TipSeconds)
    {
        End(purchase);
        if (msg.Length > 0)
            Windows.ShowSystemTipsUI(msg, seconds, false);
    }

    private void OnPurchaseFailed(Purchase purchase, StoreProduct product, StoreReply reply)
    {
        Fail(purchase, reply.Reason);
        // Who left in the middle of it knows.
        if (!reply.IsCancelled && purchase.UserID == Me.GetUserID())
            Alert("Pay_Failed", StringTable.Instance.GetString("Pay_FailedText", product.Name, reply.Reason));
    }

    private static void Alert(string title, string text, Action? read = null) => Windows.ShowConfirmMessgeWnd(new()
    {
        Title = StringTable.Instance.GetString(title),
        Message = text,
        Read = read,
    });

    private void End(Purchase? purchase)
    {
        if (purchase is not null && m_Purchase != purchase)
            return;
        m_Purchase = null;
        GlobalEffectMgr.Instance.CloseLoadingMessage();
        Windows.CloserShopLoading();
    }

    /// <summary>Each wish is one of its own, even for the same offer.</summary>
    private sealed class Purchase(uint userID, int rechargeID, EPayType payType)
    {
        public uint UserID => userID;

        public int RechargeID => rechargeID;

        public EPayType PayType => payType;
    }
}
