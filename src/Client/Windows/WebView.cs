using Dorvane.Client.Config;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Windows;

/// <summary>
/// Opens the game's web pages. On a desktop, they open in the system's browser, which can't send messages back. A web
/// view inside the game would pass the messages of its pages to <see cref="OnPageMessage"/>.
/// </summary>
public sealed class WebView : Singleton<WebView>
{
    /// <summary>
    /// Address of the page that was opened last. Null if there is none, if it couldn't be opened, or if it has closed
    /// itself since.
    /// </summary>
    public string? Page { get; private set; }

    /// <summary>True if pages can send messages to the game. Only a web view inside the game would set it.</summary>
    public bool HearsPages { get; set; }

    /// <summary>Opens a web page; other kinds of addresses are refused. If that fails, the player is told.</summary>
    public void ShowWebView(string targetUrl)
    {
        var isOpened = RunningClient.Current.Host.Device.Browse(targetUrl);
        Page = isOpened ? targetUrl : null;
        if (!isOpened)
            GlobalHallUIMgr.Instance.Tip("NoWebBrowser", 2);
    }

    /// <summary>
    /// Handles a message from a page. Only pages of the game's own web site are allowed to send any: others could buy
    /// in the player's name.
    /// </summary>
    public void OnPageMessage(string page, string path)
    {
        if (!IsOurs(page))
        {
            LogMgr.Log("A strange page was not listened to.");
            return;
        }
        switch (path)
        {
            case "close":
                Page = null;
                break;
            case "showShop":
                Page = null;
                GlobalHallUIMgr.Instance.ShowPayWnd(PayType.Gold);
                break;
            case "shopHongBao":
                LogMgr.Log("shopHongBao");
                GlobalHallUIMgr.Instance.BuyExchangeItem();
                break;
        }
    }

    private static bool IsOurs(string page) =>
        WebAddress.TryRead(page, out var from)
        && WebAddress.TryRead(ServerSetting.Instance.Website_Original, out var ours)
        && from.Scheme == ours.Scheme
        && from.Authority == ours.Authority;
}
