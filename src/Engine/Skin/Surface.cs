using System.Numerics;
using Dorvane.Engine.Drawing;
using SkiaSharp;

namespace Dorvane.Engine.Skin;

/// <summary>
/// A rounded box with a vertical gradient. It is painted at the height at which it is shown and stretched only
/// sideways, so that its shading stays right and few pictures are needed.
/// </summary>
internal sealed record Surface(uint Top, uint Bottom)
{
    /// <summary>Radius of the corners, limited to half the height: a large value makes the box a pill.</summary>
    public float Radius { get; init; } = 14;

    public Rim Rim { get; init; } = Rim.Gold;

    public float RimWidth { get; init; } = 4;

    /// <summary>Brightness of the gloss on the upper half, 0 to 1.</summary>
    public float Gloss { get; init; } = 0.45f;

    /// <summary>True to draw the box recessed, as text fields are, instead of glossy.</summary>
    public bool IsSunken { get; init; }

    public bool HasShadow { get; init; } = true;

    /// <summary>Height in units if the caller gives none.</summary>
    public float Height { get; init; } = 48;

    public Picture Paint(string name, float height)
    {
        var radius = Math.Min(Radius, height / 2);
        var border = MathF.Ceiling(Math.Max(radius, RimWidth) + 2);
        const float stretchedWidth = 4;
        var size = new Vector2(border * 2 + stretchedWidth, height);
        var bleed = HasShadow ? SkinPicture.ShadowReach : 1;
        return SkinPicture.Make(name, size, bleed, border, (canvas, box) => Paint(canvas, box, radius));
    }

    private void Paint(SKCanvas canvas, Vector2 size, float radius)
    {
        using var brush = new Brush(canvas);
        var box = SKRect.Create(size.X, size.Y);
        if (HasShadow)
            brush.Shadow(box, radius);

        if (Rim != Rim.None)
        {
            brush.Fill(box, radius, Rim.Outside);
            box.Inflate(-1, -1);
            brush.Fill(box, radius - 1, Rim.Colours);
            // The rim's width includes the thin line around it.
            box.Inflate(1 - RimWidth, 1 - RimWidth);
            radius = Math.Max(1, radius - RimWidth);
        }
        brush.Fill(box, radius, [new(0, Top), new(1, Bottom)]);
        if (IsSunken)
            brush.Sink(box, radius);
        else
            brush.Shine(box, radius, Gloss);
        if (Rim != Rim.None)
            brush.Outline(box, radius, Rim.Inside);
    }
}
