using System.Security.Cryptography;
using System.Text;

namespace Dorvane.Client.Core;

/// <summary>
/// Encrypts the game tables that are shipped with the program: AES-256 in CBC mode. A key or vector text that is too
/// short is filled up with spaces.
/// </summary>
public sealed class AssetCipher(string key, string vector)
{
    private readonly byte[] m_Key = Fill(key, 32);
    private readonly byte[] m_Vector = Fill(vector, 16);

    /// <summary>The cipher with the key and vector of this build.</summary>
    public static AssetCipher OfBuild { get; } = new(PublisherSettings.AssetKey, PublisherSettings.AssetVector);

    public byte[] Encrypt(ReadOnlySpan<byte> plain)
    {
        using var aes = MakeAes();
        return aes.EncryptCbc(plain, m_Vector);
    }

    /// <summary>
    /// Throws a CryptographicException if the content's length or end is damaged, and nearly always if it was encrypted
    /// with another key. Other damage isn't noticed.
    /// </summary>
    public byte[] Decrypt(ReadOnlySpan<byte> locked)
    {
        using var aes = MakeAes();
        return aes.DecryptCbc(locked, m_Vector);
    }

    private static byte[] Fill(string text, int length) => Encoding.UTF8.GetBytes(text.PadRight(length))[..length];

    private Aes MakeAes()
    {
        var aes = Aes.Create();
        aes.Key = m_Key;
        return aes;
    }
}
