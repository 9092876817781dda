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
            Lines(values, other, width, 1, height, width, radius);
            Lines(other, values, height, width, width, 1, radius);
        }
    }

    private static void Pass(float[] far, int width, int height, int way)
    {
        for (var k = width + 1; k < width * height - width - 1; k++)
        {
            var i = way > 0 ? k : width * height - 1 - k;
            var straight = Math.Min(far[i - way], far[i - way * width]) + 1;
            var slanting = Math.Min(far[i - way * (width + 1)], far[i - way * (width - 1)]) + 1.41f;
            far[i] = Math.Min(far[i], Math.Min(straight, slanting));
        }
    }

    private static void Lines(float[] from, float[] to, int length, int step, int lines, int line, int radius)
    {
        for (var start = 0; start < lines * line; start += line)
        {
            float sum = 0;
            for (var i = -radius; i < length; i++)
            {
                if (i + radius < length)
                    sum += from[start + (i + radius) * step];
                if (i - radius - 1 >= 0)
                    sum -= from[start + (i - radius - 1) * step];
                if (i >= 0)
                    to[start + i * step] = sum / (2 * radius + 1);
            }
        }
    }
}
