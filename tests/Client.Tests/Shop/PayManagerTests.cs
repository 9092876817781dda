/*
 * Takes purchases through PayManager with a scripted site and a store that replies at once. The
 * client asks the site whether it may charge, has an order made, lets the store or a web page take
 * the money, and reports a store payment to the site with its receipt. Each test queues the site's
 * answers in that order. A payment that the site has not confirmed is kept in a file and reported
 * again, and the last two tests follow it through restarts and an unreadable file.
 */
using System.Text;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Shop;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Tests.Shop;

/// <summary>
/// A purchase, from the click to its end. It ends exactly once, the player is told what went wrong, and no payment is
/// lost.
/// </summary>
public sealed class PayManagerTests : IDisposable
{
    /// <summary>
    /// The payment scene 2 leads to the store. The test with a page uses scene 1, which leads to
    /// the browser.
    /// </summary>
    private const string Yes = """{"status":"1","msg":"","payScene":2,"payChannelCode":"googlepay"}""";
    private const string Order = """{"orderID":17}""";
    private const string Success = """{"result":"success"}""";

    private readonly TestRole m_Player = new();
    /// <summary>
    /// The site's answers, one for each request. A null, or an empty queue, makes the request fail
    /// as if the site could not be reached.
    /// </summary>
    private readonly Queue<string?> m_Answers = [];

    public PayManagerTests()
    {
        ServerSetting.Instance.Website = "http://site";
        // The receipt is chosen for its Base64 form, which contains a plus sign and an equals
        // sign. Both have a meaning of their own in a query.
        PayManager.Instance.Store = new Purse(new("a~~~b"));
        // Requests made while the client started would otherwise be counted with those of the
        // purchase.
        Web.Asked.Clear();
        Web.Answer = _ =>
            m_Answers.TryDequeue(out var text) && text is not null
                ? new(Encoding.UTF8.GetBytes(text))
                : WebReply.Failed("no answer");
    }

    private ScriptedWeb Web => (ScriptedWeb)m_Player.Client.Host.Web;

    /// <summary>
    /// The last part of each requested path, in order. Requests for statistics are left out because
    /// they are not a step of the purchase.
    /// </summary>
    private IEnumerable<string> Asked =>
        Web
            .Asked.Select(static address => address.AbsolutePath.Split('/')[^1])
            .Where(static page => page != "getstatistics");

    public void Dispose() => m_Player.Dispose();

    /// <summary>
    /// The number of answers decides how far a purchase gets. Bodies that are empty or not an
    /// object fail the check, an empty object fails the order, and a refused report comes after the
    /// player has paid, so its message must not say that the purchase failed.
    /// </summary>
    [Theory]
    [InlineData("The payment service does not answer. Please try again later.", "")]
    [InlineData("The payment service does not answer. Please try again later.", "[]")]
    [InlineData("closed today", """{"status":0,"msg":"closed today"}""")]
    [InlineData("The order could not be made. Please try again later.", Yes, "{}")]
    [InlineData(
        "You have paid, but the shop has not confirmed it yet. Play on meanwhile.",
        Yes,
        Order,
        """{"result":"fail"}"""
    )]
    public void Whatever_fails_is_told_and_the_next_purchase_may_begin(string tip, params string?[] answers)
    {
        Buy(answers);
        Assert.Equal(tip, m_Player.Tip);
        Assert.False(PayManager.Instance.isPaying);
    }

    [Theory]
    [InlineData("http://site", null)]
    [InlineData("nowhere", "The order could not be made. Please try again later.")]
    public void A_page_takes_the_money_if_it_can_be_opened(string site, string? tip)
    {
        Web.Answer = _ =>
        {
            // The address changes only while the first request is being answered. So the check
            // itself succeeds, and just the page that comes after it has an address that can't be
            // opened.
            ServerSetting.Instance.Website = site;
            return new("""{"status":"1","msg":"","payScene":1,"payChannelCode":"PAGE"}"""u8.ToArray());
        };
        // No answers are queued, because the function above has taken the place of the one that
        // reads the queue.
        Buy();
        Assert.Equal(tip, m_Player.Tip);
        Assert.Equal(
            tip is null,
            ((HeadlessDevice)m_Player.Client.Host.Device).Browsed.Exists(static address =>
                address.Contains("payChannelCode=page&")
            )
        );
        Assert.False(PayManager.Instance.isPaying);
    }

    [Theory]
    [InlineData("never mind", true)]
    [InlineData("no card", false)]
    public void Who_thinks_better_of_it_hears_it_once_and_a_failure_is_explained(string reason, bool isCancelled)
    {
        PayManager.Instance.Store = new Purse(new(null, reason, isCancelled));
        Buy(Yes, Order);
        // The reason shows as a tip in both cases. Only a real failure also opens a window, since
        // a player who cancelled needs no explanation.
        Assert.Equal(isCancelled, m_Player.Client.Stage.Find("ConfirmMessageWnd") is null);
        Assert.Equal(reason, m_Player.Tip);
    }

