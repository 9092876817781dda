using System.Globalization;

namespace Dorvane.Client.Platform;

/// <summary>
/// Reports the players' actions and progress to a statistics service. A desktop has no such service, so the events are
/// only logged. Some also go to the social network.
/// </summary>
public sealed class SDKFirebase : Singleton<SDKFirebase>
{
    public void EventLogin(string channel) => Report("Login", "Login");

    public void EventSignUp(string accountType) =>
        Report("EventSignUp-" + accountType, "fb_mobile_complete_registration");

    public void EventShare() => Report("Share", "Share");

    /// <param name="amount">Price in the shop's currency.</param>
    public void EventPurchase(float amount) =>
        Report(string.Create(CultureInfo.InvariantCulture, $"EventPurchase({amount})"), "Purchase");

    public void EventVipLevel(byte level) => Report("VIP" + level, "VIP" + level);

    /// <summary>Called for each reply to a request to join a table, even if it is a refusal.</summary>
    public void EventLevelStart(string levelName) => Report("Start of " + levelName);

    public void EventLevelEnd(string levelName) => Report("End of " + levelName);

    /// <param name="networkEvent">The event's name at the social network; null if the network doesn't get it.</param>
    private static void Report(string text, string? networkEvent = null)
    {
        LogMgr.Log("Statistics: " + text);
        if (networkEvent is not null)
            SDKFacebook.Instance.Service.Note(networkEvent);
    }
}
