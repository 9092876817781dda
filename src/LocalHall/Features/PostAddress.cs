namespace Dorvane.LocalHall.Features;

/// <summary>Where a player's prizes are sent.</summary>
internal sealed class PostAddress
{
    public string Name { get; set; } = "";

    public ulong Phone { get; set; }

    public string Address { get; set; } = "";
}
