using System.Net.Sockets;
using System.Text.Json;
using System.Text.Json.Nodes;
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Config;

/// <summary>Asks the web site how to reach the servers, and for the settings that it pushes. The game goes on without an answer, too.</summary>
public static class BestProxy
{
    private const int Channel = 3;
    private const string Http = "http://";

    private static readonly TimeSpan m_Patience = TimeSpan.FromSeconds(10);

    public static IEnumerable<Wait> EnumBestProxyServer()
    {
        var (setting, names) = (ServerSetting.Instance, HostNames.Instance);
        (setting.WeixinLogon, names.EnumBestProxyCompleted) = (false, false);
        try
        {
            var text = $"{setting.Website}/api/normal/bestproxy?channelID={Channel}";
            LogMgr.Log(text);
            var request = RunningClient.Current.Host.Web.Get(text, m_Patience);
            yield return Wait.For(request);
            var reply = request.GetAwaiter().GetResult();
            // The answer itself may hold keys and stays out of the log.
            LogMgr.Log(reply.Error ?? "The web site has answered.");
            (names.BestDomainPrefix, names.EnableTaijidun) = ("", false);
            if (reply.Error is null && Read(reply.Text) is { } answer)
                Apply(answer);

            // An https root must keep its name: the certificate belongs to that.
            if (names.EnableTaijidun && setting.Website.StartsWith(Http, StringComparison.Ordinal))
            {
                var search = Task.Run(() => FindRoot(setting.Website[Http.Length..]));
                yield return Wait.For(search);
                setting.Website = search.GetAwaiter().GetResult() ?? setting.Website;
                LogMgr.Log(setting.Website);
            }
        }
        finally
        {
            names.EnumBestProxyCompleted = true;
        }
    }

    private static void Apply(JsonObject answer)
    {
        var (setting, names) = (ServerSetting.Instance, HostNames.Instance);
        setting.ServerConfig = answer;
        if (answer["gameConfig"]?.ToString() is { } games)
            setting.gameConfig = Read(Base64.DecodeBase64(games));
        names.BestDomainPrefix = answer["prefix"]?.ToString() ?? "";
        names.EnableTaijidun = IsOn(answer, "enableTaijidun");
        setting.WeixinLogon = IsOn(answer, "weixinLogon");
    }

    /// <summary>Texts and numbers both occur.</summary>
    private static bool IsOn(JsonObject answer, string name) => answer[name]?.ToString() == "1";

    private static JsonObject? Read(string text)
    {
        try
        {
            return JsonNode.Parse(text) as JsonObject;
        }
        catch (JsonException fault)
        {
            LogMgr.Log(fault.Message);
            return null;
        }
    }

    /// <summary>Null where the name leads nowhere.</summary>
    private static string? FindRoot(string host)
    {
        try
        {
            ushort port = 80;
            return $"{Http}{HostNames.Instance.GetHostAddresses(host, ref port, HostNames.Tcp)}:{port}";
        }
        catch (SocketException)
        {
            return null;
        }
    }
}
