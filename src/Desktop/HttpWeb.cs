using System.Net;
using Dorvane.Engine.Hosting;

namespace Dorvane.Desktop;

public sealed class HttpWeb : IWeb, IDisposable
{
    private const int LargestReply = 16 * 1024 * 1024;

    private readonly HttpClient m_Client = new(new SocketsHttpHandler { Proxy = new UsualProxy() }) { Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = LargestReply };

    public Task Servers { get; set; } = Task.CompletedTask;

    public Task<WebReply> Get(Uri address, TimeSpan patience) => Ask(stop => m_Client.GetAsync(address, stop), patience);

    public Task<WebReply> Post(Uri address, IReadOnlyDictionary<string, string> form, TimeSpan patience) =>
        Ask(stop => m_Client.PostAsync(address, new FormUrlEncodedContent(form), stop), patience);

    public void Dispose() => m_Client.Dispose();

    private async Task<WebReply> Ask(Func<CancellationToken, Task<HttpResponseMessage>> ask, TimeSpan patience)
    {
        using var stop = new CancellationTokenSource();
        try
        {
            // The time limit is for the reply. Our own servers may need longer than that to start.
            await Servers.ConfigureAwait(false);
            stop.CancelAfter(patience);
            using var reply = await ask(stop.Token).ConfigureAwait(false);
            var body = await reply.Content.ReadAsByteArrayAsync(stop.Token).ConfigureAwait(false);
            return new(body, reply.IsSuccessStatusCode ? null : $"{(int)reply.StatusCode} {reply.ReasonPhrase}");
        }
        catch (OperationCanceledException)
        {
            return WebReply.Failed("no answer in time");
        }
        catch (Exception fault)
        {
            // A server can make it fail in many ways: by sending us to a file, say.
            return WebReply.Failed(fault.Message);
        }
    }

    /// <summary>That of the system, but for servers on this machine: it would look for them on its own.</summary>
    private sealed class UsualProxy : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => HttpClient.DefaultProxy.Credentials;
            set => HttpClient.DefaultProxy.Credentials = value;
        }

        public Uri? GetProxy(Uri destination) => destination.IsLoopback ? null : HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
