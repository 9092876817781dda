using System.Numerics;

namespace Dorvane.Bake.Paths;

/// <summary>A smooth curve through the given points.</summary>
public sealed class Curve(IReadOnlyList<Vector3> points)
{
    // The length between two of the points is measured in this many steps.
    private const int Steps = 64;

    /// <summary>
    /// Position on the curve: 0 is its first point, 1 the second, and 0.5 is between them. Before the first and after
    /// the last point the curve continues straight.
    /// </summary>
    public Vector3 At(float position)
    {
        var last = points.Count - 1;
        if (last == 0)
            return points[0];
        if (position < 0)
            return points[0] + (points[1] - points[0]) * position;
        if (position > last)
            return points[last] + (points[last] - points[last - 1]) * (position - last);

        // A Catmull-Rom spline between b and c.
        var index = Math.Min((int)position, last - 1);
        var a = Point(index - 1);
        var b = points[index];
        var c = points[index + 1];
        var d = Point(index + 2);
        var t = position - index;
        var linear = (c - a) * t;
        var square = (2 * a - 5 * b + 4 * c - d) * (t * t);
        var cubic = (3 * b - a - 3 * c + d) * (t * t * t);
        return 0.5f * (2 * b + linear + square + cubic);

        // Continues the curve by one point at each end.
        Vector3 Point(int number)
        {
            if (number < 0)
                return 2 * points[0] - points[1];
            if (number > last)
                return 2 * points[last] - points[last - 1];
            return points[number];
        }
    }

    /// <summary>
    /// Measures the curve. Points are <paramref name="count"/> points at equal distances along it. Fractions contains a
    /// number for each of the curve's original points: how far along the curve it is, from 0 to 1. Length is the length
    /// of the whole curve.
    /// </summary>
    public (Vector3[] Points, float[] Fractions, float Length) Even(int count)
    {
        // The curve's length from its beginning to each step. There are many steps between two of the original points.
        var last = points.Count - 1;
        var lengths = new float[last * Steps + 1];
        var previous = At(0);
        for (var i = 1; i < lengths.Length; i++)
        {
            var point = At((float)i / Steps);
            var stepLength = Vector3.Distance(previous, point);
            lengths[i] = lengths[i - 1] + stepLength;
            previous = point;
        }
        var whole = lengths[^1];

        // Each step goes from its own entry in lengths to the next one, so there is one step fewer than entries.
        var lastStep = lengths.Length - 2;
        var even = new Vector3[count];
        var step = 0;
        for (var i = 0; i < count; i++)
        {
            // Finds the step that reaches the goal, and the point within it.
            var goal = whole * i / (count - 1);
            while (step < lastStep && lengths[step + 1] < goal)
                step++;
            var stepLength = lengths[step + 1] - lengths[step];
            var fraction = (goal - lengths[step]) / stepLength;
            even[i] = At((step + fraction) / Steps);
        }

        var fractions = new float[points.Count];
        for (var i = 0; i < fractions.Length; i++)
            fractions[i] = lengths[i * Steps] / whole;
        return (even, fractions, whole);
    }
}
