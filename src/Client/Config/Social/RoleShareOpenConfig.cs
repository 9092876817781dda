namespace Dorvane.Client.Config;

public sealed class RoleShareOpenConfig
{
    /// <summary>
    /// When a player leaves a fish room where he has won at least this much gold, the client offers to share the win
    /// with friends.
    /// </summary>
    public uint minGlod;
}
