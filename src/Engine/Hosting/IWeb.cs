namespace Dorvane.Engine.Hosting;

/// <summary>Requests to web servers. A refused, broken or late request is a reply too: nothing throws.</summary>
public interface IWeb
{
    Task<WebReply> Get(Uri address, TimeSpan patience);

    /// <summary>What is no web address fails like one that nobody answers.</summary>
    Task<WebReply> Get(string address, TimeSpan patience) =>
        WebAddress.TryRead(address, out var uri) ? Get(uri, patience) : Task.FromResult(WebReply.Failed("this is no web address"));

    Task<WebReply> Post(Uri address, IReadOnlyDictionary<string, string> form, TimeSpan patience);
}
