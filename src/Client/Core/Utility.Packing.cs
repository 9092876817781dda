using System.Numerics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Dorvane.Client.Core;

/// <summary>Converts values from and to the form that they have in commands and files.</summary>
public static partial class Utility
{
    /// <summary>Packs an angle between -90 and 90 degrees for a command: 32767 is 90 degrees.</summary>
    public static short FloatToShort(float f) => (short)(f / 90 * short.MaxValue);

    public static float ShortToFlaot(short s) => s * ConstValue.InvShortMaxValue * 90;

    /// <summary>
    /// Unpacks the slow-down of a fish: its speed (255 is full speed) and the durations of its three phases (tenths of
    /// a second).
    /// </summary>
    public static void ReductionToFloat(byte scl, byte d1, byte d2, byte d3, out float fscl, Span<float> duration)
    {
        fscl = scl * ConstValue.INV255;
        duration[0] = d1 * 0.1f;
        duration[1] = d2 * 0.1f;
        duration[2] = d3 * 0.1f;
    }

    public static Vector3 ReadVec3(BinaryReader br) => new(br.ReadSingle(), br.ReadSingle(), br.ReadSingle());

    public static Vector4 ReadVec4(BinaryReader br) =>
        new(br.ReadSingle(), br.ReadSingle(), br.ReadSingle(), br.ReadSingle());

    public static Quaternion ReadQuaternion(BinaryReader br) => ReadVec4(br).AsQuaternion();

    /// <summary>
    /// Reads a matrix and transposes it: those in files are meant for column vectors, ours for row vectors.
    /// </summary>
    public static Matrix4x4 ReadMatrix4x4(BinaryReader br)
    {
        var values = new float[16];
        for (var i = 0; i < values.Length; i++)
            values[i] = br.ReadSingle();

        var matrix = MemoryMarshal.Cast<float, Matrix4x4>(values)[0];
        return Matrix4x4.Transpose(matrix);
    }

    /// <summary>The text before the first zero character, or all characters if there is none.</summary>
    public static string CharToString(char[] chars)
    {
        var end = Array.IndexOf(chars, '\0');
        return new(chars, 0, end < 0 ? chars.Length : end);
    }

    /// <summary>
    /// Decrypts an asset. Null if <see cref="AssetCipher.Decrypt"/> detects damage or a wrong key, which it can't in
    /// every case.
    /// </summary>
    public static byte[]? UnAesByte(TextAsset ta)
    {
        try
        {
            return AssetCipher.OfBuild.Decrypt(ta.Bytes);
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    /// <summary>
    /// Removes an item without shifting the others: the last item takes its position, so the order changes.
    /// </summary>
    public static void ListRemoveAt<T>(List<T> list, int idx)
    {
        list[idx] = list[^1];
        list.RemoveAt(list.Count - 1);
    }
}
