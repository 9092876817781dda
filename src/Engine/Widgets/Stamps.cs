using System.Numerics;
using System.Runtime.InteropServices;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>
/// Draws many small pictures without a node for each: bullets, nets, coins. In each frame, the caller calls
/// <see cref="Clear"/> and adds all of them again. Memory is allocated only when there are more than ever before.
/// </summary>
public sealed class Stamps : Visual
{
    private readonly List<Stamp> m_All = [];

    public void Clear() => m_All.Clear();

    public void Add(in Stamp stamp) => m_All.Add(stamp);

    protected internal override void Draw(ICanvas canvas)
    {
        Span<Corner> corners = stackalloc Corner[4];
        foreach (ref readonly var stamp in CollectionsMarshal.AsSpan(m_All))
        {
            var (sin, cos) = MathF.SinCos(stamp.Turn);
            var right = new Vector2(cos, sin) * (stamp.Size.X / 2);
            var up = new Vector2(-sin, cos) * (stamp.Size.Y / 2);
            var topLeft = stamp.At - right + up;
            var topRight = stamp.At + right + up;
            var bottomRight = stamp.At + right - up;
            var bottomLeft = stamp.At - right - up;
            corners[0] = new(topLeft, OfPicture: new(0, 0));
            corners[1] = new(topRight, OfPicture: new(1, 0));
            corners[2] = new(bottomRight, OfPicture: new(1, 1));
            corners[3] = new(bottomLeft, OfPicture: new(0, 1));
            canvas.Shape(stamp.Picture, corners, stamp.Colour, stamp.Ink);
        }
    }
}

/// <param name="At">Position of the picture's centre, in the node's own units.</param>
/// <param name="Turn">Rotation in radians, counter-clockwise.</param>
public readonly record struct Stamp(
    Picture Picture,
    Vector2 At,
    Vector2 Size,
    float Turn,
    Colour Colour,
    Ink Ink = Ink.Plain
);
