using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Shop;

/// <summary>
/// Buys offers for money. The web site decides whether and where the player can pay, a store or a page of the site
/// takes the money, the payment is reported to the site, and the hall is asked to settle the order. Only the hall
/// credits anything.
/// </summary>
public sealed class PayManager : Singleton<PayManager>
{
    private const int ChannelID = 3;
    private const float TipSeconds = 3;
    private const float RefusalSeconds = 4;
    private const float FirstPause = 2;
    private const float LongestPause = 300;

    /// <summary>Seconds before each request to settle an order that is paid on the web site's page.</summary>
    private static readonly float[] m_SettlementPauses = [10, 10, 15];

    private readonly PaidOrders m_Unreported = new();
    private readonly HashSet<PaidOrder> m_Reporting = [];
    private Purchase? m_Purchase;
    private int m_RetryCalls;

    /// <summary>The store in which players pay. Tests replace it with one that needs no input.</summary>
    public IStore Store { get; set; } = new Cashier();

    /// <summary>Whether a purchase is in progress that keeps the player from starting another one.</summary>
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

    /// <summary>Allows another purchase to begin. One that is in progress continues with its own order.</summary>
    public void EndPay() => m_Purchase = null;

    /// <summary>
    /// Reports all payments that the web site hasn't confirmed or refused yet, without waiting for the next retry.
    /// </summary>
    public void ReportAgain()
    {
        m_RetryCalls++;
        foreach (var order in m_Unreported.All)
            if (!m_Reporting.Contains(order))
                RunningClient.Current.StartInnerCoroutine(ReportUntilAnswered(order, null));
    }

    /// <summary>Asks the hall to settle the order after the player has paid in the chat app.</summary>
    public void OnPaySuccess(string msg) => SettlePurchase(m_Purchase?.RechargeID, m_Purchase);

    public void OnPayFailed(string msg) => FailPurchase(m_Purchase, msg);

    public static string GetProductID(int rechargeID) => $"{RuntimeInfo.Instance.PackageName}.iap.{rechargeID}";

    /// <summary>Returns a digest that proves to the web site that the order comes from the game.</summary>
    private static string DigestOf(Purchase purchase, string payChannelCode)
    {
        var secret = FishConfig.Instance.m_FishUrl.getCodeMd5;
        return Utility.GetMd5($"{purchase.UserID}{purchase.RechargeID}{payChannelCode}{secret}");
    }

    private IEnumerable<Wait> checkrecharge(Purchase purchase, string payChannelCode)
    {
        try
        {
            var type = (int)purchase.PayType;
            var version = ServerSetting.Instance.AppVersion;
            var request = WebCall.Ask(
                $"/api/normal/checkrecharge?userID={purchase.UserID}&payType={type}&channelID={ChannelID}&version={version}&payChannelCode={payChannelCode}"
            );
            yield return Wait.For(request);
            var answer = request.GetAwaiter().GetResult();
            if (answer["status"].Text == "0")
            {
                FailPurchase(purchase, answer["msg"].Text, RefusalSeconds);
                yield break;
            }
            var scene = answer["payScene"].To(-1);
            if (!answer["status"].IsThere || scene < 0)
            {
                FailPurchase(purchase, StringTable.Instance.GetString("Pay_NoAnswer"));
                yield break;
            }
            if ((EPayScene)scene == EPayScene.H5)
            {
                var pageChannel = answer["payChannelCode"].Text.ToLowerInvariant();
                yield return Wait.For(BuyOnPage(purchase, pageChannel));
            }
            else
            {
                yield return Wait.For(BuyInStore(purchase));
            }
        }
        finally
        {
            // Allows the next purchase, whatever happened to this one.
            EndPurchase(purchase);
        }
    }

    /// <summary>
    /// Opens the web site's payment page. The page doesn't report when the player has paid, so the hall is asked to
    /// settle a few times.
    /// </summary>
    private IEnumerable<Wait> BuyOnPage(Purchase purchase, string payChannelCode)
    {
        var device = RuntimeInfo.Instance.GetPlatform();
        var sign = DigestOf(purchase, payChannelCode);
        var app = RuntimeInfo.Instance.PackageName;
        var webToken = ServerSetting.Instance.webToken;
        var page = WebCall.AddressOf(
            $"/api/normal/createorder?userID={purchase.UserID}&rechargeID={purchase.RechargeID}&device={device}&payChannelCode={payChannelCode}&token={sign}&appID={app}&channelID={ChannelID}&webToken={webToken}"
        );
        WebView.Instance.ShowWebView(page);
        if (WebView.Instance.Page is null)
        {
            FailPurchase(purchase, StringTable.Instance.GetString("Web_Create_Order_Fail"));
            yield break;
        }
        EndPurchase(purchase);
        foreach (var seconds in m_SettlementPauses)
        {
            yield return Wait.Seconds(seconds);
            PlayerRole.Instance.RoleInfo.SendOrderPaid();
        }
    }

