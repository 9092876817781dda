using System.Globalization;
using System.Numerics;

namespace Dorvane.Client.Windows;

/// <summary>
/// Small pictures that fly one after the other, in a curve, from the node's centre to another position, such as coins
/// into a purse.
/// </summary>
/// <param name="target">The target, relative to the node.</param>
public sealed class EndlessFlight(string picture, float size, int count, Vector2 target, float seconds)
    : Scenery(picture)
{
    /// <summary>How far the path bends to the side, as a fraction of its length.</summary>
    private const float Bow = 0.22f;

    /// <summary>Width of the area in which the pictures start, in units.</summary>
    private const float Spread = 60;

    /// <summary>
    /// Reads the text of a layout, such as "Table/coin 40 12 -430 -560 0.9": picture, size, count of pictures in the
    /// air, target (x and y), and the seconds that each one flies.
    /// </summary>
    public static EndlessFlight Read(string text)
    {
        var parts = text.Split(' ');
        var target = new Vector2(Number(parts[3]), Number(parts[4]));
        return new(parts[0], Number(parts[1]), (int)Number(parts[2]), target, Number(parts[5]));

        static float Number(string part) => float.Parse(part, CultureInfo.InvariantCulture);
    }

    protected override void Show(float time)
    {
        for (var index = 0; index < count; index++)
        {
            // How often the picture has flown. The pictures start one after the other; below 0, this one hasn't started
            // yet. Without this, most of them would first appear in the middle of their path.
            var flights = time / seconds - (float)index / count;
            if (flights < 0)
                continue;

            // Each flight begins and ends slowly.
            var progress = flights % 1;
            var flownFraction = progress * progress * (3 - 2 * progress);

            // The path bends to the side, most in its middle. The pictures start at different positions, and come
            // together at the target.
            var sideways = new Vector2(target.Y, -target.X);
            var bow = sideways * (Bow * MathF.Sin(MathF.PI * flownFraction));
            var startX = ((index * 0.618f) % 1 - 0.5f) * Spread;
            var spread = new Vector2(startX * (1 - flownFraction), 0);
            var position = target * flownFraction + (bow + spread);

            var alpha = MathF.Min(1, 6 * (1 - progress));
            StampInWindow(position, Picture.Size * (size / Picture.Size.X), turn: progress * 5, alpha);
        }
    }
}
