using System.Xml.Linq;
using Dorvane.Client.Config;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>Paints the parts of a scene that have no drawing: water, ground and light.</summary>
internal sealed class SceneNature(SKCanvas canvas, SKPoint size)
{
    private const int FirstSeed = 5;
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
                Hills(part, dice);
                break;
            case "sand":
                Sand(part, dice);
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

    /// <summary>Paints distant rocks: high at the sides, low in the middle, where the fish are.</summary>
    private void Hills(XElement part, Random dice)
    {
        var ground = part.F32("y", 0);
        var height = part.F32("high", 0);
        using var hills = HillsOutline(ground, height, dice);
        using var light = SKShader.CreateLinearGradient(
            new(0, ground - height * 1.6f),
            new(0, ground + height),
            part.Colours("colours"),
            SKShaderTileMode.Clamp
        );
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, part.F32("blur", 1));
        using var round = SKPathEffect.CreateCorner(height * 0.5f);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Shader = light,
            MaskFilter = soft,
            PathEffect = round,
        };
        canvas.DrawPath(hills, paint);
    }

    private SKPath HillsOutline(float ground, float height, Random dice)
    {
        // How far the outline reaches beyond the picture.
        const float margin = 100;
        using var line = new SKPathBuilder();
        line.MoveTo(-margin, size.Y + margin);
        var x = -margin;
        while (x < size.X + margin)
        {
            // 0 in the middle, 1 at the sides.
            var side = MathF.Abs(x - size.X / 2) / (size.X / 2);

            // Each hill has a valley on its left, a peak, and a shoulder on its right.
            var hillWidth = height * (0.7f + 1.7f * dice.NextSingle());
            var peak = height * (0.2f + 0.6f * dice.NextSingle() + 1.1f * side * side);
            var valley = dice.NextSingle() * 16;
            var shoulder = peak * (0.82f + 0.3f * dice.NextSingle());
            line.LineTo(x, ground + valley);
            line.LineTo(x + hillWidth * 0.28f, ground - peak);
            line.LineTo(x + hillWidth * 0.66f, ground - shoulder);
            x += hillWidth * 1.1f;
        }
        line.LineTo(size.X + margin, size.Y + margin);
        line.Close();
        return line.Detach();
    }

    private void Sand(XElement part, Random dice)
    {
        var y = part.F32("y", 0);
        using var dune = DuneOutline(y, dice);
        using var colours = SKShader.CreateLinearGradient(
            new(0, y - 10),
            new(0, size.Y),
            part.Colours("colours"),
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint { IsAntialias = true, Shader = colours };
        canvas.DrawPath(dune, paint);
        Ripples(dune, y, part.F32("ripples", 0.3f));
    }

    /// <summary>Returns the outline of the sand: its upper edge is a long wave with a short one on it.</summary>
    private SKPath DuneOutline(float y, Random dice)
    {
        const float step = 20;
        using var line = new SKPathBuilder();
        line.MoveTo(-step, size.Y + step);
        var longPhase = dice.NextSingle() * 6;
        var shortPhase = dice.NextSingle() * 6;
        for (var x = -step; x <= size.X + step; x += step)
        {
            var longWave = 11 * MathF.Sin(x * 0.0062f + longPhase);
            var shortWave = 5 * MathF.Sin(x * 0.017f + shortPhase);
            line.LineTo(x, y + longWave + shortWave);
        }
        line.LineTo(size.X + step, size.Y + step);
        line.Close();
        return line.Detach();
    }

    /// <summary>
    /// Draws the pattern of light that the waves cast on the sand, in perspective: its lines converge towards the
    /// horizon.
    /// </summary>
    /// <param name="y">The dune's upper edge.</param>
    private void Ripples(SKPath dune, float y, float strength)
    {
        // Above the dune, so that the lines don't quite meet where it ends.
        var horizon = y - 70;
        using var tile = Tiles.Paint(Tiles.Ripples);
        using var image = SKImage.FromBitmap(tile);
        using var ripples = image.ToShader(
            SKShaderTileMode.Repeat,
            SKShaderTileMode.Repeat,
            new SKSamplingOptions(SKFilterMode.Linear),
            GroundPerspective(tile.Height, horizon)
        );
        using var paint = new SKPaint { IsAntialias = true, Shader = ripples, BlendMode = SKBlendMode.Plus };
        paint.ColorF = new(1, 1, 1, strength);
        canvas.DrawPath(dune, paint);
    }

    /// <summary>
    /// Returns the matrix that lays tiles on the ground. The first row begins at the picture's lower edge, and the
    /// further ones shrink towards the middle of the horizon.
    /// </summary>
    private SKMatrix GroundPerspective(int tileHeight, float horizon)
    {
        // The point (u, v) of the tiles appears at (x, y) in the picture:
        //     distance = 1 + v / tileHeight
        //     x = middle + 1.5 * u / distance
        //     y = horizon + (bottom - horizon) / distance
        // The matrix's rows are x * distance, y * distance and distance: the factors of u and v, and a constant.
        var middle = size.X / 2;
        var bottom = size.Y;
        return new(
            scaleX: 1.5f, skewX: middle / tileHeight, transX: middle,
            skewY: 0, scaleY: horizon / tileHeight, transY: bottom,
            persp0: 0, persp1: 1f / tileHeight, persp2: 1
        );
    }

    private void Shafts(XElement part, Random dice)
    {
        var sun = part.Point("from");
        var tint = part.Attribute("colours") is null ? SKColors.White : part.Colours("colours")[0];
        var light = part.F32("light", 0.25f);
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 11);
        using var fade = SKShader.CreateLinearGradient(
            default,
            new(0, size.Y * 0.9f),
            [tint.WithAlpha((byte)(255 * light)), tint.WithAlpha((byte)(110 * light)), tint.WithAlpha(0)],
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
        for (var i = part.F32("count", 0); i > 0; i--)
        {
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
        for (var i = part.F32("count", 0); i > 0; i--)
        {
            var x = dice.NextSingle() * size.X;
            var y = dice.NextSingle() * size.Y;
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
