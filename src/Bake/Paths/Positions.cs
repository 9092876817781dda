using System.Numerics;

namespace Dorvane.Bake.Paths;

/// <summary>
/// Positions of the fish in a school or a formation, in units of their own: x ahead, y up, z away from the viewer.
/// </summary>
public static class Positions
{
    public static Vector3[] Of(string form, int count) =>
        form switch
        {
            "school" => School(count),
            "line" => Each(count, Line),
            "wedge" => Each(count, Wedge),
            "stack" => Each(count, i => Stack(i, count)),
            "ring" => Each(count, i => OnCircle(i / (float)count)),
            "wheel" => Each(count, i => Wheel(i, count)),
            "arms" => Each(count, i => Arms(i, count)),
            "fan" => Each(count, i => Fan(i, count)),
            "heart" => Outline(count, Heart),
            "flower" => Outline(count, Flower),
            "braid" => Each(count, Braid),
            "rows" => Each(count, Rows),
            _ => throw new InvalidDataException($"there is no form \"{form}\""),
        };

    /// <summary>
    /// A loose cloud that is longer than high. Each fish takes the emptiest of 24 random positions, so that they keep
    /// apart like real ones.
    /// </summary>
    private static Vector3[] School(int count)
    {
        var chance = new Random(count);
        var reach = new Vector3(0.75f, 0.42f, 0.9f) * MathF.Cbrt(count);
        var places = new List<Vector3>();
        var candidates = new Vector3[24];
        while (places.Count < count)
        {
            for (var i = 0; i < candidates.Length; i++)
                candidates[i] = DrawInCloud();
            places.Add(candidates.MaxBy(DistanceToNearest));
        }
        return [.. places];

        // Returns a random position in the cloud: draws one in a box until it is also in the ball inside.
        Vector3 DrawInCloud()
        {
            Vector3 place;
            do
                place = new Vector3(chance.NextSingle(), chance.NextSingle(), chance.NextSingle()) * 2 - Vector3.One;
            while (place.LengthSquared() > 1);
            return place * reach;
        }

        float DistanceToNearest(Vector3 place)
        {
            // The first fish may be anywhere.
            if (places.Count == 0)
                return 0;
            return places.Min(other => SquaredDistance(place, other));
        }

        // Depth counts least: on the screen, two fish hide each other however far apart they are in depth.
        static float SquaredDistance(Vector3 one, Vector3 other)
        {
            var weights = new Vector3(0.8f, 1.6f, 0.3f);
            var weighted = (one - other) * weights;
            return weighted.LengthSquared();
        }
    }

    private static Vector3[] Each(int count, Func<int, Vector3> place) =>
        [.. Enumerable.Range(0, count).Select(place)];

    /// <summary>One fish behind the other, each a little out of line.</summary>
    private static Vector3 Line(int i)
    {
        var up = 0.12f * MathF.Sin(i * 1.7f);
        var away = 0.2f * MathF.Cos(i * 2.3f);
        return new(-i, up, away);
    }

    /// <summary>One fish above the other, with every other one a little behind.</summary>
    private static Vector3 Stack(int i, int count)
    {
        var middle = (count - 1) / 2f;
        return new(-0.35f * (i % 2), i - middle, 0);
    }

    /// <summary>One fish in front, and the others behind it in pairs, ever further apart.</summary>
    private static Vector3 Wedge(int i)
    {
        var row = (i + 1) / 2;
        var side = i % 2 == 0 ? 1 : -1;
        return new(-0.75f * row, 0.7f * row * side, 0);
    }

    /// <summary>Three rings inside each other.</summary>
    private static Vector3 Wheel(int i, int count)
    {
        var ring = i % 3;
        var radius = 1 - ring * 0.3f;
        var turns = i / (float)count + ring * 0.02f;
        return OnCircle(turns) * radius;
    }

    /// <summary>Four bent arms, like those of a whirl.</summary>
    private static Vector3 Arms(int i, int count)
    {
        var arm = i % 4;
        var step = i / 4;
        var lastStep = (count - 1) / 4;
        var radius = 0.3f + 0.7f * step / MathF.Max(1, lastStep);
        var turns = arm / 4f + step * 0.045f;
        return OnCircle(turns) * radius;
    }

    /// <summary>A quarter of three rings inside each other.</summary>
    private static Vector3 Fan(int i, int count)
    {
        var ring = i % 3;
        var step = i / 3;
        var steps = count / 3;
        var radius = 1 - ring * 0.1f;
        var turns = (step + ring * 0.33f) * 0.25f / steps;
        return OnCircle(turns) * radius;
    }

    /// <summary>Three strands above each other. Every other fish is on the far side.</summary>
    private static Vector3 Braid(int i)
    {
        var strand = i % 3;
        var isFar = i % 2 == 1;
        return new(0, strand - 1, isFar ? 1 : -1);
    }

    /// <summary>Rows of three, which swim side by side, each a little behind the last.</summary>
    private static Vector3 Rows(int i)
    {
        var row = i / 3;
        var column = i % 3;
        return new(-row * 0.5f - column * 0.17f, column - 1, 0);
    }

    /// <summary>Returns a point of a circle with radius 1; one turn is once around.</summary>
    private static Vector3 OnCircle(float turns)
    {
        var angle = MathF.Tau * turns;
        return new(MathF.Cos(angle), MathF.Sin(angle), 0);
    }

    /// <summary>Positions at equal distances along a closed curve.</summary>
    /// <param name="line">Returns the point at a fraction of the curve, 0 to 1.</param>
    private static Vector3[] Outline(int count, Func<float, Vector3> line)
    {
        const int steps = 96;
        var outline = Each(steps + 1, i => line(i / (float)steps));
        var (points, _, _) = new Curve(outline).Even(count + 1);

        // The last point is the first one again.
        return points[..count];
    }

    /// <summary>A circle with five petals.</summary>
    private static Vector3 Flower(float turns)
    {
        var radius = 0.72f + 0.28f * MathF.Cos(MathF.Tau * 5 * turns);
        return OnCircle(turns) * radius;
    }

    private static Vector3 Heart(float turns)
    {
        // The usual heart curve. It reaches further below 0 than above.
        var t = MathF.Tau * turns;
        var x = 16 * MathF.Pow(MathF.Sin(t), 3);
        var y = 13 * MathF.Cos(t) - 5 * MathF.Cos(2 * t) - 2 * MathF.Cos(3 * t) - MathF.Cos(4 * t);

        // Moves it up, so that its middle is near 0.
        const float shift = 2.5f;
        return new Vector3(x, y + shift, 0) / 16;
    }
}
