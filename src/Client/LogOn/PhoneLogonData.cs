namespace Dorvane.Client.LogOn;

/// <summary>What the player has entered on the way in by phone. Never saved.</summary>
public sealed class PhoneLogonData
{
    public ulong PhoneNumber { get; set; }

    /// <summary>From the text message.</summary>
    public uint Password { get; set; }

    public string NewPassword { get; set; } = "";

    public bool IsFirOrSec { get; set; }

    /// <summary>Whose accounts are looked up, and one of them gets a new password.</summary>
    public long TelPhone { get; set; }

    public uint CheckCode { get; set; }

    public uint dwUserID { get; set; }
}
