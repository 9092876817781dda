using System.Globalization;
using System.Numerics;

namespace Dorvane.Client.Windows;

/// <summary>
/// Small pictures, such as petals, sparks or hearts, that fly out from the node's centre in all directions and fall,
/// again and again.
/// </summary>
public sealed class Burst(string picture, float size, int count, float reach, float seconds) : Scenery(picture)
{
    private const float Weight = 1.1f;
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
        // Cancels the node's position, which Stamp adds for scenery in the background: in a window, pictures are drawn
        // relative to their node anyway.
        var middle = new Vector2(Node.Place.X, Node.Place.Y);
        var share = time / seconds % 1;
        for (var i = 0; i < count; i++)
        {
            // The golden angle spreads any number of pictures evenly. The distance needs another ratio: with the same
            // one, the pictures would form lines.
            var turn = i * 2.399963f;
            var far = reach * (Least + (1 - Least) * (i * 0.754878f % 1));
            var risen = MathF.Sqrt(share);
            var at =
                new Vector2(MathF.Cos(turn), MathF.Sin(turn)) * (far * risen)
                - new Vector2(0, reach * Weight * share * share);
            var own = size * (0.5f + 0.5f * (i * 0.37f % 1)) * MathF.Min(1, 6 * share);
            Stamp(at - middle, Picture.Size * (own / Picture.Size.X), turn + share * 4, MathF.Min(1, 3 * (1 - share)));
        }
    }
}
