using System.Globalization;

namespace Dorvane.Client.Platform;

/// <summary>
/// Tells the statistics what players reach. There is no such service on a desktop: the log has it instead. The social network hears some of it, too.
/// </summary>
public sealed class SDKFirebase : Singleton<SDKFirebase>
{
    public void EventLogin(string channel) => Tell("Login", "Login");

    public void EventSignUp(string accountType) => Tell("EventSignUp-" + accountType, "fb_mobile_complete_registration");

    public void EventShare() => Tell("Share", "Share");

    /// <param name="amount">In the shop's currency.</param>
    public void EventPurchase(float amount) => Tell(string.Create(CultureInfo.InvariantCulture, $"EventPurchase({amount})"), "Purchase");

    public void EventVipLevel(byte level) => Tell("VIP" + level, "VIP" + level);

    /// <summary>A table was asked for, whether or not it is given.</summary>
    public void EventLevelStart(string levelName) => Tell("Start of " + levelName);

    public void EventLevelEnd(string levelName) => Tell("End of " + levelName);

    private static void Tell(string what, string? toNetwork = null)
    {
        LogMgr.Log("Statistics: " + what);
        if (toNetwork is not null)
            SDKFacebook.Instance.Service.Note(toNetwork);
    }
}
