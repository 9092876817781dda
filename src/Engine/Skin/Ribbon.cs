using System.Numerics;
using Dorvane.Engine.Drawing;
using SkiaSharp;

namespace Dorvane.Engine.Skin;

/// <summary>Paints the purple ribbon behind a window's title, with its ends folded back.</summary>
internal static class Ribbon
{
    private const float TailLength = 44;

    /// <summary>How much of each tail is seen. The band in the middle covers the rest.</summary>
    private const float Fold = 22;

    /// <summary>How much lower than the band the tails are.</summary>
    private const float Drop = 7;

    public static Picture Paint(string name, Vector2 size)
    {
        var height = size.Y > 0 ? size.Y : 52;
        const float border = TailLength + 8;
        const float stretchedWidth = 8;
        var ownSize = new Vector2(2 * border + stretchedWidth, height);
        return SkinPicture.Make(name, ownSize, SkinPicture.ShadowReach, border, Paint);
    }

    private static void Paint(SKCanvas canvas, Vector2 box)
    {
        using var brush = new Brush(canvas);
        PaintTail(brush, box, tip: 0, inwards: 1);
        PaintTail(brush, box, tip: box.X, inwards: -1);

        const float radius = 14;
        const float innerRadius = radius - 4;
        var band = new SKRect(Fold, 0, box.X - Fold, box.Y);
        brush.Shadow(band, radius);
        brush.Fill(band, radius, Rim.Gold.Outside);
        band.Inflate(-1, -1);
        brush.Fill(band, radius - 1, Rim.Gold.Colours);
        band.Inflate(-3, -3);
        brush.Fill(band, innerRadius, [new(0, 0xffb07af0), new(0.5f, 0xff7a3cc8), new(1, 0xff4a1c92)]);
        brush.Shine(band, innerRadius, 0.42f);
        brush.Outline(band, innerRadius, Rim.Gold.Inside);
    }

    /// <summary>Paints one end of the ribbon, slightly lower than the band in the middle.</summary>
    /// <param name="tip">X of the outer end.</param>
    /// <param name="inwards">Direction from there to the band: 1 is right, -1 left.</param>
    private static void PaintTail(Brush brush, Vector2 box, float tip, int inwards)
    {
        using var shape = new SKPathBuilder();
        shape.MoveTo(tip, Drop);
        LineTo(TailLength, Drop);
        LineTo(TailLength, box.Y + Drop);
        LineTo(0, box.Y + Drop);
        // The notch in the ribbon's end.
        LineTo(12, box.Y / 2 + Drop);
        shape.Close();
        using var path = shape.Detach();
        brush.Fill(path, new(0, Drop, box.X, box.Y + Drop), [new(0, 0xff7038b8), new(1, 0xff35106e)]);
        brush.Outline(path, 0xffd89a34);

        void LineTo(float fromTip, float y) => shape.LineTo(tip + fromTip * inwards, y);
    }
}
