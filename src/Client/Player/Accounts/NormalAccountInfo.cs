using Dorvane.Client.Platform;

namespace Dorvane.Client.Player;

/// <summary>An account's name and the digests of its password. The digests are 0 if the password isn't known.</summary>
public readonly record struct NormalAccountInfo(string UID, uint CRC1, uint CRC2, uint CRC3)
{
    public NormalAccountInfo()
        : this("", 0, 0, 0) { }

    /// <summary>Whether the digests are known, so that the player can log on without entering his password.</summary>
    public bool HasPassword => CRC1 != 0 && CRC2 != 0 && CRC3 != 0;

    public static NormalAccountInfo Of(string name, string password)
    {
        NativeInterface.ComputeCrc(name, password, out var crc1, out var crc2, out var crc3);
        return new(name, crc1, crc2, crc3);
    }
}
