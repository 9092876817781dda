namespace Dorvane.LocalHall;

/// <summary>How a player gets in.</summary>
public sealed class Account
{
    public string Name { get; set; } = "";

    /// <summary>The three digests of the password.</summary>
    public uint[] Password { get; set; } = [];

    /// <summary>With these his devices come in: each that he proved his phone on has one of its own. A new password ends them all.</summary>
    public List<uint[]> Keys { get; } = [];

    /// <summary>What he was called as a guest, until he has been in by his new name: the device may never have heard that he has it.</summary>
    public string GuestName { get; set; } = "";

    /// <summary>The digests that he had then, until he has been in by his new name or takes another password.</summary>
    public uint[] GuestPassword { get; set; } = [];

    /// <summary>The device that he came from last, and when, in seconds since 1970.</summary>
    public string Device { get; set; } = "";

    public long LastLogOn { get; set; }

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

    /// <summary>Whether these digests are those of his password, or of a device of his.</summary>
    public bool IsOpenedBy(uint[] password) => Keys.Append(Password).Append(GuestPassword).Any(own => own.AsSpan().SequenceEqual(password));

    public void ChangePassword(params uint[] password)
    {
        Keys.Clear();
        (Password, GuestPassword) = (password, []);
    }
}
