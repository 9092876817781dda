using System.Numerics;
using Dorvane.Engine.Drawing;

namespace Dorvane.Desktop.Drawing;

/// <summary>
/// Clips convex shapes to a box. Clipping on the CPU costs the graphics card nothing, and a new clip doesn't need a new
/// draw call.
/// </summary>
internal static class Cutter
{
    /// <summary>
    /// Returns how many vertices the buffer for <see cref="Cut"/> must hold. Each of the box's four sides can add a
    /// corner, and the result of each cut is written to the other half of the buffer.
    /// </summary>
    public static int RoomFor(int corners) => 2 * (corners + 4);

    /// <summary>Returns the part of a shape that is inside a box.</summary>
    /// <param name="room">Buffer for the result, of the size that <see cref="RoomFor"/> returns.</param>
    public static ReadOnlySpan<Vertex> Cut(ReadOnlySpan<Vertex> shape, in Box box, Span<Vertex> room)
    {
        var half = room.Length / 2;
        for (var side = 0; side < 4; side++)
        {
            // The halves take turns: one holds the shape so far, and the other receives the result of this cut.
            var target = side % 2 == 0 ? room[..half] : room[half..];
            var count = CutSide(shape, box, side, target);
            shape = target[..count];
        }
        return shape;
    }

    /// <summary>Cuts a shape along one side of a box. Returns the new number of corners.</summary>
    private static int CutSide(ReadOnlySpan<Vertex> shape, in Box box, int side, Span<Vertex> target)
    {
        var count = 0;
        for (var i = 0; i < shape.Length; i++)
        {
            ref readonly var corner = ref shape[i];
            var nextIndex = i + 1 < shape.Length ? i + 1 : 0;
            ref readonly var next = ref shape[nextIndex];
            var distance = DistanceInside(corner.At, box, side);
            var nextDistance = DistanceInside(next.At, box, side);
            var isInside = distance >= 0;
            var isNextInside = nextDistance >= 0;
            if (isInside)
            {
                target[count] = corner;
                count++;
            }

            // If only one of the two corners is inside, the new shape has a corner where the side crosses their edge.
            if (isInside != isNextInside)
            {
                var crossing = distance / (distance - nextDistance);
                target[count] = Vertex.Between(corner, next, crossing);
                count++;
            }
        }
        return count;
    }

    /// <summary>Returns a point's distance from one side of the box; negative if the point is outside.</summary>
    private static float DistanceInside(Vector2 point, in Box box, int side) =>
        side switch
        {
            0 => point.X - box.Left,
            1 => box.Right - point.X,
            2 => point.Y - box.Bottom,
            _ => box.Top - point.Y,
        };
}
