using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.LogOn;

/// <summary>What the web site wants to know of players who come in. Nobody waits for its answers.</summary>
internal static class LogonReports
{
    private const int MostTries = 4;

    private static readonly TimeSpan m_Patience = TimeSpan.FromSeconds(20);

    public static void SendToHttpServer() => SceneMain.Instance.StartInnerCoroutine(ReportChannel());

    /// <summary>A new account, and the device that it was made on.</summary>
    public static void AccountActive(uint userID) => SceneMain.Instance.StartInnerCoroutine(ReportAccount(userID));

    private static IEnumerable<Wait> ReportChannel()
    {
        var address = $"{ServerSetting.Instance.Website}/api/normal/channel?GameID={PlayerRole.Instance.RoleMe.GetGameID()}&channelID={ChannelInfo.ID}";
        for (var tries = 0; tries < MostTries; tries++)
        {
            var asked = Ask(address);
            yield return Wait.For(asked);
            if (asked.GetAwaiter().GetResult().Error is not { } error)
                yield break;
            LogMgr.Log("LogonToHttpServer error:" + error);
        }
    }

    private static IEnumerable<Wait> ReportAccount(uint userID)
    {
        var (imei, androidID, oaid) = (NativeInterface.GetDeviceIMEI(), NativeInterface.GetAndroidID(), NativeInterface.GetOAID());
        var token = Utility.GetMd5(userID + imei + androidID + FishConfig.Instance.m_FishUrl.getCodeMd5);
        var asked = Ask($"{ServerSetting.Instance.Website}/api/normal/active?userID={userID}&imei={Escape(imei)}&androidid={Escape(androidID)}"
            + $"&oaid={Escape(oaid)}&channelID={ChannelInfo.ID}&channelCode={ChannelInfo.Code}&token={token}");
        yield return Wait.For(asked);
        LogMgr.Log("AccountActive" + asked.GetAwaiter().GetResult().Error);
    }

    private static string Escape(string text) => Uri.EscapeDataString(text);

    private static Task<WebReply> Ask(string address) => RunningClient.Current.Host.Web.Get(address, m_Patience);
}
