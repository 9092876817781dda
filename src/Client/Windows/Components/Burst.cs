using System.Globalization;
using System.Numerics;

namespace Dorvane.Client.Windows;

/// <summary>
/// Small pictures, such as petals, sparks or hearts, that fly out from the node's centre in all directions and fall,
/// again and again.
/// </summary>
public sealed class Burst(string picture, float size, int count, float reach, float seconds) : Scenery(picture)
{
    /// <summary>How far the pictures have fallen at the end of a burst, as a multiple of the reach.</summary>
    private const float Weight = 1.1f;

    /// <summary>How far the picture with the shortest path flies, as a fraction of the reach.</summary>
    private const float Least = 0.35f;

    /// <summary>
    /// Reads the text of a layout, such as "Glow/spark 40 14 160 1.4": picture, size, count, how far the pictures fly,
    /// and seconds between bursts.
    /// </summary>
    public static Burst Read(string text)
    {
        var parts = text.Split(' ');
        return new(parts[0], Number(parts[1]), (int)Number(parts[2]), Number(parts[3]), Number(parts[4]));

        static float Number(string part) => float.Parse(part, CultureInfo.InvariantCulture);
    }

    protected override void Show(float time)
    {
        // Progress of the current burst, from 0 to 1. The pictures fly fast at first, and fall faster and faster.
        var progress = (time / seconds) % 1;
        var flownFraction = MathF.Sqrt(progress);
        var fall = new Vector2(0, reach * Weight * progress * progress);

        // They soon reach their full size, and fade at the end.
        var growth = MathF.Min(1, 6 * progress);
        var alpha = MathF.Min(1, 3 * (1 - progress));

        for (var index = 0; index < count; index++)
        {
            // The golden angle spreads any number of pictures evenly.
            const float goldenAngle = 2.399963f;
            var angle = index * goldenAngle;
            var direction = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
            var position = direction * (DistanceOf(index) * flownFraction) - fall;

            var width = FullWidthOf(index) * growth;
            var turn = angle + progress * 4;
            StampInWindow(position, Picture.Size * (width / Picture.Size.X), turn, alpha);
        }
    }

    /// <summary>How far a picture flies until the end of the burst.</summary>
    private float DistanceOf(int index)
    {
        // Not the ratio of the golden angle: with the same one, the pictures would form lines.
        var variation = (index * 0.754878f) % 1;
        return reach * (Least + (1 - Least) * variation);
    }

    /// <summary>Width of a picture once it has grown. The smallest are half as wide as the largest.</summary>
    private float FullWidthOf(int index)
    {
        var variation = (index * 0.37f) % 1;
        return size * (0.5f + 0.5f * variation);
    }
}
