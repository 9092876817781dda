/*
 * Paints a whole-screen sea from back to front: water, hills and light rays, then sand, corals and
 * bubbles, and last a dark tint over the corners. The soft layers go through PaintCoarsely, which
 * draws them on a small surface and enlarges it; the rest is drawn straight on the canvas. One
 * Random with a fixed seed passes through the steps, so a background comes out the same each time
 * it is painted. An added, removed or reordered draw from it therefore changes whatever is painted
 * afterwards.
 */
using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using SkiaSharp;

namespace Dorvane.Engine.Skin;

/// <summary>
/// Paints the motionless underwater backgrounds of whole screens: water lit from above, hills in the haze, and corals
/// on the sand.
/// </summary>
internal static class Sea
{
    private const float Width = Stage.Width;
    private const float Height = Stage.Height;

    /// <summary>
    /// The wanted size is ignored, since the picture has the stage's size. A name other than
    /// "sea-deep" gives the bright variant.
    /// </summary>
    public static Picture Paint(string name, Vector2 _)
    {
        var isDeep = name == "sea-deep";
        return SkinPicture.Make(name, new(Width, Height), bleed: 0, border: 0, (canvas, _) => Paint(canvas, isDeep));
    }

    private static void Paint(SKCanvas canvas, bool isDeep)
    {
        // The seed differs per variant, so the two seas differ in their shapes as well as their
        // colours.
        var dice = new Random(isDeep ? 11 : 5);
        PaintCoarsely(canvas, PaintBackground);
        PaintSand(canvas, dice, isDeep);
        PaintGarden(canvas, dice, isDeep);
        PaintBubbles(canvas, dice);
        // Comes last so that corals and bubbles are darkened too. The small surface starts out
        // transparent, so only the tint is laid over the finished picture.
        PaintCoarsely(canvas, DarkenCorners);

        void PaintBackground(SKCanvas background)
        {
            PaintWater(background, isDeep);
            PaintHills(background, dice, isDeep);
            PaintLightRays(background, dice);
        }
    }

    /// <summary>
    /// Paints distant or blurred parts at a smaller size and stretches them: they have no sharp edges, and this takes a
    /// fraction of the time.
    /// </summary>
    private static void PaintCoarsely(SKCanvas canvas, Action<SKCanvas> paint)
    {
        // With 0.4 in both directions, only 0.4 * 0.4 = 16% of the pixels are painted.
        const float scale = 0.4f;
        const int width = (int)(Width * scale);
        const int height = (int)(Height * scale);
        using var small = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        // Lets the callbacks use the same stage coordinates as the steps that paint at full size.
        small.Canvas.Scale(scale);
        paint(small.Canvas);
        using var picture = small.Snapshot();
        // Linear filtering blends neighbouring pixels; without it the enlargement by 2.5 would
        // show as blocks.
        canvas.DrawImage(picture, SKRect.Create(Width, Height), new SKSamplingOptions(SKFilterMode.Linear));
    }

