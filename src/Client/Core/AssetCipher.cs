using System.Security.Cryptography;
using System.Text;

namespace Dorvane.Client.Core;

/// <summary>Locks the shipped tables: AES-256 in CBC mode. Blanks fill up a short key or vector text.</summary>
public sealed class AssetCipher(string key, string vector)
{
    private readonly byte[] m_Key = Fill(key, 32);
    private readonly byte[] m_Vector = Fill(vector, 16);

    /// <summary>With the texts that this build was made with.</summary>
    public static AssetCipher OfBuild { get; } = new(PublisherSettings.AssetKey, PublisherSettings.AssetVector);

    public byte[] Encrypt(ReadOnlySpan<byte> plain)
    {
        using var aes = MakeAes();
        return aes.EncryptCbc(plain, m_Vector);
    }

    /// <summary>Throws where the key is another or the content is damaged.</summary>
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
