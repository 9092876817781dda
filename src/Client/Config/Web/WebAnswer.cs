using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Config;

/// <summary>What a web site answered. After a failure, and where it is no JSON, its data are empty.</summary>
public sealed class WebAnswer(WebReply reply)
{
    private WebData? m_Data;

    /// <summary>Null when an answer came.</summary>
    public string? Error => reply.Error;

    public byte[] Body => reply.Body;

    public string Text => reply.Text;

    public WebData Data => m_Data ??= Error is null ? WebData.Parse(Text) : default;

    public WebData this[string name] => Data[name];
}
