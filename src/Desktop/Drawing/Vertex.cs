using System.Numerics;
using Dorvane.Engine.Drawing;

namespace Dorvane.Desktop.Drawing;

/// <summary>A vertex as the graphics card reads it.</summary>
/// <param name="At">Position in window units.</param>
/// <param name="OfTexture">Position in the texture, 0 to 1.</param>
/// <param name="Colour">The texture's colour is multiplied by this one.</param>
internal record struct Vertex(Vector2 At, Vector2 OfTexture, Colour Colour)
{
    public static Vertex Between(in Vertex start, in Vertex end, float share) =>
        start with
        {
            At = Vector2.Lerp(start.At, end.At, share),
            OfTexture = Vector2.Lerp(start.OfTexture, end.OfTexture, share),
        };
}
