using System.Numerics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Dorvane.Client.Core;

/// <summary>Numbers as commands and files hold them.</summary>
public static partial class Utility
{
    /// <summary>An angle between -90 and 90 degrees, as a shot carries it.</summary>
    public static short FloatToShort(float f) => (short)(f / 90 * short.MaxValue);

    public static float ShortToFlaot(short s) => s * ConstValue.InvShortMaxValue * 90;

    /// <summary>Four bytes of a slow-down: how slow, and the seconds of its three phases.</summary>
    public static void ReductionToFloat(byte scl, byte d1, byte d2, byte d3, out float fscl, Span<float> duration)
    {
        fscl = scl * ConstValue.INV255;
        (duration[0], duration[1], duration[2]) = (d1 * 0.1f, d2 * 0.1f, d3 * 0.1f);
    }

    public static Vector3 ReadVec3(BinaryReader br) => new(br.ReadSingle(), br.ReadSingle(), br.ReadSingle());

    public static Vector4 ReadVec4(BinaryReader br) => new(br.ReadSingle(), br.ReadSingle(), br.ReadSingle(), br.ReadSingle());

    public static Quaternion ReadQuaternion(BinaryReader br) => ReadVec4(br).AsQuaternion();

    /// <summary>The file's matrices multiply columns; ours multiply rows.</summary>
    public static Matrix4x4 ReadMatrix4x4(BinaryReader br)
    {
        var values = new float[16];
        for (var i = 0; i < values.Length; i++)
            values[i] = br.ReadSingle();
        return Matrix4x4.Transpose(MemoryMarshal.Cast<float, Matrix4x4>(values)[0]);
    }

    /// <summary>Up to the first zero character.</summary>
    public static string CharToString(char[] chars)
    {
        var end = Array.IndexOf(chars, '\0');
        return new(chars, 0, end < 0 ? chars.Length : end);
    }

    /// <summary>What an encrypted asset holds. Null where it is damaged or encrypted with another key.</summary>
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

    /// <summary>Removes an item at once by moving the last into its place.</summary>
    public static void ListRemoveAt<T>(List<T> list, int idx)
    {
        list[idx] = list[^1];
        list.RemoveAt(list.Count - 1);
    }
}
