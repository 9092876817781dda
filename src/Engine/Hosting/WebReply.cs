using System.Text;

namespace Dorvane.Engine.Hosting;

/// <summary>Error is null when the server answered with success.</summary>
public sealed record WebReply(byte[] Body, string? Error = null)
{
    public string Text => Encoding.UTF8.GetString(Body);

    public static WebReply Failed(string error) => new([], error);
}
