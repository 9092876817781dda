using System.Numerics;
using Dorvane.Engine.Drawing;

namespace Dorvane.Desktop.Drawing;

/// <summary>A corner as the graphics card reads it: place in window units, place in the texture, and the colour that the picture's own is multiplied with.</summary>
internal record struct Vertex(Vector2 At, Vector2 OfTexture, Colour Colour)
{
    public static Vertex Between(in Vertex start, in Vertex end, float share) => start with
    {
        At = Vector2.Lerp(start.At, end.At, share),
        OfTexture = Vector2.Lerp(start.OfTexture, end.OfTexture, share),
    };
}
