namespace Dorvane.Client.LogOn;

/// <summary>What the player has entered while logging on by phone. Never saved.</summary>
public sealed class PhoneLogonData
{
    public ulong PhoneNumber { get; set; }

    /// <summary>The code from the text message.</summary>
    public uint Password { get; set; }

    public string NewPassword { get; set; } = "";

    public bool IsFirOrSec { get; set; }

    /// <summary>
    /// Phone number of a player who has forgotten his password. The server lists the accounts that are bound to it, and
    /// one of them gets <see cref="NewPassword"/>.
    /// </summary>
    public long TelPhone { get; set; }

    public uint CheckCode { get; set; }

    public uint dwUserID { get; set; }
}
