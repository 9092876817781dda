namespace Dorvane.Client.Config;

public sealed class RoleOpenIdConfig
{
    /// <summary>For how many hours the client remembers a log-on through a chat app.</summary>
    public uint saveTime;
}
