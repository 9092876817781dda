using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Player;

/// <summary>
/// Prizes that aren't game items: money, shopping cards and credit at a partner's site. The hall has already taken the
/// player's medals; the methods here handle the payout.
/// </summary>
public sealed partial class RoleShop
{
    private const string NationKey = "nation";

    /// <summary>Prizes that players got recently, newest first.</summary>
    public List<ExchagneLogInfo> ExchagneLogInfos { get; } = [];

    /// <summary>The country in whose currency prizes are paid; empty until the player has chosen one.</summary>
    public static string Nation
    {
        get => RunningClient.Current.Host.Preferences.Get(NationKey) ?? "";
        set => RunningClient.Current.Host.Preferences.Set(NationKey, value);
    }

    /// <summary>Requests the list of recent prizes. If that fails, the old list stays.</summary>
    public void SendGetLog() =>
        WebCall.Ask(RunningClient.Current.Stage.World, $"/api/normal/shoplog?userID={Me.GetUserID()}", answer =>
        {
            if (answer["ret"].Text == "fail")
                TellSite(answer);
            if (answer["ret"].Text != "success")
                return;
            var log = answer["data"].Each(ReadLog);
            var newestFirst = log.OrderByDescending(static entry => entry.GetTimes());
            ExchagneLogInfos.Clear();
            ExchagneLogInfos.AddRange(newestFirst);
            News.Instance.Tell(new PrizeLogChanged());
        });

    /// <summary>Whether a prize is highlighted in the list of recent prizes.</summary>
    public bool GetIsShowLogLight(string name)
    {
        if (TagShopConfig is not { } shop)
            return false;
        foreach (var good in shop.ShopItemMap.Values)
            if (shop.ShopItemStrMap.GetValueOrDefault(good.ItemInde)?.ItemDec == name)
                return good.IsShowLogLight;
        return false;
    }

    private static ExchagneLogInfo ReadLog(WebData entry) =>
        new(
            entry["Nickname"].Text,
            entry["Medal"].To<uint>(),
            StringTable.Instance.GetTableString(entry["ItemName"].Text),
            entry["TimeLog"].Text
        );

    private static void ShowNotice(string key)
    {
        var text = StringTable.Instance.GetString(key);
        GlobalEffectMgr.Instance.ShowMessageBox(text, MssageType.SystemNotice, roomId: 0, exData: 0);
    }

    /// <summary>Shows a text for the time that the text table gives for it.</summary>
    private static void ShowTip(string key)
    {
        var seconds = StringTable.Instance.GetStringShowTime(key, out var text);
        GlobalHallUIMgr.Instance.ShowSystemTipsUI(text, seconds, false);
    }

    private void HandlePrizes()
    {
        OnMine<LC_Pkt_ShopEntityCard>(LC_ShopEntityCard, cmd =>
        {
            if (cmd.byResult != 0)
            {
                ShowNotice("EntityCardIsEmpty");
                return;
            }
            GetEntityCardFromWeb();
            GlobalHallUIMgr.Instance.ShutDownExchangeShop();
            GlobalHallUIMgr.Instance.ShowShopEntityCardSuccess(cmd.byShopItemIndex, cmd.szCardID, cmd.szCardPassword);
        });
        OnMine<LC_Pkt_ShopHongBao>(LC_ShopHongBao, cmd =>
            PayOut(cmd.byResult, failedKey: "ShopAlipayHongBaoFailed", begunKey: "TakeHongBao", TakeHongBao)
        );
        OnMine<LC_Pkt_ShopZelkoScore>(LC_ShopZelkoScore, cmd =>
            PayOut(cmd.byResult, failedKey: "ShopZelkoScoreFailed", begunKey: "TakeZelkoScore", TakeZelkoScore)
        );
    }

    private static void PayOut(byte result, string failedKey, string begunKey, Action take)
    {
        if (result != 0)
        {
            ShowNotice(failedKey);
            return;
        }
        take();
        ShowTip(begunKey);
    }

    /// <summary>
    /// Asks the web site to pay out a red packet. The site either pays at once or answers with the address of a page,
    /// which is opened for the player.
    /// </summary>
    private void TakeHongBao()
    {
        var me = Me.GetUserID();
        var token = ServerSetting.Instance.webToken;
        WebCall.Ask(
            RunningClient.Current.Stage.World,
            $"/api/normal/hongbao?userID={me}&webToken={token}&lang={Nation}&channelID=3",
            OnReply
        );

        void OnReply(WebAnswer reply)
        {
            if (reply.Error is not null)
                return;
            var page = reply["redirectUrl"].Text;
            if (reply["ret"].Text == "fail")
                TellSite(reply);
            else if (page.Length > 0)
                OpenPage(page, inBrowser: reply["openurl"].IsThere);
            else
                UpdateStock(me, token, reply);
        }
    }

    private static void OpenPage(string address, bool inBrowser)
    {
        if (inBrowser)
            RunningClient.Current.Host.Device.Browse(address);
        else
            WebView.Instance.ShowWebView(address);
    }

    /// <summary>
    /// Requests how many prizes are left after a payout, and then shows the message of the site's reply to the payout.
    /// </summary>
    private void UpdateStock(uint userID, string token, WebAnswer payout) =>
        WebCall.Ask(
            RunningClient.Current.Stage.World,
            $"/api/normal/shopnum?userID={userID}&webToken={token}&lang={StringTable.Instance.GetLanguage()}",
            stock =>
            {
                if (stock.Error is null)
                    LoadShopNumList(stock);
                News.Instance.Tell(new PrizeStockChanged());
                TellSite(payout);
            }
        );

    /// <summary>
    /// Asks a partner's site to credit the prize. That site identifies the player by his account name and password
    /// digests.
    /// </summary>
    private void TakeZelkoScore()
    {
        var account = RememberedAccounts.Instance.AccountData.AccountInfo;
        WebCall.Ask(
            RunningClient.Current.Stage.World,
            $"/api/Zelko/shopscore?uid={account.UID}&crc1={account.CRC1}&crc2={account.CRC2}&crc3={account.CRC3}&token=",
            TellSite
        );
    }
}
