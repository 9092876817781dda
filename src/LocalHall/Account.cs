namespace Dorvane.LocalHall;

/// <summary>A player's log-on data: name, password, devices and phone.</summary>
public sealed class Account
{
    public string Name { get; set; } = "";

    /// <summary>The three digests of the password; empty if the account has none.</summary>
    public uint[] Password { get; set; } = [];

    /// <summary>
    /// Further password digests that open the account: each device on which the player logs on with a phone code may
    /// add a set of its own. Only the newest sets are kept, and <see cref="ChangePassword"/> removes them all.
    /// </summary>
    public List<uint[]> Keys { get; } = [];

    /// <summary>
    /// The player's former account name, if he was a guest. It stays valid until he logs on by his new name, since his
    /// device may never have learnt that the new name was accepted.
    /// </summary>
    public string GuestName { get; set; } = "";

    /// <summary>
    /// The guest account's password digests. They stay valid until the player logs on by his new name or changes his
    /// password.
    /// </summary>
    public uint[] GuestPassword { get; set; } = [];

    /// <summary>
    /// ID of the device that the player last logged on from. Log-ons without a device ID don't change it.
    /// </summary>
    public string Device { get; set; } = "";

    /// <summary>Seconds since 1970.</summary>
    public long LastLogOn { get; set; }

    /// <summary>
    /// True if the player may log on through another service, such as a chat app, although the account has a password.
    /// Without a password he always may.
    /// </summary>
    public bool IsFromElsewhere { get; set; }

    /// <summary>Whether the player may log on through another service.</summary>
    public bool IsOpenToServices => Password.Length == 0 || IsFromElsewhere;

    /// <summary>The verified phone number; 0 if there is none.</summary>
    public ulong Phone { get; set; }

    /// <summary>
    /// With this key the client reconnects after a lost connection. 0 if the player has never been in the hall, or has
    /// to log on again.
    /// </summary>
    public uint Key { get; set; }

    /// <summary>Seconds since 1970. Until then the player can't log on.</summary>
    public long FrozenUntil { get; set; }

    /// <summary>
    /// The cannons that the player may use: bit 1 is the first kind, bit 2 the second one, and so on. Everybody has the
    /// first.
    /// </summary>
    public uint Cannons { get; set; } = 0b10;

    /// <summary>
    /// True if these digests are those of the password, of the former guest password, or of one of the player's
    /// devices.
    /// </summary>
    public bool IsOpenedBy(uint[] password)
    {
        return IsSame(Password) || IsSame(GuestPassword) || Keys.Exists(IsSame);

        bool IsSame(uint[] own) => own.AsSpan().SequenceEqual(password);
    }

    public void ChangePassword(params uint[] password)
    {
        Keys.Clear();
        Password = password;
        GuestPassword = [];
    }
}