    private static void PaintWater(SKCanvas canvas, bool isDeep)
    {
        SKColor[] colours = isDeep
            ? [new(0xff2fb4e6), new(0xff1479c4), new(0xff0b4c97), new(0xff072c62)]
            : [new(0xff7be6f8), new(0xff2eb0e4), new(0xff1576c0), new(0xff0c4a90)];
        using var water = SKShader.CreateLinearGradient(
            default, new(0, Height), colours, [0, 0.3f, 0.66f, 1], SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint { Shader = water };
        canvas.DrawPaint(paint);

        // The sun's centre is 60 above the screen, so its glow of radius 620 ends at y = 560 in
        // the middle.
        using var sun = SKShader.CreateRadialGradient(
            new(Width / 2, -60),
            620,
            [new(0x90ffffff), new(0x30c8f6ff), new(0x00c8f6ff)],
            [0, 0.4f, 1],
            SKShaderTileMode.Clamp
        );
        paint.Shader = sun;
        // Plus adds the glow to the water, so it can only brighten. The last colour has no opacity
        // and adds nothing beyond the radius.
        paint.BlendMode = SKBlendMode.Plus;
        canvas.DrawPaint(paint);
    }

    /// <summary>Paints three rows of rocks. The farthest have nearly the water's own colour.</summary>
    private static void PaintHills(SKCanvas canvas, Random dice, bool isDeep)
    {
        uint[] colours = isDeep ? [0xff1a6fb4, 0xff11559a, 0xff0c4080] : [0xff3aa6d8, 0xff2488c4, 0xff186aa8];
        for (var row = 0; row < colours.Length; row++)
        {
            // The rows start at 62%, 71% and 80% of the height. Nearer ones are lower and painted
            // later, so they cover the feet of those behind.
            var ground = Height * (0.62f + 0.09f * row);
            using var hills = RowOfRocks(ground, dice);
            using var haze = SKShader.CreateLinearGradient(
                new(0, ground - 120),
                new(0, ground + 120),
                [Tint(colours[row], 1.16f), Tint(colours[row], 0.86f)],
                SKShaderTileMode.Clamp
            );
            // The blur falls from 3 to 2 to 1, which makes nearer rows sharper.
            using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3 - row);
            // Rounds the corners of the outline, which consists of straight lines only.
            using var round = SKPathEffect.CreateCorner(44);
            using var paint = new SKPaint
            {
                IsAntialias = true,
                Shader = haze,
                MaskFilter = soft,
                PathEffect = round,
            };
            canvas.DrawPath(hills, paint);
        }
    }

    /// <summary>Returns the outline of rocks from one side of the screen to the other, a little beyond both.</summary>
    /// <param name="ground">Y of the highest valleys between the rocks; the others are up to 20 lower.</param>
    private static SKPath RowOfRocks(float ground, Random dice)
    {
        // Keeps the outline's ends, with their rounded and blurred corners, out of sight.
        const float beyond = 200;
        using var line = new SKPathBuilder();
        line.MoveTo(-beyond, Height + beyond);
        var x = -beyond;
        while (x < Width + beyond)
        {
            // Rocks are higher towards the sides, which leaves the middle of the screen open.
            var fromMiddle = MathF.Abs(x - Width / 2) / (Width / 2);
            var width = 60 + dice.NextSingle() * 110;
            var usualHeight = 40 + dice.NextSingle() * 70;
            // The factor is 0.4 in the middle and 1.8 at the screen's edges, so a usual height of
            // 100 becomes 40 or 180.
            var growth = 0.4f + 1.4f * fromMiddle * fromMiddle;
            var height = usualHeight * growth;

            // Each rock has a valley on its left, a peak, and a shoulder on its right.
            var valley = dice.NextSingle() * 20;
            // Between 0.8 and 1.1 of the height, so the shoulder is sometimes higher than the
            // peak.
            var shoulder = height * (0.8f + 0.3f * dice.NextSingle());
            line.LineTo(x, ground + valley);
            line.LineTo(x + width * 0.3f, ground - height);
            line.LineTo(x + width * 0.7f, ground - shoulder);
            // For a width of 100, the peak is at 30, the shoulder at 70 and the next valley at
            // 125, which makes the right slope longer than the left. The number of rocks, and so
            // of draws from the dice, depends on these widths.
            x += width * 1.25f;
        }
        line.LineTo(Width + beyond, Height + beyond);
        line.Close();
        return line.Detach();
    }

