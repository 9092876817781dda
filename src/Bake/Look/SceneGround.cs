using System.Xml.Linq;
using Dorvane.Client.Config;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>Paints the ground of a scene: distant rocks, and sand in front of them.</summary>
internal sealed class SceneGround(SKCanvas canvas, SKPoint size)
{
    /// <summary>Paints distant rocks: high at the sides, low in the middle, where the fish are.</summary>
    public void PaintHills(XElement part, Random dice)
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
            var randomHeight = 0.2f + 0.6f * dice.NextSingle();
            var riseToSides = 1.1f * side * side;
            var peak = height * (randomHeight + riseToSides);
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

    /// <summary>Paints the sand with the light that the waves cast on it.</summary>
    public void PaintSand(XElement part, Random dice)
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
}
