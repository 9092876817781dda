using System.Net;
using Dorvane.Client.Config;
using Dorvane.Engine.Hosting;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;

namespace Dorvane.LocalHall.Web;

/// <summary>The web site's answers to the client: what a start asks for. Every other address is unknown.</summary>
public sealed class WebSite : IDisposable
{
    private readonly WebApplication m_Site;

    /// <summary>Port 0 is any free one. Throws an IOException where the port is taken.</summary>
    public WebSite(IHost host, ushort port = 0)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.WebHost.ConfigureKestrel(server => server.Listen(IPAddress.Loopback, port));
        m_Site = builder.Build();
        m_Site.MapGet("/api/normal/bestproxy", () => Json(BestProxy));
        m_Site.MapGet("/api/notice/pushnews", () => Json("""{"data":[]}"""));
        m_Site.MapGet("/api/notice/horselamp", () => Json("""{"data":[]}"""));
        m_Site.MapGet("/api/notice/maintian", () => Json("[]"));
        m_Site.MapGet("/api/normal/getip", (HttpContext call) => call.Connection.RemoteIpAddress!.ToString());
        AccountPages.Map(m_Site, host);
        LobbyPages.Map(m_Site);
        m_Site.StartAsync().GetAwaiter().GetResult();
        Port = (ushort)new Uri(m_Site.Urls.First()).Port;
        host.Log($"The web site answers on port {Port}.");
    }

    public ushort Port { get; }

    /// <summary>How the client finds its servers, and the settings that all clients get.</summary>
    public string BestProxy { get; set; } = """{"prefix":"","enableTaijidun":"0","weixinLogon":"0","guest":"1"}""";

    public void Dispose() => m_Site.DisposeAsync().AsTask().GetAwaiter().GetResult();

    internal static IResult Json(string text) => Results.Text(text, "application/json");
}
