using System.Text;

namespace Dorvane.Engine.Hosting;

/// <summary>Error is null when the server answered with success.</summary>
public sealed record WebReply(byte[] Body, string? Error = null)
{
    /// <summary>Without the mark that some servers put before it.</summary>
    public string Text => Encoding.UTF8.GetString(Body).TrimStart('\uFEFF');

    public static WebReply Failed(string error) => new([], error);
}
