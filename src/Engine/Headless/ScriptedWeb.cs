using Dorvane.Engine.Hosting;

namespace Dorvane.Engine.Headless;

/// <summary>Answers as the test says; by default nobody is there.</summary>
public sealed class ScriptedWeb : IWeb
{
    /// <summary>Every address asked for, oldest first.</summary>
    public List<Uri> Asked { get; } = [];

    public Func<Uri, WebReply> Answer { get; set; } = _ => WebReply.Failed("no network");

    public Task<WebReply> Get(Uri address, TimeSpan patience)
    {
        Asked.Add(address);
        return Task.FromResult(Answer(address));
    }

    public Task<WebReply> Post(Uri address, IReadOnlyDictionary<string, string> form, TimeSpan patience) => Get(address, patience);
}
