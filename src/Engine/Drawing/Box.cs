using System.Numerics;

namespace Dorvane.Engine.Drawing;

/// <summary>An axis-aligned rectangle; y points up.</summary>
public readonly record struct Box(float Left, float Bottom, float Right, float Top)
{
    public float Width => Right - Left;

    public float Height => Top - Bottom;

    public Vector2 Size => new(Width, Height);

    public Vector2 Centre => new((Left + Right) / 2, (Bottom + Top) / 2);

    /// <summary>
    /// Returns the box whose pivot is at <paramref name="at"/>. The pivot is a fraction of the size: (0, 0) is the
    /// bottom left, (1, 1) the top right.
    /// </summary>
    public static Box Around(Vector2 at, Vector2 size, Vector2 pivot)
    {
        var corner = at - size * pivot;
        return new(corner.X, corner.Y, corner.X + size.X, corner.Y + size.Y);
    }

    public bool Contains(Vector2 point) => point.X >= Left && point.X < Right && point.Y >= Bottom && point.Y < Top;

    public Box Grow(float by) => new(Left - by, Bottom - by, Right + by, Top + by);

    public Box Move(Vector2 by) => new(Left + by.X, Bottom + by.Y, Right + by.X, Top + by.Y);

    /// <summary>Returns the overlap of two boxes. If they don't overlap, its width or height is 0.</summary>
    public Box Within(in Box other)
    {
        var left = Math.Max(Left, other.Left);
        var bottom = Math.Max(Bottom, other.Bottom);
        var right = Math.Min(Right, other.Right);
        var top = Math.Min(Top, other.Top);
        return new(left, bottom, Math.Max(left, right), Math.Max(bottom, top));
    }

    /// <summary>Returns the bounding box of this box after a transformation.</summary>
    public Box Through(in Matrix3x2 space)
    {
        // Two opposite corners are enough if the box isn't rotated. It may still be mirrored.
        var a = Vector2.Transform(new(Left, Bottom), space);
        var b = Vector2.Transform(new(Right, Top), space);
        var isRotated = space.M12 != 0 || space.M21 != 0;
        if (!isRotated)
            return new(Math.Min(a.X, b.X), Math.Min(a.Y, b.Y), Math.Max(a.X, b.X), Math.Max(a.Y, b.Y));

        var c = Vector2.Transform(new(Left, Top), space);
        var d = Vector2.Transform(new(Right, Bottom), space);
        var low = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        var high = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return new(low.X, low.Y, high.X, high.Y);
    }
}
