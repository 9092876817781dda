using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>What the records of the path file have in common.</summary>
internal static class PathFileParts
{
    /// <summary>Refuses a count that the rest of the file cannot hold, before memory is taken for it.</summary>
    public static int Fitting(this BinaryReader file, int count, int bytes) =>
        count >= 0 && (long)count * bytes <= file.BaseStream.Length - file.BaseStream.Position
            ? count
            : throw new InvalidDataException($"The path file speaks of {count} entries at {file.BaseStream.Position}, and ends before.");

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
