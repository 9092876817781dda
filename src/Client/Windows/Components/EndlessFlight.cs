using System.Globalization;
using System.Numerics;

namespace Dorvane.Client.Windows;

/// <summary>
/// Small pictures that fly one after the other, in a curve, from the node's centre to another position, such as coins
/// into a purse.
/// </summary>
/// <param name="way">The target, relative to the node.</param>
public sealed class EndlessFlight(string picture, float size, int count, Vector2 way, float seconds) : Scenery(picture)
{
    private const float Bow = 0.22f;
    private const float Spread = 60;

    /// <summary>
    /// Reads the text of a layout, such as "Table/coin 40 12 -430 -560 0.9": picture, size, count of pictures in the
    /// air, target (x and y), and the seconds that each one flies.
    /// </summary>
    public static EndlessFlight Read(string text)
    {
        var parts = text.Split(' ');
        return new(
            parts[0], Number(parts[1]), (int)Number(parts[2]), new(Number(parts[3]), Number(parts[4])), Number(parts[5])
        );

        static float Number(string part) => float.Parse(part, CultureInfo.InvariantCulture);
    }

    protected override void Show(float time)
    {
        for (var i = 0; i < count; i++)
        {
            // Below 0, a picture hasn't started yet. Without this, most of them would first appear in the middle of
            // their path.
            var run = time / seconds - (float)i / count;
            if (run < 0)
                continue;
            var share = run % 1;
            var gone = share * share * (3 - 2 * share);
            var aside =
                new Vector2(way.Y, -way.X) * (Bow * MathF.Sin(MathF.PI * gone))
                + new Vector2((i * 0.618f % 1 - 0.5f) * Spread * (1 - gone), 0);
            Stamp(
                way * gone + aside - new Vector2(Node.Place.X, Node.Place.Y),
                Picture.Size * (size / Picture.Size.X),
                share * 5,
                MathF.Min(1, 6 * (1 - share))
            );
        }
    }
}
