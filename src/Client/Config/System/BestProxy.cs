using System.Net.Sockets;
using Dorvane.Client.Net;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Config;

/// <summary>
/// Asks the web site how to reach the servers, and for the settings that it sends to all clients. If no answer comes,
/// the game continues without them.
/// </summary>
public static class BestProxy
{
    private const int Channel = 3;
    private const string Http = "http://";

    public static IEnumerable<Wait> EnumBestProxyServer()
    {
        var setting = ServerSetting.Instance;
        var names = HostNames.Instance;
        setting.WeixinLogon = false;
        names.EnumBestProxyCompleted = false;
        try
        {
            var request = WebCall.Ask($"/api/normal/bestproxy?channelID={Channel}");
            yield return Wait.For(request);
            // Both stay like this unless the answer sets them.
            names.BestDomainPrefix = "";
            names.EnableTaijidun = false;
            var answer = request.GetAwaiter().GetResult();
            Apply(answer.Data);

            // If the answer has turned the security service on, replaces the web site's host name with an address. With
            // https the name must stay: the certificate is valid only for that.
            if (names.EnableTaijidun && setting.Website.StartsWith(Http, StringComparison.Ordinal))
            {
                var host = setting.Website[Http.Length..];
                var search = Task.Run(() => FindSiteUrl(host));
                yield return Wait.For(search);
                if (search.GetAwaiter().GetResult() is { } url)
                    setting.Website = url;
                LogMgr.Log(setting.Website);
            }
        }
        finally
        {
            names.EnumBestProxyCompleted = true;
        }
    }

    private static void Apply(WebData answer)
    {
        if (answer.ToObject() is not { } settings)
            return;
        var setting = ServerSetting.Instance;
        var names = HostNames.Instance;
        setting.ServerConfig = settings;
        if (answer["gameConfig"] is { IsThere: true } games)
        {
            var decoded = Base64.DecodeBase64(games.Text);
            setting.gameConfig = WebData.Parse(decoded).ToObject();
        }
        names.BestDomainPrefix = answer["prefix"].Text;
        names.EnableTaijidun = answer["enableTaijidun"].Text == "1";
        setting.WeixinLogon = answer["weixinLogon"].Text == "1";
    }

    /// <summary>
    /// The URL of a web site by its host's address, as "http://address:port"; null if the host can't be resolved.
    /// </summary>
    private static string? FindSiteUrl(string host)
    {
        try
        {
            ushort port = 80;
            var address = HostNames.Instance.GetHostAddresses(host, ref port, HostNames.Tcp);
            return $"{Http}{address}:{port}";
        }
        catch (SocketException)
        {
            return null;
        }
    }
}
