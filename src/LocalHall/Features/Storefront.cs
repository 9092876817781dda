using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.LocalHall.Web;

namespace Dorvane.LocalHall.Features;

/// <summary>What the hall sells for money, and what each player has bought of it.</summary>
internal sealed class Storefront : Feature
{
    private const long SecondsToRequest = 60;
    private const string Tables = "GlobalRes/ServerSetting/";
    private const string TextFile = Tables + "InnerStringTable_";

    private readonly Dictionary<string, IReadOnlyList<SRechargeInfo>> m_Offers = [];

    /// <summary>Purchases whose buyers may still request their statistics with the game's common token.</summary>
    private readonly List<(uint Buyer, long Time)> m_Buyers = [];

    public Storefront(Hall hall)
        : base(hall)
    {
        OnPage("/api/recharge/getlist", ListOffers);
        OnPage("/api/recharge/getstatistics", ListBought);
    }

    /// <summary>Returns an offer, with its texts in the default language; null if there is none.</summary>
    public SRechargeInfo? Find(int offerID) =>
        OffersIn(StringTable.DefaultLanguage).FirstOrDefault(offer => offer.RechargeID == offerID);

    /// <summary>
    /// Whether the player can order the offer. The growth fund is for new players only, and goods for which he has no
    /// room would be lost.
    /// </summary>
    public bool MayBuy(Player player, SRechargeInfo offer)
    {
        if (!MayPay(player, offer))
            return false;
        if (offer.RechargeType == ERechargeType.FundCard && !Hall.Get<Funds>().IsOnSale(player))
            return false;
        return GoodsOf(offer).All(good => player.HasRoom(good.ItemID, good.ItemSum));
    }

    /// <summary>
    /// Whether the player can still pay for an order, by the limits that his client shows. A lesser month card is
    /// refused while a better one runs, since it would replace the better one.
    /// </summary>
    public bool MayPay(Player player, SRechargeInfo offer)
    {
        var bought = BoughtOf(player, offer.RechargeID);
        if (offer.IsOver(bought) || offer.IsOverForToday(bought, Hall.LocalTime))
            return false;

        var isMonthCard = offer.RechargeType is ERechargeType.MonthCard or ERechargeType.MonthCard2;
        // The type of such an offer is also the card's ID, and the better card has the higher one.
        var cardID = (byte)offer.RechargeType;
        var isLesserCard = isMonthCard && cardID < player.Role.MonthCardID;
        var wouldReplaceBetterCard = isLesserCard && Hall.Get<MonthCards>().IsRunning(player);
        return !wouldReplaceBetterCard;
    }

    /// <summary>The money and items that an offer brings, without the month card or the growth fund itself.</summary>
    public IReadOnlyList<tagItemOnce> GoodsOf(SRechargeInfo offer) =>
        offer.RechargeType switch
        {
            ERechargeType.Diamond => [new(Goods.Diamonds, (uint)offer.Total, LastMin: 0)],
            ERechargeType.Gold or ERechargeType.Promotion => [new(Goods.Gold, (uint)offer.Total, LastMin: 0)],
            ERechargeType.MonthCard or ERechargeType.MonthCard2 =>
                [new(Goods.Diamonds, (uint)offer.Number, LastMin: 0)],
            ERechargeType.FirstRecharge or ERechargeType.ActivityGift =>
                Hall.Config.GetRewardOnceByID((ushort)offer.AddRewardID)!.RewardItemVec,
            _ => [],
        };

    /// <summary>Counts a purchase: some offers can be bought only once, or a few times a day.</summary>
    public void CountPurchase(Player player, SRechargeInfo offer)
    {
        var offers = player.State<Bought>().Offers;
        if (!offers.TryGetValue(offer.RechargeID, out var bought))
        {
            bought = new();
            offers[offer.RechargeID] = bought;
        }
        var now = SystemTime.Instance.GetDateTimeByTotalSec(Hall.Now);
        bought.Sum++;
        // Keeps only the purchases of the last 24 hours: GetNumberDays counts full days, whatever the date.
        bought.Recent.RemoveAll(time => Utility.GetNumberDays(time, now) != 0);
        bought.Recent.Add(now);
    }

