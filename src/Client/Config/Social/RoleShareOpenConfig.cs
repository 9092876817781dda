namespace Dorvane.Client.Config;

public sealed class RoleShareOpenConfig
{
    /// <summary>The least win that players are offered to show to friends.</summary>
    public uint minGlod;
}
