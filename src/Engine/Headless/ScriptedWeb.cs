using Dorvane.Engine.Hosting;

namespace Dorvane.Engine.Headless;

/// <summary>Web access for tests: <see cref="Answer"/> returns the replies. By default every request fails.</summary>
public sealed class ScriptedWeb : IWeb
{
    /// <summary>All requested addresses, oldest first.</summary>
    public List<Uri> Asked { get; } = [];

    public Func<Uri, WebReply> Answer { get; set; } = _ => WebReply.Failed("no network");

    public Task<WebReply> Get(Uri address, TimeSpan patience)
    {
        Asked.Add(address);
        return Task.FromResult(Answer(address));
    }

    public Task<WebReply> Post(Uri address, IReadOnlyDictionary<string, string> form, TimeSpan patience) =>
        Get(address, patience);
}
