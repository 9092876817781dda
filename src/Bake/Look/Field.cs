namespace Dorvane.Bake.Look;

/// <summary>Operations on a grid of numbers, one for each pixel.</summary>
public static class Field
{
    /// <summary>
    /// Lowers the values until none exceeds another by more than the distance between their pixels. If all values
    /// except the zeros start high enough, each becomes its distance from the nearest zero, in pixels. It takes one
    /// pass downwards and one upwards.
    /// </summary>
    public static void Distances(float[] far, int width, int height)
    {
        Pass(far, width, height, 1);
        Pass(far, width, height, -1);
    }

    /// <summary>
    /// Blurs the values: averages the neighbours within the radius, twice, which is close to a Gaussian blur.
    /// </summary>
    public static void Blur(float[] values, int width, int height, int radius)
    {
        var other = new float[values.Length];
        for (var pass = 0; pass < 2; pass++)
        {
            Lines(values, other, length: width, step: 1, lines: height, line: width, radius);
            Lines(other, values, length: height, step: width, lines: width, line: 1, radius);
        }
    }

    /// <param name="way">1 goes through the pixels forwards, -1 backwards.</param>
    private static void Pass(float[] far, int width, int height, int way)
    {
        var last = width * height - 1;
        for (var k = width + 1; k < last - width; k++)
        {
            var i = way > 0 ? k : last - k;
            var straight = Math.Min(far[i - way], far[i - way * width]) + 1;
            var slanting = Math.Min(far[i - way * (width + 1)], far[i - way * (width - 1)]) + 1.41f;
            far[i] = Math.Min(far[i], Math.Min(straight, slanting));
        }
    }

    /// <summary>
    /// Averages the values along each row or column. The sum moves along with the line: it gains one value in front,
    /// and loses one behind.
    /// </summary>
    /// <param name="step">Distance in the array from one value of a line to the next.</param>
    /// <param name="line">Distance in the array from one line to the next.</param>
    private static void Lines(float[] from, float[] to, int length, int step, int lines, int line, int radius)
    {
        for (var start = 0; start < lines * line; start += line)
        {
            float sum = 0;
            for (var i = -radius; i < length; i++)
            {
                var front = i + radius;
                var behind = i - radius - 1;
                if (front < length)
                    sum += from[start + front * step];
                if (behind >= 0)
                    sum -= from[start + behind * step];
                if (i >= 0)
                    to[start + i * step] = sum / (2 * radius + 1);
            }
        }
    }
}
