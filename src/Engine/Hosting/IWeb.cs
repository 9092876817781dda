namespace Dorvane.Engine.Hosting;

/// <summary>
/// Sends requests to web servers. Nothing throws: if a request fails or takes longer than its time limit, the reply
/// contains an error.
/// </summary>
public interface IWeb
{
    Task<WebReply> Get(Uri address, TimeSpan patience);

    /// <summary>
    /// Requests an address given as text. If it isn't a valid web address, the reply contains an error.
    /// </summary>
    Task<WebReply> Get(string address, TimeSpan patience) =>
        WebAddress.TryRead(address, out var uri)
            ? Get(uri, patience)
            : Task.FromResult(WebReply.Failed("this is no web address"));

    Task<WebReply> Post(Uri address, IReadOnlyDictionary<string, string> form, TimeSpan patience);
}
