using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>
/// Shows any picture, stretched to the widget's size: portraits, backgrounds, pictures from a web server.
/// </summary>
public sealed class Photo : Widget
{
    private const int StepsOfCorner = 6;

    public Picture? Picture { get; set; }

    /// <summary>Radius of the rounded corners, in units.</summary>
    public float Radius { get; set; }

    public bool IsGrey { get; set; }

    protected internal override void Draw(ICanvas canvas)
    {
        if (Picture is null)
            return;
        var ink = IsGrey ? Ink.Grey : Ink.Plain;
        if (Radius <= 0)
        {
            canvas.Quad(Picture, Box, Part.Whole, Colour, Colour, ink);
            return;
        }

        var box = Box;
        var radius = Math.Min(Radius, Math.Min(box.Width, box.Height) / 2);
        Span<Corner> corners = stackalloc Corner[4 * (StepsOfCorner + 1)];
        for (var i = 0; i < corners.Length; i++)
        {
            var quarter = i / (StepsOfCorner + 1);
            var (sine, cosine) = MathF.SinCos(
                MathF.PI / 2 * (quarter + (float)(i % (StepsOfCorner + 1)) / StepsOfCorner)
            );
            var middle = new Vector2(
                quarter is 0 or 3 ? box.Right - radius : box.Left + radius,
                quarter < 2 ? box.Top - radius : box.Bottom + radius
            );
            var at = middle + radius * new Vector2(cosine, sine);
            corners[i] = new(at, new((at.X - box.Left) / box.Width, (box.Top - at.Y) / box.Height));
        }
        canvas.Shape(Picture, corners, Colour, ink);
    }
}
