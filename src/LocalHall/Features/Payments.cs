using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.LocalHall.Web;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Orders, from their creation to the delivery of the goods. Each is paid once and delivered once, however often a
/// payment is reported.
/// </summary>
internal sealed partial class Payments : Feature
{
    private const int MostUnpaid = 200;

    private readonly List<Player> m_Entered = [];

    public Payments(Hall hall)
        : base(hall)
    {
        OnPage("/api/normal/checkrecharge", ChoosePaymentWindow);
        OnPage("/api/googlepay/createorder", call =>
        {
            var order = TryCreateOrder(call);
            var orderID = order?.ID.ToString(CultureInfo.InvariantCulture) ?? "";
            return SiteAnswer.Write(new { orderID });
        });
        OnPage("/api/googlepay/notify", call =>
        {
            var isPaid = TryPayWithReceipt(call);
            return SiteAnswer.Write(new { result = isPaid ? "success" : "fail" });
        });
        OnPage("/api/normal/createorder", ShowPage);
        OnPage("/api/normal/payorder", PayOnPage);

        OnPlayer<CL_Pkt_OrderPaid>(CL_Cmd_OrderPaid, (player, _) => DeliverPaidOrders(player));
        OnUse(EItemType.IT_MonthCard, (player, item, _) => GiveMonthCard(player, (byte)item.ItemParam));
        // Seated covers players who return to their seat in a fish room: they don't raise Entering.
        hall.Entering += m_Entered.Add;
        hall.Rooms.Seated += m_Entered.Add;
        hall.Stepped += DeliverToEntered;
    }

    private Storefront Store => Hall.Get<Storefront>();

    /// <summary>Lets the client use its own payment window instead of a web page.</summary>
    private static string ChoosePaymentWindow(Question _) =>
        SiteAnswer.Write(new
        {
            status = "1",
            msg = "",
            payScene = 2,
            payChannelCode = "googlepay",
        });

    /// <summary>
    /// Delivers what players paid for while they were away. Runs in the step after they have entered, when their
    /// clients have got their records.
    /// </summary>
    private void DeliverToEntered()
    {
        if (m_Entered.Count == 0)
            return;
        Player[] entered = [.. m_Entered];
        m_Entered.Clear();
        Array.ForEach(entered, DeliverPaidOrders);
        Array.ForEach(entered, StartMonthCardFromBag);
    }

