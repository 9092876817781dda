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
        var drawn = new PictureBox(canvas, picture, widget.Colour, Ink.Plain)
        {
            Box = PixelGrid.Snap(widget.Node, box, canvas.Scale),
            Fill = fill,
        };
        drawn.Draw();
    }

    /// <summary>
    /// Draws the picture, stretched to the box. Its borders keep their width, unless the box is too narrow for both.
    /// </summary>
    public void Draw()
    {
        if (picture.Border != default)
        {
            DrawBetweenBorders();
            return;
        }
        // The bleed is stretched with the picture.
        var bleed = picture.Bleed * Box.Height / picture.Size.Y;
        Draw(Box.Grow(bleed), Part.Whole);
    }

    /// <summary>Fills the box with copies of the picture at its own size, from the upper left corner.</summary>
    public void Tile()
    {
        var size = picture.Size;
        for (var top = Box.Top; top > Box.Bottom; top -= size.Y)
            for (var left = Box.Left; left < Box.Right; left += size.X)
            {
                // The last tiles of a row or column may be cut off.
                var width = Math.Min(size.X, Box.Right - left);
                var height = Math.Min(size.Y, top - Box.Bottom);
                var tile = new Box(left, top - height, left + width, top);
                var shownPart = new Part(0, 0, width / size.X, height / size.Y);
                Draw(tile, shownPart);
            }
    }

    /// <summary>
    /// Draws the picture in three rows and three columns. Only those in the middle are stretched.
    /// </summary>
    private void DrawBetweenBorders()
    {
        // The sizes of the borders, including the bleed. The side borders have whole pixels, as they were painted;
        // otherwise they would blur.
        var scale = canvas.Scale;
        var border = picture.Border;
        var bleed = PixelGrid.Round(picture.Bleed, scale);
        var leftWidth = PixelGrid.Round(bleed + border.Left, scale);
        var rightWidth = PixelGrid.Round(bleed + border.Right, scale);
        // A picture without a border at its top or bottom has no such row: its middle includes the bleed there.
        var bottomHeight = border.Bottom == 0 ? 0 : bleed + border.Bottom;
        var topHeight = border.Top == 0 ? 0 : bleed + border.Top;

        var outer = Box.Grow(bleed);
        var width = PixelGrid.Round(picture.Size.X, scale) + 2 * bleed;
        var height = PixelGrid.Round(picture.Size.Y, scale) + 2 * bleed;

        // In a narrow box, the side borders are compressed. At least 1, since the box's width is divided by it.
        var sideBorders = Math.Max(1, border.Left + border.Right);
        var squeeze = Math.Min(1, Box.Width / sideBorders);
        var middleLeft = outer.Left + leftWidth * squeeze;
        var middleRight = outer.Right - rightWidth * squeeze;

        // The picture's middle has the same colours from left to right, so one point of it is stretched.
        ReadOnlySpan<Strip> columns =
        [
            new(outer.Left, middleLeft, PartStart: 0, PartEnd: leftWidth / width),
            new(middleLeft, middleRight, PartStart: 0.5f, PartEnd: 0.5f),
            new(middleRight, outer.Right, PartStart: 1 - rightWidth / width, PartEnd: 1),
        ];

        // From the top down.
        var middleTop = outer.Top - topHeight;
        var middleBottom = outer.Bottom + bottomHeight;
        var partTop = topHeight / height;
        var partBottom = 1 - bottomHeight / height;
        ReadOnlySpan<Strip> rows =
        [
            new(outer.Top, middleTop, PartStart: 0, PartEnd: partTop),
            new(middleTop, middleBottom, PartStart: partTop, PartEnd: partBottom),
            new(middleBottom, outer.Bottom, PartStart: partBottom, PartEnd: 1),
        ];

        foreach (ref readonly var row in rows)
            foreach (ref readonly var column in columns)
            {
                var box = new Box(Left: column.Start, Bottom: row.End, Right: column.End, Top: row.Start);
                var part = new Part(column.PartStart, row.PartStart, column.PartEnd, row.PartEnd);
                // A missing row has no height, and in a narrow box the middle column may have no width.
                if (box.Top > box.Bottom && box.Right > box.Left)
                    Draw(box, part);
            }
    }

    /// <summary>Draws a part of the picture into a box, as far as <see cref="Fill"/> covers that.</summary>
    private void Draw(in Box box, in Part part)
    {
        if (Fill >= 1)
        {
            canvas.Quad(picture, box, part, colour, colour, ink);
            return;
        }
        if (From is FillFrom.Clockwise or FillFrom.Backwards)
        {
            DrawWedges(box, part);
            return;
        }
        var filled = box.Within(FilledSide());
        if (filled.Width > 0 && filled.Height > 0)
            canvas.Quad(picture, filled, PartOf(filled, box, part), colour, colour, ink);
    }

    /// <summary>Returns the filled side of the whole box, including the bleed.</summary>
    private Box FilledSide()
    {
        var whole = Box.Grow(picture.Bleed);
        return From switch
        {
            FillFrom.Left => whole with { Right = Box.Left + Box.Width * Fill },
            FillFrom.Right => whole with { Left = Box.Right - Box.Width * Fill },
            FillFrom.Bottom => whole with { Top = Box.Bottom + Box.Height * Fill },
            _ => whole with { Bottom = Box.Top - Box.Height * Fill },
        };
    }

    /// <summary>
    /// Returns what is seen in <paramref name="inner"/>, a smaller box inside <paramref name="box"/>, if
    /// <paramref name="part"/> of the picture fills the larger one.
    /// </summary>
    private static Part PartOf(in Box inner, in Box box, in Part part)
    {
        // How much of the picture one unit of the box shows.
        var perWidth = (part.Right - part.Left) / box.Width;
        var perHeight = (part.Bottom - part.Top) / box.Height;
        // In a box, y points up; in a picture, down. So both are measured from the top.
        return new(
            part.Left + (inner.Left - box.Left) * perWidth,
            part.Top + (box.Top - inner.Top) * perHeight,
            part.Left + (inner.Right - box.Left) * perWidth,
            part.Top + (box.Top - inner.Bottom) * perHeight
        );
    }

    /// <summary>
    /// Draws the filled sector of the box, one quarter after the other, since the canvas can draw only convex shapes.
    /// </summary>
    private void DrawWedges(in Box box, in Part part)
    {
        ReadOnlySpan<Corner> whole =
        [
            CornerAt(box.Left, box.Top, part.Left, part.Top),
            CornerAt(box.Right, box.Top, part.Right, part.Top),
            CornerAt(box.Right, box.Bottom, part.Right, part.Bottom),
            CornerAt(box.Left, box.Bottom, part.Left, part.Bottom),
        ];
        // Each cut can add a corner.
        Span<Corner> shape = stackalloc Corner[8];
        for (var quarter = 0; quarter < 4 && quarter < Fill * 4; quarter++)
        {
            // The sector's two edges, as fractions of a full turn.
            var start = quarter / 4f;
            var end = Math.Min(Fill, (quarter + 1) / 4f);
            if (From == FillFrom.Backwards)
                (start, end) = (1 - end, 1 - start);

            // Keeps what is after the first edge and before the second one.
            whole.CopyTo(shape);
            var count = Clip(shape, whole.Length, EdgeAt(start), side: 1);
            count = Clip(shape, count, EdgeAt(end), side: -1);
            if (count > 2)
                canvas.Shape(picture, shape[..count], colour, ink);
        }

        static Corner CornerAt(float x, float y, float pictureX, float pictureY) =>
            new(new(x, y), OfPicture: new(pictureX, pictureY));
    }

    /// <summary>The direction of a sector's edge, at a fraction of a full turn from the top, clockwise.</summary>
    private static Vector2 EdgeAt(float turn) => new(MathF.Sin(turn * MathF.Tau), MathF.Cos(turn * MathF.Tau));

    /// <summary>
    /// Cuts a shape along the line through the box's centre in the direction <paramref name="hand"/>, and keeps the
    /// part clockwise of it (side 1) or the other part (-1). Returns the new number of corners.
    /// </summary>
    private int Clip(Span<Corner> shape, int count, Vector2 hand, int side)
    {
        Span<Corner> kept = stackalloc Corner[8];
        var keptCount = 0;
        var centre = Box.Centre;
        for (var i = 0; i < count; i++)
        {
            var corner = shape[i];
            var next = shape[(i + 1) % count];
            var distance = DistanceFromLine(corner.At);
            var nextDistance = DistanceFromLine(next.At);
            if (distance >= 0)
            {
                kept[keptCount] = corner;
                keptCount++;
            }

            // If the line separates the two corners, the new shape has a corner where it crosses their edge.
            if (distance * nextDistance >= 0)
                continue;
            var crossing = distance / (distance - nextDistance);
            var point = Vector2.Lerp(corner.At, next.At, crossing);
            var pointOfPicture = Vector2.Lerp(corner.OfPicture, next.OfPicture, crossing);
            kept[keptCount] = new(point, pointOfPicture);
            keptCount++;
        }
        kept[..keptCount].CopyTo(shape);
        return keptCount;

        // Positive on the side that is kept.
        float DistanceFromLine(Vector2 point) =>
            ((point.X - centre.X) * hand.Y - (point.Y - centre.Y) * hand.X) * side;
    }

    /// <summary>A column or row of the box, and the fractions of the picture between which it shows it.</summary>
    private readonly record struct Strip(float Start, float End, float PartStart, float PartEnd);
}
