using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall;

/// <summary>One player: how he gets in, and all that the hall tells him of himself.</summary>
public sealed class Account
{
    public string Name { get; set; } = "";

    /// <summary>The three digests of the password.</summary>
    public uint[] Password { get; set; } = [];

    public ulong Phone { get; set; }

    /// <summary>Seconds since 1970; until then he stays outside.</summary>
    public long FrozenUntil { get; set; }

    public tagRoleInfo Role { get; set; } = new();
}
