namespace Dorvane.Bake.Look;

/// <summary>Operations on a grid of numbers, one for each pixel.</summary>
public static class Field
{
    /// <summary>
    /// Lowers the values until none exceeds another by more than the distance between their pixels. If all values
    /// except the zeros start high enough, each becomes its distance from the nearest zero, in pixels. It takes one
    /// pass downwards and one upwards.
    /// </summary>
    public static void Distances(float[] values, int width, int height)
    {
        LowerToNeighbours(values, width, height, direction: 1);
        LowerToNeighbours(values, width, height, direction: -1);
    }

    /// <summary>
    /// Blurs the values: averages the neighbours within the radius, twice, which is close to a Gaussian blur.
    /// </summary>
    public static void Blur(float[] values, int width, int height, int radius)
    {
        var other = new float[values.Length];
        for (var pass = 0; pass < 2; pass++)
        {
            Average(values, other, length: width, step: 1, lineCount: height, lineStep: width, radius);
            Average(other, values, length: height, step: width, lineCount: width, lineStep: 1, radius);
        }
    }

    /// <summary>
    /// Compares each pixel with the four of its neighbours that come before it in this direction. Leaves out the first
    /// and the last row, which have fewer neighbours.
    /// </summary>
    /// <param name="direction">1 goes through the pixels forwards, -1 backwards.</param>
    private static void LowerToNeighbours(float[] values, int width, int height, int direction)
    {
        const float diagonalDistance = 1.41f;
        var last = width * height - 1;
        for (var i = width + 1; i < last - width; i++)
        {
            var pixel = direction > 0 ? i : last - i;
            var beside = values[pixel - direction];

            // The three neighbours in the previous row.
            var inPreviousRow = pixel - direction * width;
            var opposite = values[inPreviousRow];
            var before = values[inPreviousRow - direction];
            var after = values[inPreviousRow + direction];

            var straight = Math.Min(beside, opposite) + 1;
            var diagonal = Math.Min(before, after) + diagonalDistance;
            var limit = Math.Min(straight, diagonal);
            values[pixel] = Math.Min(values[pixel], limit);
        }
    }

    /// <summary>
    /// Averages the values along each row or column. The sum moves along with the line: it gains one value in front,
    /// and loses one behind. Values beyond the ends of the line count as 0.
    /// </summary>
    /// <param name="length">Number of values in a line.</param>
    /// <param name="step">Distance in the array from one value of a line to the next.</param>
    /// <param name="lineStep">Distance in the array from one line to the next.</param>
    private static void Average(float[] from, float[] to, int length, int step, int lineCount, int lineStep, int radius)
    {
        for (var line = 0; line < lineCount; line++)
        {
            var start = line * lineStep;
            float sum = 0;

            // Begins before the line, so that the sum already contains the values in front of the first one.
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
