using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;

namespace Dorvane.LocalHall.Web;

/// <summary>
/// The web site's HTTP server. The hall's features answer the requests, on the hall's thread. A path that none of them
/// knows returns 404.
/// </summary>
public sealed class WebSite : IDisposable
{
    private static readonly TimeSpan m_Patience = TimeSpan.FromSeconds(2);

    private readonly Hall m_Hall;
    private readonly WebApplication m_Site;

    /// <summary>
    /// Listens on <paramref name="port"/>, or on any free port if it is 0. Throws an IOException if the port is taken.
    /// </summary>
    public WebSite(Hall hall, ushort port = 0)
    {
        m_Hall = hall;
        // Without this argument, the site would watch every folder below the one where the game was started.
        var builder = WebApplication.CreateSlimBuilder(["--hostBuilder:reloadConfigOnChange=false"]);
        builder.Logging.ClearProviders();
        builder.WebHost.ConfigureKestrel(server =>
        {
            server.Listen(IPAddress.Loopback, port);
            // Limits the connections and soon closes idle ones, so that they don't keep others out or take up all the
            // files that the program may have open.
            server.Limits.MaxConcurrentConnections = 250;
            server.Limits.RequestHeadersTimeout = m_Patience;
            server.Limits.KeepAliveTimeout = m_Patience;
        });
        m_Site = builder.Build();
        m_Site.Run(Answer);
        m_Site.StartAsync().GetAwaiter().GetResult();
        var address = new Uri(m_Site.Urls.First());
        Port = (ushort)address.Port;
        hall.Log($"The web site answers on port {Port}.");
    }

    public ushort Port { get; }

    public void Dispose() => m_Site.DisposeAsync().AsTask().GetAwaiter().GetResult();

    private async Task Answer(HttpContext context)
    {
        var call = QuestionOf(context);
        // One of the hall's features answers with a text, or publishes a file under this path.
        string? text = null;
        byte[]? file = null;
        var answering = m_Hall.Do(() =>
        {
            text = m_Hall.Answer(call);
            if (text is null)
                file = m_Hall.Publish(call.Path.TrimStart('/'));
        });
        await answering.ConfigureAwait(false);

        if (file is not null)
        {
            await context.Response.BodyWriter.WriteAsync(file).ConfigureAwait(false);
            return;
        }
        if (text is null)
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        context.Response.ContentType = ContentTypeOf(text);
        await context.Response.WriteAsync(text).ConfigureAwait(false);
    }

    private static Question QuestionOf(HttpContext context)
    {
        var values = context.Request.Query.ToDictionary(
            static value => value.Key,
            static value => value.Value.ToString(),
            StringComparer.OrdinalIgnoreCase
        );
        return new(context.Request.Path, values, context.Connection.RemoteIpAddress!)
        {
            Site = $"http://{context.Request.Host}",
        };
    }

    /// <summary>Tells by its first character whether a text is a page, JSON or plain text.</summary>
    private static string ContentTypeOf(string text) =>
        text.AsSpan().TrimStart() switch
        {
            ['<', ..] => "text/html; charset=utf-8",
            ['{' or '[', ..] => "application/json; charset=utf-8",
            _ => "text/plain; charset=utf-8",
        };
}
