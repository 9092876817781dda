using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Dorvane.Engine.Drawing;

/// <summary>A flat drawing as a body that can be bent and lit: its motions, a fine and a coarse mesh, colours and normals.</summary>
public sealed class Relief
{
    /// <summary>Raise it whenever something else is written: all reliefs are then baked again.</summary>
    public const int Version = 1;

    public required ReliefMotion Motion { get; init; }

    public required ReliefMesh Fine { get; init; }

    /// <summary>For machines without a graphics card.</summary>
    public required ReliefMesh Coarse { get; init; }

    /// <summary>Red, green, blue, alpha; premultiplied. Falling sizes down to one pixel, each half of the one before.</summary>
    public required IReadOnlyList<ReliefPicture<byte>> Colours { get; set; }

    /// <summary>
    /// x (to the picture's right) and y (up) of each unit vector; z is what is missing to 1. Bytes would make highlights grainy;
    /// half the colours' size is enough.
    /// </summary>
    public required IReadOnlyList<ReliefPicture<Half>> Normals { get; set; }

    /// <summary>Drops the pictures once they are on the graphics card: they are large.</summary>
    public void Forget() => (Colours, Normals) = ([], []);

    public void Write(Stream stream)
    {
        using var packed = new ZLibStream(stream, CompressionLevel.Optimal, leaveOpen: true);
        using var writer = new BinaryWriter(packed);
        writer.Write(Version);
        WriteAll(writer, [Motion.Swim]);
        WriteAll(writer, Motion.Joints);
        WriteAll(writer, [Motion.Taunt, Motion.Attack, Motion.Death]);
        foreach (var mesh in (ReadOnlySpan<ReliefMesh>)[Fine, Coarse])
        {
            WriteAll(writer, mesh.Corners);
            WriteAll(writer, mesh.Indices);
        }

        // Smallest first: who needs no big ones stops reading early.
        writer.Write(Colours.Count);
        for (var i = Colours.Count - 1; i >= 0; i--)
        {
            Write(writer, Colours[i]);
            if (i < Normals.Count)
                Write(writer, Normals[i]);
        }
    }

    /// <param name="skip">Leaves out that many of the largest sizes: each saves three quarters of the memory.</param>
    public static Relief Read(Stream stream, int skip = 0)
    {
        using var reader = new BinaryReader(new ZLibStream(stream, CompressionMode.Decompress));
        if (reader.ReadInt32() != Version)
            throw new InvalidDataException("A relief of another version");

        var swim = ReadAll<ReliefSwim>(reader)[0];
        var joints = ReadAll<ReliefJoint>(reader);
        var gestures = ReadAll<ReliefGesture>(reader);
        var fine = new ReliefMesh(ReadAll<ReliefCorner>(reader), ReadAll<ushort>(reader));
        var coarse = new ReliefMesh(ReadAll<ReliefCorner>(reader), ReadAll<ushort>(reader));

        var (colours, normals) = (new List<ReliefPicture<byte>>(), new List<ReliefPicture<Half>>());
        for (var left = reader.ReadInt32(); left > skip; left--)
        {
            colours.Insert(0, Read<byte>(reader));
            if (colours.Count > 1)
                normals.Insert(0, Read<Half>(reader));
        }
        return new()
        {
            Motion = new(swim, joints, gestures[0], gestures[1], gestures[2]),
            Fine = fine,
            Coarse = coarse,
            Colours = colours,
            Normals = normals,
        };
    }

    private static void Write<T>(BinaryWriter writer, ReliefPicture<T> picture) where T : unmanaged
    {
        writer.Write(picture.Width);
        writer.Write(picture.Height);
        WriteAll(writer, picture.Values);
    }

    private static void WriteAll<T>(BinaryWriter writer, T[] values) where T : unmanaged
    {
        writer.Write(values.Length);
        writer.Write(MemoryMarshal.AsBytes<T>(values));
    }

    private static ReliefPicture<T> Read<T>(BinaryReader reader) where T : unmanaged =>
        new(reader.ReadInt32(), reader.ReadInt32(), ReadAll<T>(reader));

    private static T[] ReadAll<T>(BinaryReader reader) where T : unmanaged
    {
        var values = new T[reader.ReadInt32()];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }
}

/// <param name="Values">The top row first.</param>
public sealed record ReliefPicture<T>(int Width, int Height, T[] Values) where T : unmanaged;
