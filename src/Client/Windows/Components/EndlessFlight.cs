using System.Globalization;
using System.Numerics;

namespace Dorvane.Client.Windows;

/// <summary>Small pictures that fly from the node's middle to another place in a bow, one behind the other: coins into a purse.</summary>
/// <param name="way">From the node to where they go.</param>
public sealed class EndlessFlight(string picture, float size, int count, Vector2 way, float seconds) : Scenery(picture)
{
    private const float Bow = 0.22f, Spread = 60;

    /// <summary>"Table/coin 40 12 -430 -560 0.9": the picture and its size, how many are on their way, where to, and for how long.</summary>
    public static EndlessFlight Read(string text)
    {
        var parts = text.Split(' ');
        return new(parts[0], Number(parts[1]), (int)Number(parts[2]), new(Number(parts[3]), Number(parts[4])), Number(parts[5]));

        static float Number(string part) => float.Parse(part, CultureInfo.InvariantCulture);
    }

    protected override void Show(float time)
    {
        for (var i = 0; i < count; i++)
        {
            // The first ones start here, too.
            var run = time / seconds - (float)i / count;
            if (run < 0)
                continue;
            var share = run % 1;
            var gone = share * share * (3 - 2 * share);
            var aside = new Vector2(way.Y, -way.X) * (Bow * MathF.Sin(MathF.PI * gone)) + new Vector2((i * 0.618f % 1 - 0.5f) * Spread * (1 - gone), 0);
            Stamp(way * gone + aside - new Vector2(Node.Place.X, Node.Place.Y), Picture.Size * (size / Picture.Size.X), share * 5, MathF.Min(1, 6 * (1 - share)));
        }
    }
}