    private IEnumerable<Wait> BuyInStore(Purchase purchase)
    {
        var store = purchase.PayType == EPayType.ApplePay ? "applepay" : "googlepay";
        var device = RuntimeInfo.Instance.GetPlatform();
        var sign = DigestOf(purchase, store);
        var app = RuntimeInfo.Instance.PackageName;
        var query = WebCall.Ask(
            $"/api/{store}/createorder?userID={purchase.UserID}&rechargeID={purchase.RechargeID}&device={device}&payChannelCode={store}&token={sign}&appID={app}&channelID={ChannelID}"
        );
        yield return Wait.For(query);
        var answer = query.GetAwaiter().GetResult();
        var orderID = answer["orderID"].Text;
        if (orderID.Length == 0)
        {
            FailPurchase(purchase, StringTable.Instance.GetString("Web_Create_Order_Fail"));
            yield break;
        }

        var product = ProductOf(purchase.RechargeID);
        var payment = Store.Buy(product);
        yield return Wait.For(payment);
        var reply = payment.GetAwaiter().GetResult();
        if (reply.Receipt is not { } receipt)
        {
            OnPurchaseFailed(purchase, product, reply);
            yield break;
        }

        // The player has paid. The order is saved first, so that it is reported to the web site even if the program
        // ends now.
        var order = new PaidOrder(purchase.UserID, purchase.RechargeID, purchase.PayType, orderID, product.ID, receipt);
        m_Unreported.Add(order);
        ConfirmPayment(product);
        yield return Wait.For(ReportUntilAnswered(order, purchase));
    }

    private static StoreProduct ProductOf(int rechargeID)
    {
        var id = GetProductID(rechargeID);
        if (PlayerRole.Instance.ShopManager.GetRechargetInfo(rechargeID) is not { } offer)
            return new(id, "", "", "", "");
        return new(id, offer.Name, offer.Picture, offer.PriceString, Offers.Say(offer));
    }

    private static void ConfirmPayment(StoreProduct product)
    {
        var goldBefore = Me.GetGlobel();
        var text = StringTable.Instance.GetString("Pay_CompletedText", product.Name);
        ShowMessage("Pay_Completed", text, read: () =>
        {
            if (Me.GetGlobel() > goldBefore)
                News.Instance.Tell(new GoldBought());
        });
    }

    /// <summary>
    /// Reports a payment to the web site until it answers. After the first failure the player can begin another
    /// purchase.
    /// </summary>
    private IEnumerable<Wait> ReportUntilAnswered(PaidOrder order, Purchase? purchase)
    {
        m_Reporting.Add(order);
        var pause = FirstPause;
        while (true)
        {
            var request = order.Report();
            yield return Wait.For(request);
            var answer = request.GetAwaiter().GetResult();
            var isAccepted = order.IsAccepted(answer);
            if (isAccepted is not null)
            {
                FinishReport(order, purchase, isAccepted.Value);
                yield break;
            }
            var isFirstFailure = pause == FirstPause;
            if (isFirstFailure && purchase is not null)
                FailPurchase(purchase, StringTable.Instance.GetString("OrderNotifyFailed"));

            var since = Utility.GetTickCount();
            var calls = m_RetryCalls;
            yield return Wait.Until(IsPauseOver);
            pause = Math.Min(pause * 2, LongestPause);

            bool IsPauseOver()
            {
                var isEndedByReportAgain = m_RetryCalls != calls;
                return isEndedByReportAgain || Utility.TickSpan(since) >= pause;
            }
        }
    }

    private void FinishReport(PaidOrder order, Purchase? purchase, bool isAccepted)
    {
        m_Reporting.Remove(order);
        m_Unreported.Remove(order);
        // Null if another player has paid, who was logged on before.
        int? ownRechargeID = order.UserID == Me.GetUserID() ? order.RechargeID : null;
        if (isAccepted)
            SettlePurchase(ownRechargeID, purchase);
        else
            FailPurchase(purchase, StringTable.Instance.GetString("OrderNotifyFailed"));
    }

    /// <param name="rechargeID">The offer that the player has bought; null if it isn't known or was bought by another
    /// player.</param>
    private void SettlePurchase(int? rechargeID, Purchase? purchase)
    {
        EndPurchase(purchase);
        PlayerRole.Instance.RoleInfo.SendOrderPaid();
        if (rechargeID is { } bought && PlayerRole.Instance.ShopManager.GetRechargetInfo(bought) is not null)
            Me.SetFirstCharge((uint)bought);
    }

    private void FailPurchase(Purchase? purchase, string msg, float seconds = TipSeconds)
    {
        EndPurchase(purchase);
        if (msg.Length > 0)
            Windows.ShowSystemTipsUI(msg, seconds, bScale: false);
    }

    private void OnPurchaseFailed(Purchase purchase, StoreProduct product, StoreReply reply)
    {
        FailPurchase(purchase, reply.Reason);
        // A player who cancelled the payment himself only sees the tip, no message box.
        if (!reply.IsCancelled && purchase.UserID == Me.GetUserID())
            ShowMessage("Pay_Failed", StringTable.Instance.GetString("Pay_FailedText", product.Name, reply.Reason));
    }

    /// <param name="read">Called when the player has closed the message.</param>
    private static void ShowMessage(string title, string text, Action? read = null) =>
        Windows.ShowConfirmMessgeWnd(
            new() { Title = StringTable.Instance.GetString(title), Message = text, Read = read }
        );

    /// <summary>Ends a purchase, unless another one has begun since.</summary>
    /// <param name="purchase">The purchase that has ended; null to end whichever is in progress.</param>
    private void EndPurchase(Purchase? purchase)
    {
        if (purchase is not null && m_Purchase != purchase)
            return;
        m_Purchase = null;
        GlobalEffectMgr.Instance.CloseLoadingMessage();
        Windows.CloserShopLoading();
    }

    /// <summary>
    /// One attempt to buy an offer. Compared by reference, so two attempts for the same offer are different.
    /// </summary>
    private sealed class Purchase(uint userID, int rechargeID, EPayType payType)
    {
        public uint UserID => userID;

        public int RechargeID => rechargeID;

        public EPayType PayType => payType;
    }
}
