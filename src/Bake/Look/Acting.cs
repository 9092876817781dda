using Dorvane.Client.Games.NineLines;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>
/// Draws the frames in which a picture comes to life: in the first ones light runs over it, in the others it makes a
/// gesture, and ends as it began. A frame is larger than the picture, so that its movements aren't cut off.
/// </summary>
public static class Acting
{
    public const int Frames = Trov_Card.Frames;

    private const int Glints = Trov_Card.Glints;

    /// <summary>
    /// Resolution of the frames, as a fraction of the picture's. The picture moves too fast for anybody to notice.
    /// </summary>
    private const float Sharpness = 0.75f;

    /// <param name="act">
    /// "turn": once around; "swing": about its lower left end; "wave": like a flag, with the pole on the left; "nod":
    /// for portraits, whose edges don't move; "hop": for everything else.
    /// </param>
    public static SKBitmap Show(SKBitmap picture, string act, int frame)
    {
        var side = Math.Max(picture.Width, picture.Height);
        var pixels = (int)(side * TrovCells.FrameSize * Sharpness);
        var shown = new SKBitmap(new SKImageInfo(pixels, pixels, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(shown);
        using var image = SKImage.FromBitmap(picture);
        canvas.Clear(SKColors.Transparent);
        canvas.Translate(pixels / 2f, pixels / 2f);
        canvas.Scale(Sharpness);
        if (frame < Glints)
        {
            Draw(canvas, image);
            Glint(canvas, side, (frame + 1f) / Glints);
            return shown;
        }

        var progress = (frame - Glints + 1f) / (Frames - Glints);
        Gesture(canvas, image, act, progress);
        return shown;
    }

    private static void Gesture(SKCanvas canvas, SKImage image, string act, float progress)
    {
        var side = Math.Max(image.Width, image.Height);

        // The picture sways one and a half times and leaps twice; both fade out towards the last frame.
        var fade = 1 - progress;
        var sway = MathF.Sin(progress * 3 * MathF.Tau / 2) * fade;
        var leap = MathF.Abs(MathF.Sin(progress * MathF.Tau)) * fade;
        switch (act)
        {
            case "turn":
                // Begins and ends slowly.
                var degrees = 360 * progress * progress * (3 - 2 * progress);
                canvas.RotateDegrees(degrees);
                break;
            case "swing":
                canvas.RotateDegrees(-38 * sway, px: -0.3f * side, py: 0.3f * side);
                break;
            // These two bend the picture, so they also draw it.
            case "wave":
                Wave(canvas, image, progress);
                return;
            case "nod":
                Nod(canvas, image, new SKPoint(0.13f * sway, -0.06f * leap));
                return;
            case "hop":
                // The picture leaps. It is also squeezed and stretched, which doesn't move its lower edge.
                var lowerEdge = side / 2f;
                var height = 0.08f * side * leap;
                canvas.Translate(0, lowerEdge - height);
                canvas.Scale(1 - 0.1f * sway, 1 + 0.1f * sway);
                canvas.Translate(0, -lowerEdge);
                break;
            default:
                throw new InvalidDataException($"nobody knows how to act \"{act}\"");
        }
        Draw(canvas, image);
    }

    private static void Draw(SKCanvas canvas, SKImage image) =>
        canvas.DrawImage(
            image,
            SKRect.Create(-image.Width / 2f, -image.Height / 2f, image.Width, image.Height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );

    /// <summary>
    /// Draws a bright band over the picture, not around it. It moves from the left to the right as
    /// <paramref name="progress"/> goes from 0 to 1.
    /// </summary>
    private static void Glint(SKCanvas canvas, int side, float progress)
    {
        // The band begins and ends this far from the picture's middle, which is at 0. As a fraction of the side.
        const float farthest = 0.9f;
        var fromMiddle = 2 * farthest * progress - farthest;
        var middle = side * fromMiddle;
        using var paint = new SKPaint { BlendMode = SKBlendMode.SrcATop };
        paint.Shader = SKShader.CreateLinearGradient(
            new(middle - 0.16f * side, -0.08f * side),
            new(middle + 0.16f * side, 0.08f * side),
            [SKColors.Transparent, SKColors.White.WithAlpha(210), SKColors.Transparent],
            SKShaderTileMode.Clamp
        );
        canvas.DrawRect(SKRect.Create(-side, -side, 2 * side, 2 * side), paint);
    }

    /// <param name="shift">How far the picture's centre moves, as a fraction of the picture's size.</param>
    private static void Nod(SKCanvas canvas, SKImage image, SKPoint shift)
    {
        const int cellsPerSide = 16;
        using var paint = new SKPaint();
        paint.Shader = image.ToShader(
            SKShaderTileMode.Clamp,
            SKShaderTileMode.Clamp,
            new SKSamplingOptions(SKFilterMode.Linear)
        );

        // Two triangles for each cell of a grid over the picture.
        (int X, int Y)[] corners = [(0, 0), (1, 0), (0, 1), (1, 0), (1, 1), (0, 1)];
        var inPicture = new List<SKPoint>();
        var onCanvas = new List<SKPoint>();
        for (var cell = 0; cell < cellsPerSide * cellsPerSide; cell++)
            foreach (var (x, y) in corners)
            {
                var column = cell % cellsPerSide + x;
                var row = cell / cellsPerSide + y;

                // The corner's position in the picture, from 0 to 1.
                var u = column / (float)cellsPerSide;
                var v = row / (float)cellsPerSide;
                inPicture.Add(new(u * image.Width, v * image.Height));

                // The centre moves furthest, the edges stay where they are.
                var strength = MathF.Sin(MathF.PI * u) * MathF.Sin(MathF.PI * v);

                // On the canvas, the picture's centre is at 0.
                var movedU = u - 0.5f + shift.X * strength;
                var movedV = v - 0.5f + shift.Y * strength;
                onCanvas.Add(new(movedU * image.Width, movedV * image.Height));
            }
        canvas.DrawVertices(SKVertexMode.Triangles, [.. onCanvas], [.. inPicture], null, paint);
    }

    private static void Wave(SKCanvas canvas, SKImage image, float progress)
    {
        const int stripWidth = 2;
        var left = -image.Width / 2f;
        var top = -image.Height / 2f;
        for (var x = 0; x < image.Width; x += stripWidth)
        {
            // The wave is highest at the right end, and in the middle of the gesture.
            var greatestHeight = 0.09f * image.Height;
            var along = (float)x / image.Width;
            var swell = MathF.Sin(MathF.PI * progress);
            var height = greatestHeight * along * swell;
            var lift = height * MathF.Sin(MathF.Tau * (2 * progress - along));
            // Each strip covers a little of the next one, so that no gaps appear.
            canvas.DrawImage(
                image,
                SKRect.Create(x, 0, stripWidth, image.Height),
                SKRect.Create(left + x, top + lift, stripWidth + 0.5f, image.Height),
                SKSamplingOptions.Default
            );
        }
    }
}