    [Fact]
    public void A_receipt_arrives_as_it_is_and_the_hall_is_asked_to_settle()
    {
        Buy(Yes, Order, Success);
        // The receipt is the last part of the query, so everything after its name belongs to it.
        // Unescaping leaves a plus sign alone. If the client had sent it unescaped, the site would
        // read it as a space and the receipt would be spoilt.
        Assert.Equal(
            "YX5+fmI=",
            Uri.UnescapeDataString(
                Web.Asked.Single(static address => address.AbsolutePath.EndsWith("notify")).Query.Split("receipt=")[1]
            )
        );
        Assert.Equal(7u, m_Player.Sent<CL_Pkt_OrderPaid>().dwUserID);
    }

    [Theory]
    [InlineData("BtnOkSingle")]
    [InlineData("CloseBtn")]
    public void Gold_flies_in_however_the_message_about_it_is_closed(string button)
    {
        var flights = 0;
        News.Instance.Hear<GoldBought>(m_Player.Client.Stage.Windows, _ => flights++);
        Buy(Yes, Order, Success);
        // The gold arrives while the message is still open. The news about it must wait for the
        // message to close, and then come once for either button.
        m_Player.Me.SetGlobel(m_Player.Me.GetGlobel() + 60_000);
        m_Player.Client.Player.Tap($"ConfirmMessageWnd/{button}");
        Assert.Equal(1, flights);
    }

    [Fact]
    public void A_payment_that_the_site_does_not_hear_of_is_told_again_even_after_a_restart()
    {
        // The store has taken the money, but the report fails. The purchase is over for the player
        // all the same, so he can buy again while the report is repeated.
        Buy(Yes, Order, null);
        Assert.False(PayManager.Instance.isPaying);
        m_Answers.Enqueue(null);
        // Thirty steps of 0.1 seconds are long enough for one more report, and short enough that
        // the one after it is not yet due.
        m_Player.Client.Step(30, 0.1f);
        Assert.Equal(["checkrecharge", "createorder", "notify", "notify"], Asked);

        // The next attempt would be some seconds away. But a restored connection to the hall is a sign that the site
        // may be reachable again, so the client tries at once.
        m_Answers.Enqueue(null);
        News.Instance.Tell(new LinkBack());
        m_Player.Client.Step(2);
        Assert.Equal(3, Asked.Count(static page => page == "notify"));

        // A new PayManager reads the saved payments from the file, as after a restart.
        RunningClient.Current.Put(new PayManager());
        m_Answers.Enqueue(Success);
        PayManager.Instance.ReportAgain();
        // The second call comes while the first report is still on its way and must not send
        // another. That makes six requests: the check, the order and four reports.
        PayManager.Instance.ReportAgain();
        m_Player.Client.Step(2);
        Assert.Equal(6, Asked.Count());
        // The reports must be identical, so that the site can recognise the same payment.
        Assert.Single(Web.Asked.Where(static address => address.AbsolutePath.EndsWith("notify")).Distinct());
        m_Player.Sent<CL_Pkt_OrderPaid>();
        // Once the site has confirmed the payment, nothing may be left in the file for yet another
        // manager to report.
        RunningClient.Current.Put(new PayManager());
        PayManager.Instance.ReportAgain();
        Assert.Equal(6, Asked.Count());
    }

    [Fact]
    public void Paid_orders_that_cannot_be_read_now_are_never_written_over_and_told_later()
    {
        Buy(Yes, Order, null);
        var file = RuntimeInfo.Instance.GetLocalPath("paidorders.dat");
        File.Move(file, file + ".hidden");
        // A folder of that name makes the file unreadable, as missing access rights would.
        Directory.CreateDirectory(file);
        RunningClient.Current.Put(new PayManager());
        // This second purchase has to succeed without touching the file that can't be read,
        // because the first payment is recorded there.
        Buy(Yes, Order, Success);
        Assert.True(Directory.Exists(file));

        Directory.Delete(file);
        File.Move(file + ".hidden", file);
        // The count is taken after both purchases, so the one additional request is the report of
        // the first payment, now that its file can be read again.
        var asked = Asked.Count();
        m_Answers.Enqueue(Success);
        PayManager.Instance.ReportAgain();
        Assert.Equal(asked + 1, Asked.Count());
    }

    /// <summary>
    /// Queues the site's answers and starts the purchase of item 3 the way the game does. The eight
    /// steps give the requests time to finish. Answers that are not used stay in the queue for a
    /// later request.
    /// </summary>
    private void Buy(params string?[] answers)
    {
        foreach (var answer in answers)
            m_Answers.Enqueue(answer);
        GlobalHallUIMgr.Instance.ShowRechargeWnd(3);
        m_Player.Client.Step(8);
    }

    /// <summary>A store that gives this reply to every purchase, without asking the player.</summary>
    private sealed class Purse(StoreReply reply) : IStore
    {
        public Task<StoreReply> Buy(StoreProduct product) => Task.FromResult(reply);
    }
}
