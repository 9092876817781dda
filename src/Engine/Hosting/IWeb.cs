namespace Dorvane.Engine.Hosting;

/// <summary>Requests to web servers. A refused, broken or late request is a reply too: nothing throws.</summary>
public interface IWeb
{
    Task<WebReply> Get(Uri address, TimeSpan patience);

    Task<WebReply> Post(Uri address, IReadOnlyDictionary<string, string> form, TimeSpan patience);
}
