using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Log-on with the chat app: the app returns a code, and the web site returns the account that the code stands for.
/// </summary>
public static class ChatAppLogon
{
    /// <summary>
    /// Logs the player on. If he is logged on already, his chat app account is bound to his account here instead.
    /// </summary>
    public static IEnumerable<Wait> OnWXRegOrLogin(string code)
    {
        var request = WebCall.Ask(
            $"/api/normal/wechatuserinfo?code={code}&channelID={ChannelInfo.ID}&appID={SDKMgr.Instance.PACKAGE_NAME}"
        );
        yield return Wait.For(request);
        var answer = request.GetAwaiter().GetResult();
        if (Read(answer) is not { } player)
            yield break;

        var userID = PlayerRole.Instance.RoleMe.GetUserID();
        var isLoggedOn = userID != 0;
        if (isLoggedOn)
            Bind(userID, player);
        else
            LogonRuntime.LogonLogic?.OnHandleLogonResult(player.OpenID, "");
        ChatAppFile.Write(player.OpenID);
        GlobalHallUIMgr.Instance.nickname = player.Nickname;

        var download = WebCall.Fetch(player.Picture);
        yield return Wait.For(download);
        var picture = download.GetAwaiter().GetResult();
        if (picture.Error is null)
            RuntimeInfo.Instance.SaveLocalFile("headTexture.png", picture.Body);
    }

    /// <summary>
    /// Binds the chat app to the account of a player who is logged on. On a device without the app, a test build binds
    /// its development account itself: <see cref="NativeInterface.WeiXinLogin"/> would try to log on with that account
    /// instead.
    /// </summary>
    public static void AskToBind()
    {
        if (SDKMgr.Instance.AndroidObj is not null || !ServerSetting.Instance.IS_TEST)
        {
            NativeInterface.WeiXinLogin();
            return;
        }
        var me = PlayerRole.Instance.RoleMe;
        Bind(me.GetUserID(), new(PublisherSettings.DevelopmentOpenID, me.GetNickName(), Picture: ""));
    }

    private static void Bind(uint userID, Player player)
    {
        var cmd = new CL_Pkt_BindWeixinAccount
        {
            dwUserID = userID,
            nickname = player.Nickname,
            openid = player.OpenID,
        };
        NetServices.Instance.Send(NetCmdType.CL_BindWeixinAccount, cmd);
    }

    private static Player? Read(WebAnswer answer)
    {
        var data = answer["data"];
        if (answer["Status"].Text != "1" || data["openid"].Text is not { Length: > 0 } id)
            return null;
        return new(id, data["nickname"].Text, data["headimgurl"].Text);
    }

    private sealed record Player(string OpenID, string Nickname, string Picture);
}
