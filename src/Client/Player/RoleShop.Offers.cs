using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>What the web site tells of its offers and its stock. Windows hold these lists: they are refilled, never replaced.</summary>
public sealed partial class RoleShop
{
    private const float TipSeconds = 3;

    /// <summary>What is sold for money, in the site's order.</summary>
    public OrderedDictionary<int, SRechargeInfo> RechargeInfoList { get; } = [];

    /// <summary>What the player has bought of it.</summary>
    public Dictionary<int, SRechargeStatistics> RechargeStatisticsList { get; } = [];

    /// <summary>How many of a good of the exchange shop are left.</summary>
    public Dictionary<byte, int> ShopNumList { get; } = [];

    public List<SEntityCardStore> EntityCardStoreList { get; } = [];

    public SRechargeInfo? GetRechargetInfo(int rechargeID) => RechargeInfoList.GetValueOrDefault(rechargeID);

    public SRechargeStatistics? GetRechargetStatistics(int rechargeID) => RechargeStatisticsList.GetValueOrDefault(rechargeID);

    public bool HasFundCard() => Offers.Find(ERechargeType.FundCard) is not null;

    public int GetShopNum(byte itemIndex) => ShopNumList.GetValueOrDefault(itemIndex);

    /// <summary>False where the old offers stay.</summary>
    public bool LoadRrechargeList(WebAnswer answer) => Refill(answer, SRechargeInfo.Read, RechargeInfoList.Clear, offer => RechargeInfoList[offer.RechargeID] = offer);

    public bool LoadRechargeStatistics(WebAnswer answer) =>
        Refill(answer, SRechargeStatistics.Read, RechargeStatisticsList.Clear, bought => RechargeStatisticsList[bought.RechargeID] = bought);

    public void LoadRechargeStatisticsFromWeb() => WebCall.Ask(
        RunningClient.Current.Stage.World, $"/api/recharge/getstatistics?userID={Me.GetUserID()}&token={PublisherSettings.StatisticsToken}", answer =>
        {
            if (answer.Error is null)
                LoadRechargeStatistics(answer);
        });

    /// <summary>Only goods of the exchange shop count. After a refusal nothing is known any more.</summary>
    public void LoadShopNumList(WebAnswer answer)
    {
        ShopNumList.Clear();
        if (answer["ret"].Text != "success")
        {
            TellSite(answer);
            return;
        }
        foreach (var good in TagShopConfig?.ShopItemMap.Keys.ToArray() ?? [])
            if (answer["data"][$"{good}"] is { IsThere: true } left)
                ShopNumList[good] = left.To(0);
    }

    /// <summary>Asks how many shopping cards are left.</summary>
    public void GetEntityCardFromWeb() => WebCall.Ask(RunningClient.Current.Stage.World, $"/api/normal/getentitycard?channelID={3}", answer =>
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

    /// <summary>An answer that says nothing to the player changes nothing.</summary>
    private static void TellSite(WebAnswer answer)
    {
        if (answer["msg"].Text is { Length: > 0 } text)
            GlobalHallUIMgr.Instance.ShowSystemTipsUI(text, TipSeconds, false);
    }

    /// <summary>All is read before the old entries go, so a bad answer leaves them.</summary>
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