    /// <summary>The number that a text consists of; 0 if it is no number.</summary>
    private static int NumberIn(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private Player? BuyerOf(Question call) => Hall.Accounts.Find((uint)NumberIn(call["userID"]));

    /// <summary>The buyer's order that a request names; null if he has none with this ID.</summary>
    private static Order? OrderOf(Player buyer, Question call)
    {
        var orderID = NumberIn(call["orderID"]);
        return buyer.State<Orders>().All.Find(order => order.ID == orderID);
    }

    /// <summary>The token by which the game signs its request for an order.</summary>
    private string SignatureOf(Question call)
    {
        var secret = Hall.Config.m_FishUrl.getCodeMd5;
        return Utility.GetMd5($"{call["userID"]}{call["rechargeID"]}{call["payChannelCode"]}{secret}");
    }

    /// <summary>
    /// Creates an order. Null if the request lacks the game's signature, or if the player can't buy the offer.
    /// </summary>
    private Order? TryCreateOrder(Question call)
    {
        var isSigned = call["token"] == SignatureOf(call);
        if (!isSigned)
            return null;
        if (BuyerOf(call) is not { } player)
            return null;
        var offer = Store.Find(NumberIn(call["rechargeID"]));
        if (offer is null || !Store.MayBuy(player, offer))
            return null;

        var last = State<LastOrder>();
        last.ID++;
        var order = new Order { ID = last.ID, OfferID = offer.RechargeID };
        var orders = player.State<Orders>().All;
        orders.Add(order);
        // Drops the oldest unpaid order: the player won't return to it.
        var unpaid = orders.FindAll(static order => !order.IsPaid);
        if (unpaid.Count > MostUnpaid)
            orders.Remove(unpaid[0]);
        return order;
    }

    /// <summary>
    /// Pays an order with a receipt, which is good for one order only. True also if the receipt has already paid this
    /// order.
    /// </summary>
    private bool TryPayWithReceipt(Question call)
    {
        if (BuyerOf(call) is not { } buyer)
            return false;
        var order = OrderOf(buyer, call);
        if (order is null || call["receipt"].Length == 0)
            return false;

        var digest = DigestOf(call["receipt"]);
        if (FindOrderPaidWith(digest) is { } paidOrder)
            return paidOrder == order;
        if (order.IsPaid)
            return false;
        if (!TryPay(buyer, order))
            return false;
        order.Digest = digest;
        return true;
    }

    private static string DigestOf(string receipt)
    {
        var digest = SHA256.HashData(Encoding.UTF8.GetBytes(receipt));
        return Convert.ToHexString(digest);
    }

    /// <summary>The order that was paid with this receipt, whoever made it; null if there is none.</summary>
    private Order? FindOrderPaidWith(string digest)
    {
        foreach (var buyer in Hall.BookFile.OwnersOf<Orders>())
        {
            // For reading only: changes to this record would not be saved.
            var orders = (Orders)Hall.BookFile.Find<Orders>(buyer).Value!;
            if (orders.All.Find(order => order.Digest == digest) is { } paid)
                return paid;
        }
        return null;
    }

    /// <summary>
    /// Marks an order as paid. False if the offer isn't available any more: a player may have opened several orders for
    /// something that is sold only once.
    /// </summary>
    private bool TryPay(Player buyer, Order order)
    {
        var offer = Store.Find(order.OfferID);
        if (offer is null || !Store.MayPay(buyer, offer))
            return false;
        Store.CountPurchase(buyer, offer);
        order.IsPaid = true;
        return true;
    }

    /// <summary>Delivers all orders that the player has paid for and not got yet.</summary>
    private void DeliverPaidOrders(Player player)
    {
        foreach (var order in player.State<Orders>().All.Where(static order => order.IsDue))
        {
            order.IsSettled = true;
            if (Store.Find(order.OfferID) is not { } offer)
                continue;
            Deliver(player, offer);
            Hall.Get<Vips>().Count(player, (uint)offer.Price);
            // dwFirstCharge has a bit for each of the offers 1 to 32.
            if (offer.RechargeID is >= 1 and <= 32)
                player.Role.dwFirstCharge |= 1u << (offer.RechargeID - 1);
            Store.AllowStatistics(player);
            player.Send(
                LC_Cmd_OrderPaid,
                new LC_Pkt_OrderPaid { dwUserID = player.ID, dwRechargeID = (uint)offer.RechargeID }
            );
        }
    }

    private void Deliver(Player player, SRechargeInfo offer)
    {
        foreach (var good in Store.GoodsOf(offer))
            player.Give(good.ItemID, good.ItemSum, good.LastMin);
        if (offer.RechargeType is ERechargeType.MonthCard or ERechargeType.MonthCard2)
            // The type of a month card's offer is also the card's ID.
            GiveMonthCard(player, card: (byte)offer.RechargeType);
        else if (offer.RechargeType == ERechargeType.FundCard)
            Hall.Get<Funds>().Start(player);
    }

    /// <summary>
    /// Starts a month card from the player's bag if none is running, since clients can't use one from the bag.
    /// </summary>
    private void StartMonthCardFromBag(Player player)
    {
        foreach (var item in Hall.Config.m_ItemInfo.m_ItemMap.Values)
        {
            if (item.ItemTypeID != EItemType.IT_MonthCard || Hall.Get<MonthCards>().IsRunning(player))
                continue;
            var isTaken = player.Take(item.ItemID, 1);
            if (isTaken)
                GiveMonthCard(player, (byte)item.ItemParam);
        }
    }

    /// <summary>
    /// Gives the player a month card. It extends a running card of the same kind, and replaces any other at once.
    /// </summary>
    private void GiveMonthCard(Player player, byte card)
    {
        var role = player.Role;
        var start = Hall.Now;
        var isSameCard = role.MonthCardID == card;
        if (isSameCard)
            start = Math.Max(start, role.MonthCardEndTime);
        // As on the client, a better card brings its gift on the first day, even if today's was already taken.
        if (role.MonthCardID < card)
            MonthCards.SetGiftTime(player, MonthCards.NotTaken);
        var seconds = Hall.Config.m_MonthCardConfig.MonthCardMap[card].UseLastMin * 60L;
        role.MonthCardID = card;
        role.MonthCardEndTime = start + seconds;
        player.Send(
            CMD_LC_ChangeRoleMonthCardInfo,
            new LC_Cmd_ChangeRoleMonthCardInfo { MonthCardID = card, MonthCardEndTime = role.MonthCardEndTime }
        );
    }

    private sealed class LastOrder
    {
        public int ID { get; set; }
    }

    private sealed class Orders
    {
        public List<Order> All { get; } = [];
    }

    private sealed class Order
    {
        public int ID { get; set; }

        public int OfferID { get; set; }

        public bool IsPaid { get; set; }

        /// <summary>
        /// Hash of the receipt that paid the order, since receipts are long; empty if there was none.
        /// </summary>
        public string Digest { get; set; } = "";

        /// <summary>Reads the whole receipt from older databases, and keeps only its hash.</summary>
        public string? Receipt
        {
            get => null;
            set
            {
                if (value is { Length: > 0 })
                    Digest = DigestOf(value);
            }
        }

        public bool IsSettled { get; set; }

        /// <summary>Whether the order is paid, but not delivered yet.</summary>
        public bool IsDue => IsPaid && !IsSettled;
    }
}
