using System.Numerics;
using Dorvane.Engine.Drawing;

namespace Dorvane.Desktop.Drawing;

/// <summary>A corner as the graphics card reads it: place in window units, place in the texture, colours.</summary>
internal record struct Vertex(Vector2 At, Vector2 OfTexture, Colour Fill, Colour Outline, VertexInk Ink)
{
    public static Vertex Between(in Vertex start, in Vertex end, float share) => start with
    {
        At = Vector2.Lerp(start.At, end.At, share),
        OfTexture = Vector2.Lerp(start.OfTexture, end.OfTexture, share),
        Fill = start.Fill == end.Fill ? start.Fill : Colour.Mix(start.Fill, end.Fill, share),
    };
}

/// <summary>A byte for each way of drawing, fully on or off, and the number of the texture.</summary>
internal readonly record struct VertexInk(byte Letter, byte Grey, byte Light, byte Texture)
{
    public static VertexInk Of(Ink ink) => new(Switch(ink, Ink.Letter), Switch(ink, Ink.Grey), Switch(ink, Ink.Light), 0);

    private static byte Switch(Ink ink, Ink one) => (ink & one) != 0 ? byte.MaxValue : (byte)0;
}
