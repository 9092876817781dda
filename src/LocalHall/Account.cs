namespace Dorvane.LocalHall;

/// <summary>How a player gets in.</summary>
public sealed class Account
{
    public string Name { get; set; } = "";

    /// <summary>The three digests of the password.</summary>
    public uint[] Password { get; set; } = [];

    /// <summary>Another service opens it, though it has a password by now. Without a password nothing else does.</summary>
    public bool IsFromElsewhere { get; set; }

    /// <summary>0 for none.</summary>
    public ulong Phone { get; set; }

    /// <summary>With it he comes back after a lost link. 0 before he was ever in.</summary>
    public uint Key { get; set; }

    /// <summary>Seconds since 1970; until then he stays outside.</summary>
    public long FrozenUntil { get; set; }

    /// <summary>A bit for each kind of cannon that he may use, from the second bit on. Everybody has the first.</summary>
    public uint Cannons { get; set; } = 0b10;
}
