using System.Net;
using Dorvane.Engine.Hosting;

namespace Dorvane.Desktop;

public sealed class HttpWeb : IWeb, IDisposable
{
    private const int LargestReply = 16 * 1024 * 1024;

    private readonly HttpClient m_Client = new(new SocketsHttpHandler { Proxy = new UsualProxy() })
    {
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = LargestReply,
    };

    /// <summary>Completes when this computer's own servers are ready. Requests wait for it.</summary>
    public Task Servers { get; set; } = Task.CompletedTask;

    public Task<WebReply> Get(Uri address, TimeSpan patience) =>
        Request(stop => m_Client.GetAsync(address, stop), patience);

    public Task<WebReply> Post(Uri address, IReadOnlyDictionary<string, string> form, TimeSpan patience) =>
        Request(stop => m_Client.PostAsync(address, new FormUrlEncodedContent(form), stop), patience);

    public void Dispose() => m_Client.Dispose();

    private async Task<WebReply> Request(Func<CancellationToken, Task<HttpResponseMessage>> send, TimeSpan patience)
    {
        using var stop = new CancellationTokenSource();
        try
        {
            // Waits for our own servers before the time limit starts: it is for the reply, and they may need longer to
            // open.
            await Servers.ConfigureAwait(false);
            stop.CancelAfter(patience);
            using var reply = await send(stop.Token).ConfigureAwait(false);
            var body = await reply.Content.ReadAsByteArrayAsync(stop.Token).ConfigureAwait(false);
            var fault = reply.IsSuccessStatusCode ? null : $"{(int)reply.StatusCode} {reply.ReasonPhrase}";
            return new(body, fault);
        }
        catch (OperationCanceledException)
        {
            return WebReply.Failed("no answer in time");
        }
        catch (Exception fault)
        {
            // Catches everything, since a server can make a request fail in many ways, such as by redirecting it to a
            // "file:" address.
            return WebReply.Failed(fault.Message);
        }
    }

    /// <summary>
    /// The system's proxy, except for servers on this computer: the proxy would look for those on its own machine.
    /// </summary>
    private sealed class UsualProxy : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => HttpClient.DefaultProxy.Credentials;
            set => HttpClient.DefaultProxy.Credentials = value;
        }

        public Uri? GetProxy(Uri destination) =>
            destination.IsLoopback ? null : HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
