/*
 * Creates the objects for sharing, prizes and messages once, and hooks their methods to the window
 * manager and the SDK.
 */
using Dorvane.Client.Platform;
using Dorvane.Client.Social.Chat;
using Dorvane.Client.Social.Shares;

namespace Dorvane.Client.Social;

/// <summary>Registers the windows in which players share their wins and write messages to everybody.</summary>
internal sealed class SharesFeature : IFeature
{
    public void Begin(GlobalHallUIMgr windows, News news)
    {
        // All the hooks below need this same instance: AddGlod adds to the gain that Update later
        // compares with the minimum for a card.
        var sharing = new Sharing();
        var exchange = new GameShare();
        var bugle = new CBugleWnd();
        windows.AddGlod = sharing.AddGlod;
        windows.ShowExchage = exchange.ShowExchage;
        windows.ShowBugleWnd = () => bugle.OpenUI(OpenUIStyle.ScaleFade);
        windows.Updated += sharing.Update;
        windows.Closing += sharing.CloseDown;
        SDKMgr.Instance.Shared = sharing.OnWXShared;
    }
}
