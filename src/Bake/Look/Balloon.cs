namespace Dorvane.Bake.Look;

/// <summary>
/// Inflates an outline like a balloon: a disc becomes half a ball, and long shapes get no ridge along their middle.
/// </summary>
public static class Balloon
{
    private const int Coarsest = 16;
    private const int Finest = 2;

    /// <summary>
    /// Returns the height at each pixel, in pixels. Solves laplace(u) = -1 with u = 0 outside the outline, first on a
    /// coarse grid and then on finer ones; the height is sqrt(4u).
    /// </summary>
    public static float[] Blow(bool[] inside, int width, int height)
    {
        var last = new Grid(0, 0, []);
        for (var step = Coarsest; step >= Finest; step /= 2)
        {
            var grid = new Grid((width + step - 1) / step + 2, (height + step - 1) / step + 2, []);
            grid = grid with { Values = new float[grid.Width * grid.Height] };
            var filled = new bool[grid.Values.Length];
            for (var y = 1; y < grid.Height - 1; y++)
                for (var x = 1; x < grid.Width - 1; x++)
                {
                    var i = y * grid.Width + x;
                    var px = Math.Min((x - 1) * step + step / 2, width - 1);
                    var py = Math.Min((y - 1) * step + step / 2, height - 1);
                    filled[i] = inside[py * width + px];
                    if (filled[i] && last.Width > 0)
                        grid.Values[i] =
                            4
                            * last.Values[
                                Math.Min((y - 1) / 2 + 1, last.Height - 1) * last.Width
                                    + Math.Min((x - 1) / 2 + 1, last.Width - 1)
                            ];
                }
            Relax(grid, filled, rounds: step == Finest ? 50 : 90);
            last = grid;
        }

        for (var i = 0; i < last.Values.Length; i++)
            last.Values[i] = 2 * Finest * MathF.Sqrt(Math.Max(0, last.Values[i]));
        return Enlarge(last, width, height);
    }

    private static void Relax(Grid grid, bool[] filled, int rounds)
    {
        var u = grid.Values;
        for (; rounds > 0; rounds--)
        {
            var relax = rounds > 8 ? 1.85f : 1; // the last rounds only smooth
            for (var odd = 0; odd < 2; odd++)
                for (var y = 1; y < grid.Height - 1; y++)
                    for (int i = y * grid.Width + 1 + ((y + odd) & 1), end = (y + 1) * grid.Width - 1; i < end; i += 2)
                        if (filled[i])
                            u[i] += relax * ((u[i - 1] + u[i + 1] + u[i - grid.Width] + u[i + grid.Width] + 1) / 4 - u[i]);
        }
    }

    private static float[] Enlarge(Grid from, int width, int height)
    {
        var full = new float[width * height];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                float fx = x * 0.5f + 0.75f,
                    fy = y * 0.5f + 0.75f;
                var i = (int)fy * from.Width + (int)fx;
                fx = fx - (int)fx;
                fy = fy - (int)fy;
                var above = from.Values[i] * (1 - fx) + from.Values[i + 1] * fx;
                var below = from.Values[i + from.Width] * (1 - fx) + from.Values[i + from.Width + 1] * fx;
                full[y * width + x] = above * (1 - fy) + below * fy;
            }
        return full;
    }

    private sealed record Grid(int Width, int Height, float[] Values);
}
