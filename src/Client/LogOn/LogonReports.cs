using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.LogOn;

/// <summary>Reports log-ons and new accounts to the web site. The game doesn't wait for the replies.</summary>
internal static class LogonReports
{
    private const int MostTries = 4;

    private static Node World => RunningClient.Current.Stage.World;

    public static void SendToHttpServer() => SendToHttpServer(MostTries);

    /// <summary>Reports a new account, and the device on which it was created.</summary>
    public static void AccountActive(uint userID)
    {
        var imei = NativeInterface.GetDeviceIMEI();
        var androidID = NativeInterface.GetAndroidID();
        var oaid = NativeInterface.GetOAID();
        var token = Utility.GetMd5(userID + imei + androidID + FishConfig.Instance.m_FishUrl.getCodeMd5);
        FormattableString report =
            $"/api/normal/active?userID={userID}&imei={imei}&androidid={androidID}&oaid={oaid}&channelID={ChannelInfo.ID}&channelCode={ChannelInfo.Code}&token={token}";
        WebCall.Ask(World, report, static answer => LogMgr.Log("AccountActive" + answer.Error));
    }

    private static void SendToHttpServer(int tries) =>
        WebCall.Ask(
            World,
            $"/api/normal/channel?GameID={PlayerRole.Instance.RoleMe.GetGameID()}&channelID={ChannelInfo.ID}",
            answer =>
            {
                if (answer.Error is null)
                    return;
                LogMgr.Log("LogonToHttpServer error:" + answer.Error);
                if (tries > 1)
                    SendToHttpServer(tries - 1);
            }
        );
}
