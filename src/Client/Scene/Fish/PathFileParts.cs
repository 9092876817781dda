using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>Reading and writing that the records of the path file share.</summary>
internal static class PathFileParts
{
    /// <summary>
    /// Returns <paramref name="count"/> if the rest of the file can hold that many entries; throws otherwise, before
    /// memory is allocated for them.
    /// </summary>
    /// <param name="bytes">Size of one entry.</param>
    public static int CheckedCount(this BinaryReader file, int count, int bytes)
    {
        var stream = file.BaseStream;
        if (count >= 0 && (long)count * bytes <= stream.Length - stream.Position)
            return count;

        throw new InvalidDataException(
            $"The path file speaks of {count} entries at {stream.Position}, and ends before."
        );
    }

    public static void Write(this BinaryWriter file, Vector3 value)
    {
        file.Write(value.X);
        file.Write(value.Y);
        file.Write(value.Z);
    }

    public static void Write(this BinaryWriter file, Quaternion value)
    {
        file.Write(new Vector3(value.X, value.Y, value.Z));
        file.Write(value.W);
    }
}
