using Dorvane.Client.Config;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Windows;

/// <summary>
/// Web pages of the game. A desktop shows them in the system's browser, from which no messages come back; a view inside the game would hand them in here.
/// </summary>
public sealed class WebView : Singleton<WebView>
{
    /// <summary>The page that shows; null for none.</summary>
    public string? Page { get; private set; }

    /// <summary>What pages say is heard. A view inside the game turns it on.</summary>
    public bool HearsPages { get; set; }

    /// <summary>Only web pages are opened, whatever the address says. Where there is no browser, the player is told.</summary>
    public void ShowWebView(string targetUrl)
    {
        Page = RunningClient.Current.Host.Device.Browse(targetUrl) ? targetUrl : null;
        if (Page is null)
            GlobalHallUIMgr.Instance.Tip("NoWebBrowser", 2);
    }

    /// <summary>A page asks for something. Only those of the game's own web site may: another could buy in the player's name.</summary>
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
        WebAddress.TryRead(page, out var from) && WebAddress.TryRead(ServerSetting.Instance.Website_Original, out var ours) &&
        from.Scheme == ours.Scheme && from.Authority == ours.Authority;
}
