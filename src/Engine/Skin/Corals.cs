using SkiaSharp;

namespace Dorvane.Engine.Skin;

/// <summary>
/// Paints the corals, rocks and weeds of <see cref="Sea"/>. Corals and rocks are shaded to look round, with the light
/// coming from the upper left.
/// </summary>
internal sealed class Corals(SKCanvas canvas, Random dice, float haze) : IDisposable
{
    /// <summary>How many times in a row a branch forks.</summary>
    private const int Forks = 4;

    /// <summary>
    /// The strokes that make a branch look round, from its dark edge to its highlight. Width is that of the stroke and
    /// Offset its distance to the upper left, both as fractions of the branch's thickness; Light is the brightness.
    /// </summary>
    private static readonly (float Width, float Offset, float Light)[] m_Coats =
    [
        (1.1f, 0, 0.42f),
        (0.78f, 0.07f, 0.9f),
        (0.42f, 0.16f, 1.2f),
        (0.14f, 0.22f, 1.7f),
    ];

    private static readonly SKColor m_WaterColour = new(0xff0f5aa4);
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
        var paths = GrowBranches(x, y, height);
        m_Paint.Style = SKPaintStyle.Stroke;
        foreach (var (width, offset, light) in m_Coats)
        {
            using var soft = offset > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, height * 0.006f) : null;
            m_Paint.MaskFilter = soft;
            m_Paint.Color = Tint(colour, light);
            for (var fork = 0; fork <= Forks; fork++)
            {
                var thickness = height * 0.078f * MathF.Pow(0.8f, fork);
                var distance = thickness * offset;
                m_Paint.StrokeWidth = thickness * width;
                canvas.Translate(-distance, -distance);
                canvas.DrawPath(paths[fork], m_Paint);
                canvas.Translate(distance, distance);
            }
        }
        foreach (var path in paths)
            path.Dispose();
        m_Paint.MaskFilter = null;
    }

    public void Tubes(float x, float y, float height, uint colour)
    {
        const int count = 5;
        var width = height * 0.26f;
        for (var i = 0; i < count; i++)
        {
            var left = x + (i - count / 2f) * width * 0.86f;
            var right = left + width;
            var top = y - height * (0.6f + 0.4f * dice.NextSingle());
            Cylinder(new(left, top, right, y + 8), width * 0.4f, colour);

            var rim = new SKRect(left, top - width * 0.2f, right, top + width * 0.34f);
            UseFill(Tint(colour, 1.3f));
            canvas.DrawOval(rim, m_Paint);

            var hole = rim;
            hole.Inflate(-width * 0.17f, -width * 0.1f);
            UseFill(Tint(colour, 0.42f));
            canvas.DrawOval(hole, m_Paint);
        }
    }

    public void Dome(float x, float y, float radius, uint colour)
    {
        var box = new SKRect(x - radius, y - radius * 1.1f, x + radius, y + radius);
        var brightest = new SKPoint(x - radius * 0.35f, y - radius * 0.65f);
        using var light = SphereShader(brightest, radius * 1.7f, colour);
        m_Paint.Shader = light;
        UseFill(SKColors.White);
        canvas.DrawOval(box, m_Paint);
        m_Paint.Shader = null;

        // Upper halves of ever wider ellipses look like grooves from the top to the ground.
        m_Paint.Style = SKPaintStyle.Stroke;
        m_Paint.StrokeWidth = radius * 0.06f;
        m_Paint.Color = Tint(colour, 0.66f).WithAlpha(150);
        for (var ring = 0.25f; ring < 1; ring += 0.25f)
        {
            var half = radius * ring;
            var groove = new SKRect(x - half, y - radius * 1.02f, x + half, y + radius);
            canvas.DrawArc(groove, startAngle: 180, sweepAngle: 180, useCenter: false, m_Paint);
        }
    }

    public void Rock(float x, float y, float width, float height, uint colour)
    {
        // The rock's foot is hidden in the ground.
        var foot = y + 20;
        using var outline = new SKPathBuilder();
        outline.MoveTo(x - width / 2, foot);
        const int corners = 7;
        for (var i = 1; i < corners; i++)
        {
            var angle = MathF.PI * i / corners;
            var unevenness = 0.86f + 0.2f * dice.NextSingle();
            var toLeft = MathF.Cos(angle) * width / 2 * unevenness;
            var upwards = MathF.Sin(angle) * height * unevenness;
            outline.LineTo(x - toLeft, y - upwards);
        }
        outline.LineTo(x + width / 2, foot);
        outline.Close();
        using var path = outline.Detach();
        using var round = SKPathEffect.CreateCorner(height * 0.3f);
        var brightest = new SKPoint(x - width * 0.2f, y - height * 0.8f);
        using var light = SphereShader(brightest, width * 0.9f, colour);
        m_Paint.PathEffect = round;
        m_Paint.Shader = light;
        UseFill(SKColors.White);
        canvas.DrawPath(path, m_Paint);
        m_Paint.PathEffect = null;
        m_Paint.Shader = null;
    }

    public void Weed(float x, float y, float height, int blades, uint colour)
    {
        for (var i = 0; i < blades; i++)
        {
            var foot = x + (i - blades / 2f) * 17;
            var bladeHeight = height * (0.55f + 0.45f * dice.NextSingle());
            var lean = (dice.NextSingle() - 0.5f) * 60;
            var width = 6 + 5 * dice.NextSingle();
            using var blade = new SKPathBuilder();
            // Each of the blade's two edges is a curve: one goes up to the tip, the other back to the ground.
            blade.MoveTo(foot - width / 2, y);
            blade.CubicTo(
                new(foot - 26, y - bladeHeight * 0.35f),
                new(foot + 26 + lean / 2, y - bladeHeight * 0.65f),
                new(foot + lean, y - bladeHeight)
            );
            blade.CubicTo(
                new(foot + 30 + lean / 2, y - bladeHeight * 0.6f),
                new(foot - 14, y - bladeHeight * 0.3f),
                new(foot + width / 2, y)
            );
            blade.Close();
            using var path = blade.Detach();
            using var light = SKShader.CreateLinearGradient(
                new(0, y - bladeHeight),
                new(0, y),
                [Tint(colour, 1.35f), Tint(colour, 0.55f)],
                SKShaderTileMode.Clamp
            );
            m_Paint.Shader = light;
            UseFill(SKColors.White);
            canvas.DrawPath(path, m_Paint);
            m_Paint.Shader = null;
        }
    }

    public void Dispose() => m_Paint.Dispose();

    /// <summary>
    /// Returns a coral's branches: one path for each thickness, the thickest first. The caller disposes them.
    /// </summary>
    private SKPath[] GrowBranches(float x, float y, float height)
    {
        var branches = new SKPathBuilder[Forks + 1];
        for (var fork = 0; fork <= Forks; fork++)
            branches[fork] = new();
        for (var side = -1; side <= 1; side++)
        {
            var foot = new SKPoint(x + side * height * 0.05f, y);
            Grow(foot, angle: side * 0.46f, length: height * 0.27f, fork: 0);
        }
        return Array.ConvertAll(branches, static branch => branch.Detach());

        // The angle is measured from the vertical, to the right.
        void Grow(SKPoint from, float angle, float length, int fork)
        {
            var to = new SKPoint(from.X + MathF.Sin(angle) * length, from.Y - MathF.Cos(angle) * length);
            branches[fork].MoveTo(from);
            branches[fork].LineTo(to);
            if (fork == Forks)
                return;

            for (var side = -1; side <= 1; side += 2)
            {
                var nextAngle = angle * 0.86f + side * (0.26f + 0.34f * dice.NextSingle());
                var nextLength = length * (0.7f + 0.14f * dice.NextSingle());
                Grow(to, nextAngle, nextLength, fork + 1);
            }
        }
    }

    private void Cylinder(SKRect box, float radius, uint colour)
    {
        using var round = SKShader.CreateLinearGradient(
            new(box.Left, 0),
            new(box.Right, 0),
            [Tint(colour, 0.8f), Tint(colour, 1.25f), Tint(colour, 0.95f), Tint(colour, 0.5f)],
            [0, 0.25f, 0.55f, 1],
            SKShaderTileMode.Clamp
        );
        m_Paint.Shader = round;
        UseFill(SKColors.White);
        canvas.DrawRoundRect(box, radius, radius, m_Paint);
        m_Paint.Shader = null;
    }

    private SKShader SphereShader(SKPoint middle, float radius, uint colour) =>
        SKShader.CreateRadialGradient(
            middle,
            radius,
            [Tint(colour, 1.4f), Tint(colour, 0.95f), Tint(colour, 0.4f)],
            [0, 0.45f, 1],
            SKShaderTileMode.Clamp
        );

    private void UseFill(SKColor colour)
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
        var red = Channel(shift: 16, m_WaterColour.Red);
        var green = Channel(shift: 8, m_WaterColour.Green);
        var blue = Channel(shift: 0, m_WaterColour.Blue);
        return new(red, green, blue);

        byte Channel(int shift, byte water)
        {
            var lit = Math.Min(255, ((colour >> shift) & 255) * light);
            return (byte)(lit * (1 - haze) + water * haze);
        }
    }
}
