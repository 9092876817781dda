using System.Text.Json;
using System.Text.Json.Nodes;
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.LogOn;

/// <summary>The chat app gives a code, the web site knows who it stands for.</summary>
public static class ChatAppLogon
{
    private static readonly TimeSpan m_Patience = TimeSpan.FromSeconds(20);

    /// <summary>Logs the player on; one who is in already gets the chat app bound to his account.</summary>
    public static IEnumerable<Wait> OnWXRegOrLogin(string code)
    {
        var address = $"{ServerSetting.Instance.Website}/api/normal/wechatuserinfo?code={Uri.EscapeDataString(code)}&channelID={ChannelInfo.ID}"
            + $"&appID={Uri.EscapeDataString(SDKMgr.Instance.PACKAGE_NAME)}";
        var asked = Get(address);
        yield return Wait.For(asked);
        if (Read(asked.GetAwaiter().GetResult()) is not { } player)
            yield break;

        var userID = PlayerRole.Instance.RoleMe.GetUserID();
        if (userID == 0)
            LogonRuntime.LogonLogic?.OnHandleLogonResult(player.OpenID, "");
        else
            Bind(userID, player);
        ChatAppFile.Write(player.OpenID);
        GlobalHallUIMgr.Instance.nickname = player.Nickname;

        var picture = Get(player.Picture);
        yield return Wait.For(picture);
        var reply = picture.GetAwaiter().GetResult();
        if (reply.Error is null)
            RuntimeInfo.Instance.SaveLocalFile("headTexture.png", reply.Body);
        else
            LogMgr.Log("No picture from the chat app: " + reply.Error);
    }

    private static Task<WebReply> Get(string address) => RunningClient.Current.Host.Web.Get(address, m_Patience);

    private static void Bind(uint userID, Player player)
    {
        var cmd = new CL_Pkt_BindWeixinAccount { dwUserID = userID, nickname = player.Nickname, openid = player.OpenID };
        NetServices.Instance.Send(NetCmdType.CL_BindWeixinAccount, cmd);
    }

    private static Player? Read(WebReply reply)
    {
        if (reply.Error is not null)
            return null;
        try
        {
            if (JsonNode.Parse(reply.Text) is not JsonObject answer || answer["Status"]?.ToString() != "1" || answer["data"] is not JsonObject data)
                return null;
            string Text(string name) => data[name]?.ToString() ?? "";
            return new(Text("openid"), Text("nickname"), Text("headimgurl"));
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private sealed record Player(string OpenID, string Nickname, string Picture);
}
