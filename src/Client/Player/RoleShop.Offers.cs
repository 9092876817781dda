using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>The offers and stock that the web site reports.</summary>
public sealed partial class RoleShop
{
    private const float TipSeconds = 3;

    /// <summary>What is sold for money, by offer ID, in the web site's order.</summary>
    public OrderedDictionary<int, SRechargeInfo> RechargeInfoList { get; } = [];

    /// <summary>How often the player has bought each offer, by offer ID.</summary>
    public Dictionary<int, SRechargeStatistics> RechargeStatisticsList { get; } = [];

    /// <summary>How many of each prize are left in the exchange shop, by the prize's index there.</summary>
    public Dictionary<byte, int> ShopNumList { get; } = [];

    public List<SEntityCardStore> EntityCardStoreList { get; } = [];

    public SRechargeInfo? GetRechargetInfo(int rechargeID) => RechargeInfoList.GetValueOrDefault(rechargeID);

    public SRechargeStatistics? GetRechargetStatistics(int rechargeID) =>
        RechargeStatisticsList.GetValueOrDefault(rechargeID);

    public bool HasFundCard() => Offers.Find(ERechargeType.FundCard) is not null;

    public int GetShopNum(byte itemIndex) => ShopNumList.GetValueOrDefault(itemIndex);

    /// <summary>
    /// Reads the offers from the web site's answer. Returns false if it was an error; the old offers then stay.
    /// </summary>
    public bool LoadRrechargeList(WebAnswer answer) =>
        Refill(answer, SRechargeInfo.Read, RechargeInfoList.Clear, offer => RechargeInfoList[offer.RechargeID] = offer);

    public bool LoadRechargeStatistics(WebAnswer answer) =>
        Refill(answer, SRechargeStatistics.Read, RechargeStatisticsList.Clear, bought =>
            RechargeStatisticsList[bought.RechargeID] = bought
        );

    public void LoadRechargeStatisticsFromWeb() =>
        WebCall.Ask(
            RunningClient.Current.Stage.World,
            $"/api/recharge/getstatistics?userID={Me.GetUserID()}&token={PublisherSettings.StatisticsToken}",
            answer =>
            {
                if (answer.Error is null)
                    LoadRechargeStatistics(answer);
            }
        );

    /// <summary>
    /// Reads how many prizes are left, and skips those that aren't in the exchange shop. After an error the list is
    /// empty.
    /// </summary>
    public void LoadShopNumList(WebAnswer answer)
    {
        ShopNumList.Clear();
        if (answer["ret"].Text != "success")
        {
            TellSite(answer);
            return;
        }
        var goods = TagShopConfig?.ShopItemMap.Keys.ToArray() ?? [];
        foreach (var good in goods)
        {
            var stock = answer["data"][$"{good}"];
            if (stock.IsThere)
                ShopNumList[good] = stock.To(0);
        }
    }

    /// <summary>Asks the web site how many shopping cards are left.</summary>
    public void GetEntityCardFromWeb() =>
        WebCall.Ask(RunningClient.Current.Stage.World, $"/api/normal/getentitycard?channelID=3", answer =>
        {
            if (answer["ret"].Text == "fail")
                TellSite(answer);
            if (answer["ret"].Text != "success")
                return;
            var cards = answer["data"].Each(SEntityCardStore.Read);
            EntityCardStoreList.Clear();
            EntityCardStoreList.AddRange(cards);
            News.Instance.Tell(new PrizeStockChanged());
        });

    /// <summary>Shows the message in the web site's answer, if there is one.</summary>
    private static void TellSite(WebAnswer answer)
    {
        if (answer["msg"].Text is { Length: > 0 } text)
            GlobalHallUIMgr.Instance.ShowSystemTipsUI(text, TipSeconds, false);
    }

    /// <summary>
    /// Replaces a list with the entries in the web site's answer. If the answer reports an error or isn't JSON, returns
    /// false and leaves the list as it was.
    /// </summary>
    private static bool Refill<T>(WebAnswer answer, Func<WebData, T> read, Action clear, Action<T> add)
    {
        if (answer["ret"].Text != "success")
        {
            if (answer["ret"].Text == "fail")
                GlobalHallUIMgr.Instance.Tip("Shop_NoOffers", TipSeconds);
            return false;
        }
        var entries = answer["data"].Each(read);
        clear();
        entries.ForEach(add);
        News.Instance.Tell(new OffersChanged());
        return true;
    }
}
