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

    /// <summary>How far a picture turns during its flight, in radians.</summary>
    private const float Turn = 5;

    /// <summary>How much faster than the flight a picture fades: it does so in the last sixth.</summary>
    private const float FadeSpeed = 6;

    /// <summary>
    /// Reads the text of a layout, such as "Table/coin 40 12 -430 -560 0.9": picture, size, count of pictures in the
    /// air, target (x and y), and the seconds that each one flies.
    /// </summary>
    public static EndlessFlight Read(string text)
    {
        var parts = text.Split(' ');
        var picture = parts[0];
        var size = Number(parts[1]);
        var count = (int)Number(parts[2]);
        var target = new Vector2(Number(parts[3]), Number(parts[4]));
        var seconds = Number(parts[5]);
        return new EndlessFlight(picture, size, count, target, seconds);

        static float Number(string part) => float.Parse(part, CultureInfo.InvariantCulture);
    }

    protected override void Show(float time)
    {
        for (var index = 0; index < count; index++)
        {
            // How often the picture has flown. The pictures start one after the other.
            var delayInFlights = (float)index / count;
            var flights = time / seconds - delayInFlights;
            // This picture hasn't started yet. Without this check, most pictures would first appear in the middle of
            // their path.
            if (flights < 0)
                continue;

            // Progress of the current flight, from 0 to 1.
            var progress = flights % 1;
            var position = PositionAt(index, Smooth(progress));
            var scale = size / Picture.Size.X;
            var alpha = MathF.Min(1, FadeSpeed * (1 - progress));
            StampInWindow(position, Picture.Size * scale, turn: progress * Turn, alpha);
        }
    }

    /// <summary>Turns an even progress from 0 to 1 into one that begins and ends slowly.</summary>
    private static float Smooth(float progress) => progress * progress * (3 - 2 * progress);

    /// <summary>Where a picture is when it has flown this fraction of its path, relative to the node.</summary>
    private Vector2 PositionAt(int index, float flownFraction)
    {
        // The path bends to the side, most in its middle.
        var sideways = new Vector2(target.Y, -target.X);
        var bow = sideways * (Bow * MathF.Sin(MathF.PI * flownFraction));

        // The pictures start side by side, and come together at the target. The golden ratio spreads any number of them
        // evenly over the area.
        const float goldenRatio = 0.618f;
        var column = (index * goldenRatio) % 1;
        var startX = (column - 0.5f) * Spread;
        var spread = new Vector2(startX * (1 - flownFraction), 0);

        return target * flownFraction + (bow + spread);
    }
}