    /// <summary>
    /// Allows the player's client to request his purchase statistics once, which it does after each purchase.
    /// </summary>
    public void AllowStatistics(Player player) => m_Buyers.Add((player.ID, Hall.Now));

    private string ListOffers(Question call)
    {
        var offers = OffersIn(call["lang"]);
        return SiteAnswer.Success(offers.Select(static offer => new
        {
            ID = offer.RechargeID,
            offer.RechargeType,
            offer.Name,
            offer.Icon,
            offer.Description,
            offer.Price,
            offer.Number,
            offer.NumberExtra,
            offer.AddRewardID,
            offer.RechargeNum,
            offer.RechargeNumEachDay,
        }));
    }

    private string ListBought(Question call)
    {
        if (SenderOf(call) is not { } player)
            return SiteAnswer.Fail("");

        var purchases = player.State<Bought>().Offers.Select(static offer => StatisticsOf(offer.Key, offer.Value));
        return SiteAnswer.Success(purchases.Select(static bought => new
        {
            bought.RechargeID,
            bought.RechargeNum,
            bought.RechargeNumLastDay,
            RechargeLastTime = bought.RechargeLastTime.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
        }));
    }

    /// <summary>What the player has bought of an offer; null if nothing.</summary>
    private static SRechargeStatistics? BoughtOf(Player player, int offerID)
    {
        var bought = player.State<Bought>().Offers.GetValueOrDefault(offerID);
        return bought is null ? null : StatisticsOf(offerID, bought);
    }

    /// <summary>The player's purchases of an offer, in the form in which clients know them.</summary>
    private static SRechargeStatistics StatisticsOf(int offerID, Purchases bought) =>
        new(offerID, bought.Sum, bought.Recent.Count, bought.Recent.LastOrDefault());

    /// <summary>
    /// The player who requests his statistics; null if he can't prove it. After a purchase, clients send the game's
    /// common token instead of the player's own. Since everybody knows it, it is accepted once per purchase, and only
    /// for a short time.
    /// </summary>
    private Player? SenderOf(Question call)
    {
        if (call["token"] != PublisherSettings.StatisticsToken)
            return Hall.Entrance.PlayerOf(call);

        m_Buyers.RemoveAll(purchase => Hall.Now > purchase.Time + SecondsToRequest);
        var index = m_Buyers.FindIndex(purchase => $"{purchase.Buyer}" == call["userID"]);
        if (index < 0)
            return null;
        var userID = m_Buyers[index].Buyer;
        m_Buyers.RemoveAt(index);
        return Hall.Accounts.Find(userID);
    }

    private IReadOnlyList<SRechargeInfo> OffersIn(string language)
    {
        // The language comes from the client: an unknown one must not be used as a file name.
        if (!Hall.Assets.List(Tables).Contains($"{TextFile}{language}.xml"))
            language = StringTable.DefaultLanguage;
        if (!m_Offers.TryGetValue(language, out var offers))
        {
            offers = [.. ReadOffers(language)];
            m_Offers[language] = offers;
        }
        return offers;
    }

    private IEnumerable<SRechargeInfo> ReadOffers(string language)
    {
        var offers = GameTables.ReadSection(Hall.Assets, "HallOffers");
        if (!offers.HasElements)
            return [];

        var texts = GameTables.ReadTexts(Hall.Assets, language);
        return texts.Translate(offers).Elements().Select(ReadOffer);
    }

    private static SRechargeInfo ReadOffer(XElement offer) =>
        new(
            RechargeID: offer.I32("ID"),
            RechargeType: (ERechargeType)offer.U8("Type"),
            Name: offer.Text("Name"),
            Icon: offer.Text("Icon"),
            Description: offer.Attribute("Description")?.Value ?? "",
            Price: offer.I32("Price"),
            Number: offer.I32("Number"),
            NumberExtra: (int)offer.U32("Extra", 0),
            AddRewardID: offer.U16("RewardID", 0),
            RechargeNum: offer.U8("Most", 0),
            RechargeNumEachDay: offer.U8("MostEachDay", 0)
        );

    private sealed class Bought
    {
        public Dictionary<int, Purchases> Offers { get; } = [];
    }

    private sealed class Purchases
    {
        public int Sum { get; set; }

        /// <summary>Times of the player's purchases in the 24 hours up to the last one.</summary>
        public List<DateTime> Recent { get; set; } = [];
    }
}
