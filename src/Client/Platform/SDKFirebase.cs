using System.Globalization;

namespace Dorvane.Client.Platform;

/// <summary>
/// Reports the players' actions and progress to a statistics service. A desktop has no such service, so the events are
/// only logged. Some also go to the social network.
/// </summary>
public sealed class SDKFirebase : Singleton<SDKFirebase>
{
    public void EventLogin(string channel) => Tell("Login", "Login");

    public void EventSignUp(string accountType) =>
        Tell("EventSignUp-" + accountType, "fb_mobile_complete_registration");

    public void EventShare() => Tell("Share", "Share");

    /// <param name="amount">Price in the shop's currency.</param>
    public void EventPurchase(float amount) =>
        Tell(string.Create(CultureInfo.InvariantCulture, $"EventPurchase({amount})"), "Purchase");

    public void EventVipLevel(byte level) => Tell("VIP" + level, "VIP" + level);

    /// <summary>Called for each reply to a request to join a table, even if it is a refusal.</summary>
    public void EventLevelStart(string levelName) => Tell("Start of " + levelName);

    public void EventLevelEnd(string levelName) => Tell("End of " + levelName);

    private static void Tell(string text, string? toNetwork = null)
    {
        LogMgr.Log("Statistics: " + text);
        if (toNetwork is not null)
            SDKFacebook.Instance.Service.Note(toNetwork);
    }
}
