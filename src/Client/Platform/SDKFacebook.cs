using Dorvane.Engine.Scene;

namespace Dorvane.Client.Platform;

public sealed class SDKFacebook : SocialNetwork
{
    public static SDKFacebook Instance => RunningClient.Current.Get<SDKFacebook>();

    protected override string Name => "Facebook";

    public void OnApplicationPause(bool paused)
    {
        if (!paused)
            Service.Note("Activated");
    }

    /// <summary>
    /// Shares a link. Without the network's app, the link is copied, so that the player can share it himself.
    /// </summary>
    /// <returns>True if the link was copied.</returns>
    public bool ShareLink(string shareUrl)
    {
        if (!Service.IsAvailable)
            return NativeInterface.CopyToClipboard(shareUrl);
        RunningClient.Current.StartInnerCoroutine(Share(shareUrl));
        return false;
    }

    protected override string OpenIdOf(SocialUser user) => CreateOpendID(user.Id);

    private static string CreateOpendID(string id) =>
        Utility.GetMd5(PublisherSettings.FacebookSalts[0] + id + PublisherSettings.FacebookSalts[1]);

    private IEnumerable<Wait> Share(string address)
    {
        var shared = Service.Share(address);
        yield return Wait.For(shared);

        var isShared = shared.IsCompletedSuccessfully && shared.GetAwaiter().GetResult();
        LogMgr.Log(isShared ? "ShareLink success!" : "ShareLink Error: not shared");
    }
}
