/*
 * Each painter returns a Picture made by SkinPicture, with a function that draws the control in
 * units, from the bottom layer to the top. The square ones go through MakeSquare, which settles
 * the side and supplies the brush; Switch does this itself because it is twice as wide as high.
 * Whether a control is drawn as on depends only on the end of its name.
 */
using System.Numerics;
using Dorvane.Engine.Drawing;
using SkiaSharp;

namespace Dorvane.Engine.Skin;

/// <summary>
/// Paints check boxes, option buttons, switches, the knobs of sliders, and the red dot that marks something new.
/// </summary>
internal static class Switches
{
    /// <summary>
    /// Also the side of the square in which the tick's path is laid out, so PaintTick's scale is
    /// relative to it.
    /// </summary>
    private const float TickSide = 40;

    public static Picture Tick(string name, Vector2 size) =>
        MakeSquare(name, size, TickSide, (brush, canvas, side) =>
        {
            // The tick has to come last, since PaintTick leaves the canvas scaled.
            PaintWell(brush, SKRect.Create(side, side), side * 0.24f);
            if (IsOn(name))
                PaintTick(canvas, side / TickSide);
        });

    public static Picture Choice(string name, Vector2 size) =>
        MakeSquare(name, size, usualSide: 40, (brush, _, side) =>
        {
            var box = SKRect.Create(side, side);
            PaintWell(brush, box, side / 2);
            if (!IsOn(name))
                return;
            // PaintWell shrank only its own copy of the rectangle, so this starts from the full
            // side: of 40 units, 10.4 go on each side and a dot of 19.2 remains.
            box.Inflate(-side * 0.26f, -side * 0.26f);
            brush.Fill(box, side, [new(0, 0xffffe47c), new(1, 0xfff08c10)]);
            brush.Shine(box, side, 0.5f);
        });

    public static Picture Switch(string name, Vector2 size)
    {
        var isOn = IsOn(name);
        // The width asked for is ignored; without a height, the switch is 72 by 36.
        var height = size.Y > 0 ? size.Y : 36;
        return SkinPicture.Make(name, new(height * 2, height), bleed: 4, border: 0, (canvas, painted) =>
        {
            using var brush = new Brush(canvas);
            // The track is 4 units lower than the knob, which therefore sticks out by 2 above and
            // below.
            var track = SKRect.Create(0, 2, painted.X, painted.Y - 4);
            brush.Fill(track, painted.Y, Rim.Silver.Colours);
            track.Inflate(-2, -2);
            Stop[] colours = isOn
                ? [new(0, 0xff2f9414), new(1, 0xff9ae848)]
                : [new(0, 0xff33415c), new(1, 0xff7d8ba6)];
            brush.Fill(track, painted.Y, colours);
            brush.Sink(track, track.Height / 2);

            var knobSide = painted.Y;
            var knobLeft = isOn ? painted.X - knobSide : 0;
            PaintKnob(brush, SKRect.Create(knobLeft, 0, knobSide, knobSide));
        });
    }

    public static Picture Knob(string name, Vector2 size) =>
        MakeSquare(name, size, usualSide: 36, static (brush, _, side) => PaintKnob(brush, SKRect.Create(side, side)));

    public static Picture Dot(string name, Vector2 size) =>
        MakeSquare(name, size, usualSide: 20, static (brush, _, side) =>
        {
            var box = SKRect.Create(side, side);
            box.Inflate(-1, -1);
            brush.Shadow(box, side);
            brush.Fill(box, side, [new(0, 0xffffffff), new(1, 0xffe4ecf8)]);
            // Leaves a pale ring 2.5 units wide around the red centre.
            box.Inflate(-2.5f, -2.5f);
            brush.Fill(box, side, [new(0, 0xffff5a48), new(1, 0xffd0101c)]);
            brush.Shine(box, side, 0.5f);
        });

    /// <summary>
    /// Only the last two letters count, so the name of a control that is off must not end in them.
    /// </summary>
    private static bool IsOn(string name) => name.EndsWith("on", StringComparison.Ordinal);

    private static void PaintTick(SKCanvas canvas, float scale)
    {
        using var tick = SKPath.ParseSvgPathData("M8 20L17 29L34 8");
        using var paint = new SKPaint
        {
            IsAntialias = true,
            IsStroke = true,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };
        // Fits the path, and the stroke widths below, to the side: at 20 units the scale is 0.5,
        // and the strokes are 4.5 and 3 wide.
        canvas.Scale(scale);
        paint.StrokeWidth = 9;
        paint.Color = new(0xff154a08);
        canvas.DrawPath(tick, paint);
        // The narrower stroke covers the middle of the dark one and leaves an edge of 1.5 on each
        // side.
        paint.StrokeWidth = 6;
        paint.Color = new(0xff9cf04c);
        canvas.DrawPath(tick, paint);
    }

    private static void PaintWell(Brush brush, SKRect box, float radius)
    {
        brush.Fill(box, radius, Rim.Gold.Colours);
        box.Inflate(-3, -3);
        // The radius shrinks with the box, so the gold ring is 3 units wide in the corners too.
        brush.Fill(box, radius - 3, [new(0, 0xff0a2350), new(1, 0xff1c4a8c)]);
        brush.Sink(box, radius - 3);
    }

    private static void PaintKnob(Brush brush, SKRect box)
    {
        var radius = box.Height / 2;
        box.Inflate(-1, -1);
        brush.Shadow(box, radius);
        brush.Fill(box, radius, Rim.Gold.Colours);
        box.Inflate(-3, -3);
        brush.Fill(box, radius, [new(0, 0xffffffff), new(1, 0xffa9c2e4)]);
        brush.Shine(box, radius, 0.6f);
    }

    private static Picture MakeSquare(string name, Vector2 size, float usualSide, Action<Brush, SKCanvas, float> paint)
    {
        // Only a size of zero in both directions means the usual side. Otherwise the shorter
        // length counts: 60 by 24 gives 24.
        var side = size == default ? usualSide : Math.Min(size.X, size.Y);
        return SkinPicture.Make(name, new(side), bleed: 4, border: 0, (canvas, box) =>
        {
            using var brush = new Brush(canvas);
            // Passes on the side after rounding to whole pixels, which can differ slightly from
            // the one asked for.
            paint(brush, canvas, box.X);
        });
    }
}