    /// <summary>Paints rays of light, which all come from one sun above the middle of the screen.</summary>
    private static void PaintLightRays(SKCanvas canvas, Random dice)
    {
        var sun = new SKPoint(Width / 2, -420);
        // The light has faded out at 86% of the height. The rays' lower ends, at y = -420 + 1120 =
        // 700, must stay below that, or their edges would show.
        using var light = SKShader.CreateLinearGradient(
            default,
            new(0, Height * 0.86f),
            [new(0x3cffffff), new(0x18ffffff), new(0x00ffffff)],
            SKShaderTileMode.Clamp
        );
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Shader = light,
            MaskFilter = soft,
            BlendMode = SKBlendMode.Plus,
        };
        const float length = 1120;
        const int count = 13;
        const int middle = count / 2;
        for (var i = 0; i < count; i++)
        {
            // The ray's direction: 0 is straight down, a positive angle to the right.
            var evenAngle = (i - middle) * 0.105f;
            // At most 0.03 either way, against 0.105 between neighbours. Rays may still overlap,
            // as each is up to 0.036 wide on both sides of its direction; the light then adds up.
            var deviation = (dice.NextSingle() - 0.5f) * 0.06f;
            var angle = evenAngle + deviation;
            var halfAngle = 0.012f + dice.NextSingle() * 0.024f;
            using var ray = new SKPathBuilder();
            ray.MoveTo(sun);
            ray.LineTo(sun.X + MathF.Tan(angle - halfAngle) * length, sun.Y + length);
            ray.LineTo(sun.X + MathF.Tan(angle + halfAngle) * length, sun.Y + length);
            ray.Close();
            using var path = ray.Detach();
            canvas.DrawPath(path, paint);
        }
    }

    private static void PaintSand(SKCanvas canvas, Random dice, bool isDeep)
    {
        using var line = new SKPathBuilder();
        // The outline runs 10 beyond the sides and the bottom, so that only its wavy top edge is
        // seen.
        line.MoveTo(-10, Height * 0.895f);
        line.CubicTo(Width * 0.25f, Height * 0.86f, Width * 0.5f, Height * 0.935f, Width * 0.72f, Height * 0.9f);
        line.CubicTo(Width * 0.85f, Height * 0.88f, Width * 0.95f, Height * 0.88f, Width + 10, Height * 0.9f);
        line.LineTo(Width + 10, Height + 10);
        line.LineTo(-10, Height + 10);
        line.Close();
        using var path = line.Detach();
        SKColor[] colours = isDeep ? [new(0xff8fb3b4), new(0xff3c6f8e)] : [new(0xfff0e2b0), new(0xff86a898)];
        using var shader = SKShader.CreateLinearGradient(
            new(0, Height * 0.87f),
            new(0, Height),
            colours,
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(path, paint);

        // The clip keeps ripples out of the water, as some start above the sand's edge. Without
        // the Restore, corals and bubbles would be cut off at that edge too.
        canvas.Save();
        canvas.ClipPath(path, antialias: true);
        PaintRipples(canvas, dice);
        canvas.Restore();
    }

    /// <summary>Paints the bright ripples that light makes on the sand below waves.</summary>
    private static void PaintRipples(SKCanvas canvas, Random dice)
    {
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 1.6f);
        using var ripple = new SKPaint
        {
            IsAntialias = true,
            IsStroke = true,
            StrokeWidth = 2.6f,
            Color = new(0x34ffffff),
            MaskFilter = soft,
        };
        for (var i = 0; i < 90; i++)
        {
            // Ripples nearer to the viewer are larger.
            var nearness = dice.NextSingle();
            var width = 40 + nearness * 90;
            var height = 5 + nearness * 9;
            // Starts up to 80 left of the screen, so that ripples also cross its left edge.
            var left = dice.NextSingle() * (Width + 80) - 80;
            var top = Height * (0.885f + 0.115f * nearness);
            // Angles run clockwise from the right, with 270 at the top. An arc from 190 to 219
            // that spans 100 to 159 degrees thus follows the upper part of its oval.
            var startAngle = 190 + dice.Next(30);
            var sweepAngle = 100 + dice.Next(60);
            canvas.DrawArc(SKRect.Create(left, top, width, height), startAngle, sweepAngle, useCenter: false, ripple);
        }
    }

    private static void PaintGarden(SKCanvas canvas, Random dice, bool isDeep)
    {
        // Positions are plain stage coordinates, not fractions of Width and Height, and leave the
        // middle between x = 330 and 946 without a plant or rock of its own. Corals gets the
        // shared dice, so a change in this list may also alter the bubbles.
        using var garden = new Corals(canvas, dice, haze: isDeep ? 0.45f : 0.12f);

        // The position on the ground, the size and the colour of each. Later ones cover earlier ones.
        garden.Weed(150, 660, 250, blades: 6, 0xff2f9e6a);
        garden.Weed(1120, 650, 290, blades: 7, 0xff2f9e6a);
        garden.Rock(40, 700, 190, 110, 0xff4a6d92);
        garden.Rock(1230, 706, 230, 130, 0xff4a6d92);
        garden.Branches(62, 662, 230, 0xfff0566a);
        garden.Branches(1216, 650, 260, 0xffe0529c);
        garden.Tubes(196, 690, 92, 0xffffb03c);
        garden.Tubes(1076, 694, 84, 0xffa46cf0);
        garden.Branches(262, 700, 110, 0xffff9a4a);
        garden.Branches(1010, 702, 96, 0xffff6a5c);
        garden.Dome(122, 706, 62, 0xff4ecbb4);
        garden.Dome(1152, 708, 56, 0xffffc85a);
        garden.Rock(330, 712, 70, 34, 0xff5d7f9c);
        garden.Rock(946, 714, 60, 28, 0xff5d7f9c);
    }

    private static void PaintBubbles(SKCanvas canvas, Random dice)
    {
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 34; i++)
        {
            // The cube makes most bubbles small: the radius is between 2 and 13, but a draw of 0.5
            // gives only 2 + 0.125 * 11 = 3.4.
            var radius = 2 + MathF.Pow(dice.NextSingle(), 3) * 11;
            // Leaves the middle third free, since windows and titles are shown there.
            var fromSide = dice.NextSingle() * 0.34f;
            var isLeft = dice.Next(2) == 0;
            var x = Width * (isLeft ? fromSide : 1 - fromSide);
            var y = dice.NextSingle() * Height * 0.8f;
            using var body = SKShader.CreateRadialGradient(
                new(x, y),
                radius,
                [new(0x08ffffff), new(0x2cffffff), new(0x90ffffff)],
                [0, 0.74f, 1],
                SKShaderTileMode.Clamp
            );
            paint.Shader = body;
            // Restores full opacity, which the previous bubble's highlight lowered to 0xc0 and
            // which would weaken the shader.
            paint.Color = SKColors.White;
            canvas.DrawCircle(x, y, radius, paint);
            // A shader would take the place of the highlight's plain colour.
            paint.Shader = null;
            paint.Color = new(0xc0ffffff);
            canvas.DrawCircle(x - radius * 0.36f, y - radius * 0.4f, radius * 0.17f, paint);
        }
    }

    /// <summary>Darkens the corners, which leads the eye to the middle.</summary>
    private static void DarkenCorners(SKCanvas canvas)
    {
        // Nothing is darkened within 0.55 * 0.68 = 37% of the screen's width from the centre. The
        // clear stops use the same blue as the dark one, so only the opacity changes outwards.
        using var dark = SKShader.CreateRadialGradient(
            new(Width / 2, Height * 0.42f),
            Width * 0.68f,
            [new(0x00021c44), new(0x00021c44), new(0x78021c44)],
            [0, 0.55f, 1],
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint { Shader = dark };
        canvas.DrawPaint(paint);
    }

    /// <summary>
    /// Multiplies red, green and blue by the brightness and drops the colour's own opacity: the
    /// result is opaque. For 0xff3aa6d8 and 1.16, blue is 216 * 1.16 = 250.56, cut to 250. The
    /// limit of 255 keeps brighter results within a byte.
    /// </summary>
    private static SKColor Tint(uint colour, float brightness)
    {
        return new(Part(16), Part(8), Part(0));

        byte Part(int shift) => (byte)Math.Min(255, ((colour >> shift) & 255) * brightness);
    }
}
