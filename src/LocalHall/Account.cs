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

    /// <summary>A bit for each kind of cannon that he may use, from the second bit on. Everybody has the first two.</summary>
    public uint Cannons { get; set; } = 0b110;

    public tagRoleInfo Role { get; set; } = new();
}
