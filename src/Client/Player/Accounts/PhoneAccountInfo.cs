namespace Dorvane.Client.Player;

/// <summary>A phone number, 0 if there is none, and the digests of its password.</summary>
public readonly record struct PhoneAccountInfo(ulong PhoneNumber, uint phoneCRC1, uint phoneCRC2, uint phoneCRC3)
{
    public bool HasPassword => phoneCRC1 != 0 && phoneCRC2 != 0 && phoneCRC3 != 0;
}
