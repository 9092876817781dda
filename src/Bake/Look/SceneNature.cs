using System.Xml.Linq;
using Dorvane.Client.Config;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>Paints the parts of a scene that have no drawing: water, ground and light.</summary>
internal sealed class SceneNature(SKCanvas canvas, SKPoint size)
{
    private const int FirstSeed = 5;

    private readonly SceneGround m_Ground = new(canvas, size);
    private int m_Seed = FirstSeed;

    /// <summary>Fills the picture with water, and returns its colours.</summary>
    public SKShader PaintWater(XElement part)
    {
        var water = SKShader.CreateLinearGradient(
            default,
            new(0, size.Y),
            part.Colours("colours"),
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint { Shader = water };
        canvas.DrawPaint(paint);
        return water;
    }

    public void Paint(XElement part)
    {
        // Each part has its own random numbers, so that changing one part leaves the others as they are.
        var dice = new Random((int)part.F32("seed", m_Seed));
        m_Seed++;
        switch (part.Name.LocalName)
        {
            case "hills":
                m_Ground.PaintHills(part, dice);
                break;
            case "sand":
                m_Ground.PaintSand(part, dice);
                break;
            case "shafts":
                Shafts(part, dice);
                break;
            case "glow":
                Glow(part.Point("at"), part.F32("size", 0), part.Colours("colours")[0]);
                break;
            case "bubbles":
                Bubbles(part, dice);
                break;
            case "dust":
                Dust(part, dice);
                break;
            case "shade":
                Shade(part);
                break;
            default:
                throw new InvalidDataException($"nobody can paint <{part.Name}>");
        }
    }

    private void Shafts(XElement part, Random dice)
    {
        var sun = part.Point("from");
        var tint = SKColors.White;
        if (part.Attribute("colours") is not null)
            tint = part.Colours("colours")[0];

        // The shafts fade out on their way down.
        var light = part.F32("light", 0.25f);
        var atTop = tint.WithAlpha((byte)(255 * light));
        var halfway = tint.WithAlpha((byte)(110 * light));
        var atEnd = tint.WithAlpha(0);
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 11);
        using var fade = SKShader.CreateLinearGradient(
            default,
            new(0, size.Y * 0.9f),
            [atTop, halfway, atEnd],
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Shader = fade,
            MaskFilter = soft,
            BlendMode = SKBlendMode.Plus,
        };

        // Fans the shafts out to both sides.
        for (var i = -7; i <= 7; i++)
        {
            using var shaft = ShaftOutline(sun, direction: i * 0.1f, dice);
            canvas.DrawPath(shaft, paint);
        }
    }

    /// <summary>Returns a narrow triangle from the sun to the picture's lower edge.</summary>
    /// <param name="direction">In radians: 0 is straight down, higher values are further to the right. The shaft
    /// differs from it a little, at random.</param>
    private SKPath ShaftOutline(SKPoint sun, float direction, Random dice)
    {
        var angle = direction + (dice.NextSingle() - 0.5f) * 0.08f;
        var halfWidth = 0.01f + dice.NextSingle() * 0.028f;
        var height = size.Y - sun.Y;
        using var outline = new SKPathBuilder();
        outline.MoveTo(sun);
        outline.LineTo(sun.X + MathF.Tan(angle - halfWidth) * height, size.Y);
        outline.LineTo(sun.X + MathF.Tan(angle + halfWidth) * height, size.Y);
        outline.Close();
        return outline.Detach();
    }

    private void Glow(SKPoint middle, float radius, SKColor colour)
    {
        using var light = SKShader.CreateRadialGradient(
            middle,
            radius,
            [colour, colour.WithAlpha((byte)(colour.Alpha * 0.32f)), colour.WithAlpha(0)],
            [0, 0.42f, 1],
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint { Shader = light, BlendMode = SKBlendMode.Plus };
        canvas.DrawCircle(middle, radius, paint);
    }

    private void Bubbles(XElement part, Random dice)
    {
        using var paint = new SKPaint { IsAntialias = true };
        var count = (int)part.F32("count", 0);
        for (var i = 0; i < count; i++)
        {
            // The power makes most bubbles small.
            var radius = 2 + MathF.Pow(dice.NextSingle(), 3) * 11;

            // Keeps bubbles out of the middle third, where windows and titles are.
            var side = dice.NextSingle() * 0.34f;
            var isOnLeft = dice.Next(2) == 0;
            var x = size.X * (isOnLeft ? side : 1 - side);
            var y = dice.NextSingle() * size.Y * 0.85f;
            using var body = SKShader.CreateRadialGradient(
                new(x, y),
                radius,
                [new(0x08ffffff), new(0x26ffffff), new(0x88ffffff)],
                [0, 0.74f, 1],
                SKShaderTileMode.Clamp
            );
            paint.Shader = body;
            paint.Color = SKColors.White;
            canvas.DrawCircle(x, y, radius, paint);

            // The reflection of the light.
            paint.Shader = null;
            paint.Color = new(0xb0ffffff);
            canvas.DrawCircle(x - radius * 0.36f, y - radius * 0.4f, radius * 0.17f, paint);
        }
    }

    private void Dust(XElement part, Random dice)
    {
        var colour = part.Colours("colours")[0];
        var count = (int)part.F32("count", 0);
        for (var i = 0; i < count; i++)
        {
            var x = dice.NextSingle() * size.X;
            var y = dice.NextSingle() * size.Y;

            // The power makes most grains small.
            var radius = 2 + MathF.Pow(dice.NextSingle(), 4) * 12;
            var alpha = (byte)(60 + dice.Next(150));
            Glow(new(x, y), radius, colour.WithAlpha(alpha));
        }
    }

    /// <summary>Darkens the corners, which leads the eye to the middle.</summary>
    private void Shade(XElement part)
    {
        var corner = part.Colours("colours")[0];
        using var dark = SKShader.CreateRadialGradient(
            new(size.X / 2, size.Y * 0.42f),
            size.X * 0.68f,
            [corner.WithAlpha(0), corner.WithAlpha(0), corner],
            [0, 0.55f, 1],
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint { Shader = dark };
        canvas.DrawPaint(paint);
    }
}
