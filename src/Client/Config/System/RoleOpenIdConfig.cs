namespace Dorvane.Client.Config;

public sealed class RoleOpenIdConfig
{
    /// <summary>Hours for which a chat app's log-on is remembered.</summary>
    public uint saveTime;
}
