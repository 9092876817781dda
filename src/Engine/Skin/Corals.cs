using SkiaSharp;

namespace Dorvane.Engine.Skin;

/// <summary>
/// Paints the corals, rocks and weeds of <see cref="Sea"/>. Corals and rocks are shaded to look round, with the light
/// coming from the upper left.
/// </summary>
internal sealed class Corals(SKCanvas canvas, Random dice, float haze) : IDisposable
{
    /// <summary>
    /// The strokes that make a branch look round, from its dark edge to its highlight. Share is the width of the stroke
    /// and Shift its offset to the upper left, both as fractions of the branch's thickness; Light is the brightness.
    /// </summary>
    private static readonly (float Share, float Shift, float Light)[] m_Coats =
    [(1.1f, 0, 0.42f), (0.78f, 0.07f, 0.9f), (0.42f, 0.16f, 1.2f), (0.14f, 0.22f, 1.7f)];

    private static readonly SKColor m_Water = new(0xff0f5aa4);
    private readonly SKPaint m_Paint = new()
    {
        IsAntialias = true,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
    };

    public void Branches(float x, float y, float height, uint colour)
    {
        // Draws all branches of one thickness as a single path: blurring each branch alone would take most of the time
        // in which the sea is painted.
        const int forks = 4;
        var branches = new SKPathBuilder[forks + 1];
        for (var i = 0; i <= forks; i++)
            branches[i] = new();
        void Grow(SKPoint from, float angle, float length, int fork)
        {
            var to = new SKPoint(from.X + MathF.Sin(angle) * length, from.Y - MathF.Cos(angle) * length);
            branches[fork].MoveTo(from);
            branches[fork].LineTo(to);
            for (var side = -1; fork < forks && side < 2; side += 2)
                Grow(
                    to,
                    angle * 0.86f + side * (0.26f + 0.34f * dice.NextSingle()),
                    length * (0.7f + 0.14f * dice.NextSingle()),
                    fork + 1
                );
        }
        for (var side = -1; side <= 1; side++)
            Grow(new(x + side * height * 0.05f, y), side * 0.46f, height * 0.27f, 0);
        var paths = branches.Select(branch => branch.Detach()).ToList();

        m_Paint.Style = SKPaintStyle.Stroke;
        foreach (var (share, shift, light) in m_Coats)
        {
            using var soft = shift > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, height * 0.006f) : null;
            m_Paint.MaskFilter = soft;
            m_Paint.Color = Tint(colour, light);
            for (var fork = 0; fork <= forks; fork++)
            {
                var thick = height * 0.078f * MathF.Pow(0.8f, fork);
                m_Paint.StrokeWidth = thick * share;
                canvas.Translate(-thick * shift, -thick * shift);
                canvas.DrawPath(paths[fork], m_Paint);
                canvas.Translate(thick * shift, thick * shift);
            }
        }
        paths.ForEach(path => path.Dispose());
        m_Paint.MaskFilter = null;
    }

    public void Tubes(float x, float y, float height, uint colour)
    {
        for (var i = 0; i < 5; i++)
        {
            float wide = height * 0.26f,
                tall = height * (0.6f + 0.4f * dice.NextSingle()),
                left = x + (i - 2.5f) * wide * 0.86f;
            var tube = new SKRect(left, y - tall, left + wide, y + 8);
            Body(tube, wide * 0.4f, colour);
            var mouth = new SKRect(left, y - tall - wide * 0.2f, left + wide, y - tall + wide * 0.34f);
            Fill(Tint(colour, 1.3f));
            canvas.DrawOval(mouth, m_Paint);
            mouth.Inflate(-wide * 0.17f, -wide * 0.1f);
            Fill(Tint(colour, 0.42f));
            canvas.DrawOval(mouth, m_Paint);
        }
    }

    public void Dome(float x, float y, float radius, uint colour)
    {
        var box = new SKRect(x - radius, y - radius * 1.1f, x + radius, y + radius);
        using var light = Light(new(x - radius * 0.35f, y - radius * 0.65f), radius * 1.7f, colour);
        m_Paint.Shader = light;
        Fill(SKColors.White);
        canvas.DrawOval(box, m_Paint);
        m_Paint.Shader = null;

        (m_Paint.Style, m_Paint.StrokeWidth, m_Paint.Color) = (
            SKPaintStyle.Stroke,
            radius * 0.06f,
            Tint(colour, 0.66f).WithAlpha(150)
        );
        for (var ring = 0.25f; ring < 1; ring += 0.25f)
        {
            var half = radius * ring;
            canvas.DrawArc(new(x - half, y - radius * 1.02f, x + half, y + radius), 180, 180, false, m_Paint);
        }
    }

    public void Rock(float x, float y, float wide, float high, uint colour)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(x - wide / 2, y + 20);
        const int corners = 7;
        for (var i = 1; i < corners; i++)
        {
            var angle = MathF.PI * i / corners;
            var reach = 0.86f + 0.2f * dice.NextSingle();
            outline.LineTo(x - MathF.Cos(angle) * wide / 2 * reach, y - MathF.Sin(angle) * high * reach);
        }
        outline.LineTo(x + wide / 2, y + 20);
        outline.Close();
        using var path = outline.Detach();
        using var round = SKPathEffect.CreateCorner(high * 0.3f);
        using var light = Light(new(x - wide * 0.2f, y - high * 0.8f), wide * 0.9f, colour);
        m_Paint.PathEffect = round;
        m_Paint.Shader = light;
        Fill(SKColors.White);
        canvas.DrawPath(path, m_Paint);
        m_Paint.PathEffect = null;
        m_Paint.Shader = null;
    }

    public void Weed(float x, float y, float height, int blades, uint colour)
    {
        for (var i = 0; i < blades; i++)
        {
            float left = x + (i - blades / 2f) * 17,
                tall = height * (0.55f + 0.45f * dice.NextSingle()),
                lean = (dice.NextSingle() - 0.5f) * 60,
                wide = 6 + 5 * dice.NextSingle();
            using var blade = new SKPathBuilder();
            blade.MoveTo(left - wide / 2, y);
            blade.CubicTo(left - 26, y - tall * 0.35f, left + 26 + lean / 2, y - tall * 0.65f, left + lean, y - tall);
            blade.CubicTo(left + 30 + lean / 2, y - tall * 0.6f, left - 14, y - tall * 0.3f, left + wide / 2, y);
            blade.Close();
            using var path = blade.Detach();
            using var light = SKShader.CreateLinearGradient(
                new(0, y - tall),
                new(0, y),
                [Tint(colour, 1.35f), Tint(colour, 0.55f)],
                SKShaderTileMode.Clamp
            );
            m_Paint.Shader = light;
            Fill(SKColors.White);
            canvas.DrawPath(path, m_Paint);
            m_Paint.Shader = null;
        }
    }

    public void Dispose() => m_Paint.Dispose();

    private void Body(SKRect box, float radius, uint colour)
    {
        using var round = SKShader.CreateLinearGradient(
            new(box.Left, 0),
            new(box.Right, 0),
            [Tint(colour, 0.8f), Tint(colour, 1.25f), Tint(colour, 0.95f), Tint(colour, 0.5f)],
            [0, 0.25f, 0.55f, 1],
            SKShaderTileMode.Clamp
        );
        m_Paint.Shader = round;
        Fill(SKColors.White);
        canvas.DrawRoundRect(box, radius, radius, m_Paint);
        m_Paint.Shader = null;
    }

    private SKShader Light(SKPoint at, float reach, uint colour) =>
        SKShader.CreateRadialGradient(
            at,
            reach,
            [Tint(colour, 1.4f), Tint(colour, 0.95f), Tint(colour, 0.4f)],
            [0, 0.45f, 1],
            SKShaderTileMode.Clamp
        );

    private void Fill(SKColor colour)
    {
        m_Paint.Style = SKPaintStyle.Fill;
        m_Paint.Color = colour;
    }

    /// <summary>
    /// Multiplies a colour's brightness by <paramref name="light"/>, then mixes it with the water's colour, whose
    /// fraction is the haze (0 to 1).
    /// </summary>
    private SKColor Tint(uint colour, float light)
    {
        byte Part(int shift, byte water) =>
            (byte)(Math.Min(255, (colour >> shift & 255) * light) * (1 - haze) + water * haze);
        return new(Part(16, m_Water.Red), Part(8, m_Water.Green), Part(0, m_Water.Blue));
    }
}
