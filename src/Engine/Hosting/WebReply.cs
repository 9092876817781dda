using System.Text;

namespace Dorvane.Engine.Hosting;

/// <summary>The reply to a web request.</summary>
/// <param name="Error">Why the request failed; null if the server reported success.</param>
public sealed record WebReply(byte[] Body, string? Error = null)
{
    /// <summary>The body as text, without the byte order mark that some servers send.</summary>
    public string Text => Encoding.UTF8.GetString(Body).TrimStart('\uFEFF');

    public static WebReply Failed(string error) => new([], error);
}
