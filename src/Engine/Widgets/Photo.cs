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
    private const int PointsOfCorner = StepsOfCorner + 1;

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

        Span<Corner> outline = stackalloc Corner[4 * PointsOfCorner];
        CalculateOutline(outline);
        canvas.Shape(Picture, outline, Colour, ink);
    }

    /// <summary>
    /// Calculates the points of the outline with its four rounded corners, anticlockwise. The first corner is the upper
    /// right one.
    /// </summary>
    private void CalculateOutline(Span<Corner> outline)
    {
        var box = Box;
        var radius = Math.Min(Radius, Math.Min(box.Width, box.Height) / 2);
        for (var i = 0; i < outline.Length; i++)
        {
            // Quarter 0 is the upper right one, 1 the upper left, 2 the lower left and 3 the lower right.
            var quarter = i / PointsOfCorner;
            var step = i % PointsOfCorner;
            var isRight = quarter is 0 or 3;
            var isUpper = quarter is 0 or 1;
            var middleX = isRight ? box.Right - radius : box.Left + radius;
            var middleY = isUpper ? box.Top - radius : box.Bottom + radius;
            var angle = MathF.PI / 2 * (quarter + (float)step / StepsOfCorner);
            var (sine, cosine) = MathF.SinCos(angle);
            var point = new Vector2(middleX, middleY) + radius * new Vector2(cosine, sine);

            // The same point in the picture, as fractions of its size from the upper left corner.
            var fromLeft = (point.X - box.Left) / box.Width;
            var fromTop = (box.Top - point.Y) / box.Height;
            var pointOfPicture = new Vector2(fromLeft, fromTop);
            outline[i] = new(point, pointOfPicture);
        }
    }
}
