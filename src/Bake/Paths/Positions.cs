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
            "line" => [.. Each(count, i => new(-i, 0.12f * MathF.Sin(i * 1.7f), 0.2f * MathF.Cos(i * 2.3f)))],
            "wedge" =>
            [
                .. Each(count, i => new(-0.75f * ((i + 1) / 2), 0.7f * ((i + 1) / 2) * (i % 2 == 0 ? 1 : -1), 0)),
            ],
            "stack" => [.. Each(count, i => new(-0.35f * (i % 2), i - (count - 1) / 2f, 0))],
            "ring" => [.. Each(count, i => Round(i / (float)count))],
            "wheel" => [.. Each(count, i => Round(i / (float)count + i % 3 * 0.02f) * (1 - i % 3 * 0.3f))],
            "arms" =>
            [
                .. Each(count, i =>
                    Round(i % 4 / 4f + i / 4 * 0.045f) * (0.3f + 0.7f * (i / 4) / MathF.Max(1, (count - 1) / 4))
                ),
            ],
            "fan" => [.. Each(count, i => Round((i / 3 + i % 3 * 0.33f) * 0.25f / (count / 3)) * (1 - i % 3 * 0.1f))],
            "heart" => Outline(count, Heart),
            "flower" => Outline(count, share => Round(share) * (0.72f + 0.28f * MathF.Cos(MathF.Tau * 5 * share))),
            "braid" => [.. Each(count, i => new(0, i % 3 - 1, i % 2 * 2 - 1))],
            "rows" => [.. Each(count, i => new(-(i / 3) * 0.5f - i % 3 * 0.17f, i % 3 - 1, 0))],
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
        while (places.Count < count)
            places.Add(
                Enumerable
                    .Range(0, 24)
                    .Select(_ => Inside())
                    .MaxBy(place => places.Count == 0 ? 0 : places.Min(other => Space(place, other)))
            );
        return [.. places];

        Vector3 Inside()
        {
            while (true)
                if (
                    new Vector3(chance.NextSingle(), chance.NextSingle(), chance.NextSingle()) * 2 - Vector3.One
                        is var place
                    && place.LengthSquared() <= 1
                )
                    return place * reach;
        }

        // Depth counts least: on the screen, two fish hide each other however far apart they are in depth.
        static float Space(Vector3 one, Vector3 other) =>
            ((one - other) * new Vector3(0.8f, 1.6f, 0.3f)).LengthSquared();
    }

    private static IEnumerable<Vector3> Each(int count, Func<int, Vector3> place) =>
        Enumerable.Range(0, count).Select(place);

    private static Vector3 Round(float turns) => new(MathF.Cos(MathF.Tau * turns), MathF.Sin(MathF.Tau * turns), 0);

    /// <summary>Positions at equal distances along a closed curve.</summary>
    private static Vector3[] Outline(int count, Func<float, Vector3> line) =>
        [.. new Curve([.. Each(97, i => line(i / 96f))]).Even(count + 1).Points.SkipLast(1)];

    private static Vector3 Heart(float share)
    {
        var t = MathF.Tau * share;
        return new Vector3(
                16 * MathF.Pow(MathF.Sin(t), 3),
                13 * MathF.Cos(t) - 5 * MathF.Cos(2 * t) - 2 * MathF.Cos(3 * t) - MathF.Cos(4 * t) + 2.5f,
                0
            ) / 16;
    }
}
