using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Config;

/// <summary>A web site's reply. Its data are empty if the request failed or the reply isn't JSON.</summary>
public sealed class WebAnswer(WebReply reply)
{
    private WebData? m_Data;

    /// <summary>Why the request failed; null if it succeeded.</summary>
    public string? Error => reply.Error;

    public byte[] Body => reply.Body;

    public string Text => reply.Text;

    public WebData Data => m_Data ??= Parse();

    public WebData this[string name] => Data[name];

    private WebData Parse() => Error is null ? WebData.Parse(Text) : default;
}
