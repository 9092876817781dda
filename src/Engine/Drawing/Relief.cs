using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Dorvane.Engine.Drawing;

/// <summary>
/// A creature's body, made from a flat drawing, that can be bent and lit: its motions, a fine and a coarse mesh,
/// colours and normals.
/// </summary>
public sealed class Relief
{
    /// <summary>
    /// Version of the file format. Increase it whenever <see cref="Write(Stream)"/> writes something else: all reliefs
    /// are then baked again.
    /// </summary>
    public const int Version = 2;

    public required ReliefMotion Motion { get; init; }

    public required ReliefMesh Fine { get; init; }

    /// <summary>The mesh for machines without a graphics card.</summary>
    public required ReliefMesh Coarse { get; init; }

    /// <summary>
    /// Colour texture with its mipmaps, as premultiplied RGBA: the largest first, each half the size of the one before,
    /// down to one pixel.
    /// </summary>
    public required IReadOnlyList<ReliefPicture<byte>> Colours { get; set; }

    /// <summary>
    /// Normal map with its mipmaps, half as large as <see cref="Colours"/>, which is enough. It holds x (to the
    /// picture's right) and y (up) of each unit vector; the shader computes z. The values have 16 bits, since bytes
    /// would make highlights grainy.
    /// </summary>
    public required IReadOnlyList<ReliefPicture<Half>> Normals { get; set; }

    /// <summary>Releases the textures once they are on the graphics card, since they are large.</summary>
    public void Forget()
    {
        Colours = [];
        Normals = [];
    }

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

        // Writes the smallest textures first, so that a reader that doesn't need the large ones can stop early.
        writer.Write(Colours.Count);
        for (var i = Colours.Count - 1; i >= 0; i--)
        {
            Write(writer, Colours[i]);
            if (i < Normals.Count)
                Write(writer, Normals[i]);
        }
    }

    /// <param name="skip">How many of the largest mipmap levels to leave out: each saves three quarters of the
    /// remaining memory.</param>
    public static Relief Read(Stream stream, int skip = 0)
    {
        using var packed = new ZLibStream(stream, CompressionMode.Decompress);
        using var reader = new BinaryReader(packed);
        var version = reader.ReadInt32();
        if (version != Version)
            throw new InvalidDataException("A relief of another version");

        var swim = ReadAll<ReliefSwim>(reader)[0];
        var joints = ReadAll<ReliefJoint>(reader);
        var gestures = ReadAll<ReliefGesture>(reader);
        var fine = ReadMesh(reader);
        var coarse = ReadMesh(reader);

        var colours = new List<ReliefPicture<byte>>();
        var normals = new List<ReliefPicture<Half>>();
        var levels = reader.ReadInt32() - skip;
        for (var i = 0; i < levels; i++)
        {
            // The smallest level comes first in the file.
            colours.Insert(0, Read<byte>(reader));
            // Normals have half the width and height of the colours, so the smallest level, a single pixel, has none.
            var isSmallest = i == 0;
            if (!isSmallest)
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

    private static void Write<T>(BinaryWriter writer, ReliefPicture<T> picture)
        where T : unmanaged
    {
        writer.Write(picture.Width);
        writer.Write(picture.Height);
        WriteAll(writer, picture.Values);
    }

    private static void WriteAll<T>(BinaryWriter writer, T[] values)
        where T : unmanaged
    {
        writer.Write(values.Length);
        writer.Write(MemoryMarshal.AsBytes<T>(values));
    }

    private static ReliefMesh ReadMesh(BinaryReader reader)
    {
        var corners = ReadAll<ReliefCorner>(reader);
        var indices = ReadAll<ushort>(reader);
        return new(corners, indices);
    }

    private static ReliefPicture<T> Read<T>(BinaryReader reader)
        where T : unmanaged
    {
        var width = reader.ReadInt32();
        var height = reader.ReadInt32();
        var values = ReadAll<T>(reader);
        return new(width, height, values);
    }

    private static T[] ReadAll<T>(BinaryReader reader)
        where T : unmanaged
    {
        var values = new T[reader.ReadInt32()];
        var bytes = MemoryMarshal.AsBytes(values.AsSpan());
        reader.BaseStream.ReadExactly(bytes);
        return values;
    }
}

/// <param name="Values">The pixels, row by row from the top.</param>
public sealed record ReliefPicture<T>(int Width, int Height, T[] Values)
    where T : unmanaged;
