using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>Draws a picture into a box: stretched between its borders, tiled, or only in part.</summary>
internal readonly ref struct PictureBox(ICanvas canvas, Picture picture, Colour colour, Ink ink)
{
    public required Box Box { get; init; }

    /// <summary>The fraction of the box that is filled, 0 to 1, starting at <see cref="From"/>.</summary>
    public float Fill { get; init; } = 1;

    public FillFrom From { get; init; }

    /// <summary>
    /// Finds a picture of the gallery by name, and draws it into a box on a widget, aligned to whole pixels.
    /// </summary>
    public static void Draw(ICanvas canvas, Widget widget, string name, in Box box, float fill = 1)
    {
        var picture = widget.Node.Stage!.Gallery.Find(name, box.Size);
        new PictureBox(canvas, picture, widget.Colour, Ink.Plain)
        {
            Box = PixelGrid.Snap(widget.Node, box, canvas.Scale),
            Fill = fill,
        }.Draw();
    }

    /// <summary>
    /// Draws the picture, stretched to the box. Its borders keep their width, unless the box is too narrow for both.
    /// </summary>
    public void Draw()
    {
        var size = Box.Size;
        var border = picture.Border;
        if (border == default)
        {
            Draw(Box.Grow(picture.Bleed * size.Y / picture.Size.Y), Part.Whole);
            return;
        }
        // Calculates the borders in whole pixels, as they were painted; otherwise they would blur.
        var scale = canvas.Scale;
        float bleed = MathF.Round(picture.Bleed * scale) / scale,
            squeeze = Math.Min(1, size.X / Math.Max(1, border.Left + border.Right));
        var whole =
            new Vector2(MathF.Round(picture.Size.X * scale), MathF.Round(picture.Size.Y * scale)) / scale
            + new Vector2(2 * bleed);
        float left = MathF.Round((bleed + border.Left) * scale) / scale,
            right = MathF.Round((bleed + border.Right) * scale) / scale;
        float bottom = border.Bottom == 0 ? 0 : bleed + border.Bottom,
            top = border.Top == 0 ? 0 : bleed + border.Top;

        var outer = Box.Grow(bleed);
        ReadOnlySpan<float> x = [outer.Left, outer.Left + left * squeeze, outer.Right - right * squeeze, outer.Right];
        ReadOnlySpan<float> y = [outer.Top, outer.Top - top, outer.Bottom + bottom, outer.Bottom];
        ReadOnlySpan<Part> columns =
        [
            new(0, 0, left / whole.X, 0),
            new(0.5f, 0, 0.5f, 0),
            new(1 - right / whole.X, 0, 1, 0),
        ];
        ReadOnlySpan<float> ofY = [0, top / whole.Y, 1 - bottom / whole.Y, 1];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                if (y[row] > y[row + 1] && x[column + 1] > x[column])
                    Draw(
                        new(x[column], y[row + 1], x[column + 1], y[row]),
                        columns[column] with
                        {
                            Top = ofY[row],
                            Bottom = ofY[row + 1],
                        }
                    );
    }

    /// <summary>Fills the box with copies of the picture at its own size, from the upper left corner.</summary>
    public void Tile()
    {
        var size = picture.Size;
        for (var top = Box.Top; top > Box.Bottom; top -= size.Y)
            for (var left = Box.Left; left < Box.Right; left += size.X)
            {
                float width = Math.Min(size.X, Box.Right - left),
                    height = Math.Min(size.Y, top - Box.Bottom);
                Draw(new(left, top - height, left + width, top), new(0, 0, width / size.X, height / size.Y));
            }
    }

    private void Draw(in Box box, in Part part)
    {
        if (Fill >= 1)
            canvas.Quad(picture, box, part, colour, colour, ink);
        else if (From is FillFrom.Clockwise or FillFrom.Backwards)
            DrawWedges(box, part);
        else
        {
            var seen = Filled(box);
            if (seen.Width > 0 && seen.Height > 0)
                canvas.Quad(picture, seen, Of(box, part, seen), colour, colour, ink);
        }
    }

    private Box Filled(in Box box)
    {
        var whole = Box.Grow(picture.Bleed);
        return box.Within(
            From switch
            {
                FillFrom.Left => whole with { Right = Box.Left + Box.Width * Fill },
                FillFrom.Right => whole with { Left = Box.Right - Box.Width * Fill },
                FillFrom.Bottom => whole with { Top = Box.Bottom + Box.Height * Fill },
                _ => whole with { Bottom = Box.Top - Box.Height * Fill },
            }
        );
    }

    private static Part Of(in Box box, in Part part, in Box seen)
    {
        float wide = (part.Right - part.Left) / box.Width,
            high = (part.Bottom - part.Top) / box.Height;
        return new(
            part.Left + (seen.Left - box.Left) * wide,
            part.Top + (box.Top - seen.Top) * high,
            part.Left + (seen.Right - box.Left) * wide,
            part.Top + (box.Top - seen.Bottom) * high
        );
    }

    /// <summary>
    /// Draws the filled sector of the box, one quarter after the other, since the canvas can draw only convex shapes.
    /// </summary>
    private void DrawWedges(in Box box, in Part part)
    {
        Span<Corner> shape = stackalloc Corner[8];
        for (var quarter = 0; quarter < 4 && Fill * 4 > quarter; quarter++)
        {
            var from = quarter / 4f;
            var to = Math.Min(Fill, (quarter + 1) / 4f);
            var (first, last) = From == FillFrom.Clockwise ? (from, to) : (1 - to, 1 - from);
            ReadOnlySpan<Corner> corners =
            [
                new(new(box.Left, box.Top), new(part.Left, part.Top)), new(new(box.Right, box.Top), new(part.Right, part.Top)),
                new(new(box.Right, box.Bottom), new(part.Right, part.Bottom)), new(new(box.Left, box.Bottom), new(part.Left, part.Bottom)),
            ];
            corners.CopyTo(shape);
            var count = Clip(shape, 4, Hand(first), 1);
            count = Clip(shape, count, Hand(last), -1);
            if (count > 2)
                canvas.Shape(picture, shape[..count], colour, ink);
        }
    }

    private static Vector2 Hand(float turn) => new(MathF.Sin(turn * MathF.Tau), MathF.Cos(turn * MathF.Tau));

    /// <summary>
    /// Cuts a shape along the line through the box's centre in the direction <paramref name="hand"/>, and keeps the
    /// part clockwise of it (side 1) or the other part (-1). Returns the new number of corners.
    /// </summary>
    private int Clip(Span<Corner> shape, int count, Vector2 hand, int side)
    {
        Span<Corner> kept = stackalloc Corner[8];
        var centre = Box.Centre;
        float Beside(Vector2 at) => ((at.X - centre.X) * hand.Y - (at.Y - centre.Y) * hand.X) * side;
        var next = 0;
        for (var i = 0; i < count; i++)
        {
            var here = shape[i];
            var there = shape[(i + 1) % count];
            float a = Beside(here.At),
                b = Beside(there.At);
            if (a >= 0)
                kept[next++] = here;
            if (a * b >= 0)
                continue;
            var share = a / (a - b);
            kept[next++] = new(
                Vector2.Lerp(here.At, there.At, share),
                Vector2.Lerp(here.OfPicture, there.OfPicture, share)
            );
        }
        kept[..next].CopyTo(shape);
        return next;
    }
}
