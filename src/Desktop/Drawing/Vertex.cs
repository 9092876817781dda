using System.Numerics;
using Dorvane.Engine.Drawing;

namespace Dorvane.Desktop.Drawing;

/// <summary>A vertex as the graphics card reads it.</summary>
/// <param name="At">Position in window units.</param>
/// <param name="OfTexture">Position in the texture, 0 to 1.</param>
/// <param name="Colour">The texture's colour is multiplied by this one.</param>
internal record struct Vertex(Vector2 At, Vector2 OfTexture, Colour Colour)
{
    /// <summary>Returns the vertex at a fraction of the way from one to another.</summary>
    public static Vertex Between(in Vertex start, in Vertex end, float fraction) =>
        start with
        {
            At = Vector2.Lerp(start.At, end.At, fraction),
            OfTexture = Vector2.Lerp(start.OfTexture, end.OfTexture, fraction),
        };

    /// <summary>Returns a shape's bounding box.</summary>
    public static Box BoundsOf(ReadOnlySpan<Vertex> shape)
    {
        var low = shape[0].At;
        var high = low;
        foreach (ref readonly var corner in shape[1..])
        {
            low = Vector2.Min(low, corner.At);
            high = Vector2.Max(high, corner.At);
        }
        return new(low.X, low.Y, high.X, high.Y);
    }
}
