using System.Numerics;
using Dorvane.Engine.Drawing;

namespace Dorvane.Desktop.Drawing;

/// <summary>Cuts convex shapes to a box. Done here, a clip costs the graphics card nothing and ends no draw call.</summary>
internal static class Cutter
{
    /// <summary>Each side of the box can add a corner, and is cut from one half of the room into the other.</summary>
    public static int RoomFor(int corners) => 2 * (corners + 4);

    /// <summary>What of the shape lies inside.</summary>
    public static ReadOnlySpan<Vertex> Cut(ReadOnlySpan<Vertex> shape, in Box box, Span<Vertex> room)
    {
        var half = room.Length / 2;
        for (var side = 0; side < 4; side++)
        {
            var cut = side % 2 == 0 ? room[..half] : room[half..];
            var count = 0;
            for (var i = 0; i < shape.Length; i++)
            {
                ref readonly var from = ref shape[i];
                ref readonly var to = ref shape[i + 1 < shape.Length ? i + 1 : 0];
                float inFrom = Inside(from.At, box, side), inTo = Inside(to.At, box, side);
                if (inFrom >= 0)
                    cut[count++] = from;
                if (inFrom >= 0 != inTo >= 0)
                    cut[count++] = Vertex.Between(from, to, inFrom / (inFrom - inTo));
            }
            shape = cut[..count];
        }
        return shape;
    }

    /// <summary>How far a point lies inside of one side.</summary>
    private static float Inside(Vector2 point, in Box box, int side) => side switch
    {
        0 => point.X - box.Left,
        1 => box.Right - point.X,
        2 => point.Y - box.Bottom,
        _ => box.Top - point.Y,
    };
}
