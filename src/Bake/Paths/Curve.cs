using System.Numerics;

namespace Dorvane.Bake.Paths;

/// <summary>A smooth curve through the given points.</summary>
public sealed class Curve(IReadOnlyList<Vector3> points)
{
    private const int Steps = 64;

    /// <summary>
    /// Position on the curve: 0 is its first point, 1 the second, and 0.5 is between them. Before the first and after
    /// the last point the curve continues straight.
    /// </summary>
    public Vector3 At(float number)
    {
        var last = points.Count - 1;
        if (last == 0)
            return points[0];
        if (number < 0)
            return points[0] + (points[1] - points[0]) * number;
        if (number > last)
            return points[last] + (points[last] - points[last - 1]) * (number - last);

        var from = Math.Min((int)number, last - 1);
        var a = Point(from - 1);
        var b = points[from];
        var c = points[from + 1];
        var d = Point(from + 2);
        var t = number - from;
        return 0.5f
            * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) + (3 * b - a - 3 * c + d) * (t * t * t));

        Vector3 Point(int at) =>
            at < 0 ? 2 * points[0] - points[1]
            : at > last ? 2 * points[last] - points[last - 1]
            : points[at];
    }

    /// <summary>
    /// Returns <paramref name="count"/> points at equal distances along the curve, where the curve's original points
    /// are (0 to 1 of its length), and its length.
    /// </summary>
    public (Vector3[] Points, float[] Shares, float Length) Even(int count)
    {
        var last = points.Count - 1;
        var way = new float[last * Steps + 1];
        for (var i = 1; i < way.Length; i++)
            way[i] = way[i - 1] + Vector3.Distance(At((i - 1f) / Steps), At((float)i / Steps));

        var even = new Vector3[count];
        var at = 0;
        for (var i = 0; i < count; i++)
        {
            var goal = way[^1] * i / (count - 1);
            while (at < way.Length - 2 && way[at + 1] < goal)
                at++;
            even[i] = At((at + (goal - way[at]) / (way[at + 1] - way[at])) / Steps);
        }
        return (even, [.. Enumerable.Range(0, points.Count).Select(i => way[i * Steps] / way[^1])], way[^1]);
    }
}
