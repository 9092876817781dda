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
        // Both ends contain the rounded corners and the rim, and keep their width. Only the strip between them is
        // stretched.
        var endWidth = MathF.Ceiling(Math.Max(radius, RimWidth) + 2);
        const float stretchedWidth = 4;
        var size = new Vector2(endWidth * 2 + stretchedWidth, height);
        var bleed = HasShadow ? SkinPicture.ShadowReach : 1;
        return SkinPicture.Make(name, size, bleed, border: endWidth, (canvas, box) => Paint(canvas, box, radius));
    }

    private void Paint(SKCanvas canvas, Vector2 size, float radius)
    {
        using var brush = new Brush(canvas);
        var whole = SKRect.Create(size.X, size.Y);
        if (HasShadow)
            brush.Shadow(whole, radius);

        if (Rim == Rim.None)
        {
            PaintInside(brush, whole, radius);
            return;
        }

        // A thin line surrounds the rim. The rim's width includes it.
        const float line = 1;
        var rim = SKRect.Inflate(whole, -line, -line);
        brush.Fill(whole, radius, Rim.Outside);
        brush.Fill(rim, radius - line, Rim.Colours);

        var inside = SKRect.Inflate(whole, -RimWidth, -RimWidth);
        var insideRadius = Math.Max(1, radius - RimWidth);
        PaintInside(brush, inside, insideRadius);
        brush.Outline(inside, insideRadius, Rim.Inside);
    }

    private void PaintInside(Brush brush, SKRect box, float radius)
    {
        brush.Fill(box, radius, [new(0, Top), new(1, Bottom)]);
        if (IsSunken)
            brush.Sink(box, radius);
        else
            brush.Shine(box, radius, Gloss);
    }
}
