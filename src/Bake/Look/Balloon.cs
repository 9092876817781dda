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
        Grid? coarser = null;
        for (var step = Coarsest; step >= Finest; step /= 2)
        {
            var grid = LayGrid(inside, width, height, step);
            if (coarser is not null)
                BeginWith(coarser, grid);
            Relax(grid, rounds: step == Finest ? 50 : 90);
            coarser = grid;
        }

        // The solution is in steps of the grid; the height is in pixels.
        var finest = coarser!;
        for (var i = 0; i < finest.Values.Length; i++)
            finest.Values[i] = 2 * Finest * MathF.Sqrt(Math.Max(0, finest.Values[i]));
        return Enlarge(finest, width, height);
    }

    /// <summary>
    /// Creates an empty grid with a point for every <paramref name="step"/> pixels, and a border around them.
    /// </summary>
    private static Grid LayGrid(bool[] inside, int width, int height, int step)
    {
        var grid = new Grid((width + step - 1) / step + 2, (height + step - 1) / step + 2);
        for (var y = 1; y < grid.Height - 1; y++)
            for (var x = 1; x < grid.Width - 1; x++)
            {
                // The pixel in the middle of the area that the point stands for.
                var pixelX = Math.Min((x - 1) * step + step / 2, width - 1);
                var pixelY = Math.Min((y - 1) * step + step / 2, height - 1);
                grid.IsInside[y * grid.Width + x] = inside[pixelY * width + pixelX];
            }
        return grid;
    }

    /// <summary>Begins with the solution of the coarser grid, whose points are twice as far apart.</summary>
    private static void BeginWith(Grid coarser, Grid grid)
    {
        // The values grow with the square of the outline's size, measured in steps of the grid. In the finer grid, the
        // same outline has twice as many steps.
        const int growth = 2 * 2;
        for (var y = 1; y < grid.Height - 1; y++)
            for (var x = 1; x < grid.Width - 1; x++)
            {
                var i = y * grid.Width + x;
                if (!grid.IsInside[i])
                    continue;

                grid.Values[i] = growth * coarser.Values[CoarseIndex(y) * coarser.Width + CoarseIndex(x)];
            }

        // Two columns or rows correspond to one of the coarser grid. In both grids, index 0 is the border.
        static int CoarseIndex(int index) => (index - 1) / 2 + 1;
    }

    /// <summary>
    /// Brings the values closer to the solution. Each round first changes every other point, as on a chessboard, then
    /// those between them.
    /// </summary>
    private static void Relax(Grid grid, int rounds)
    {
        var u = grid.Values;
        for (var roundsLeft = rounds; roundsLeft > 0; roundsLeft--)
        {
            // Going beyond the goal reaches the solution in fewer rounds. The last rounds only smooth.
            var factor = roundsLeft > 8 ? 1.85f : 1;
            for (var odd = 0; odd < 2; odd++)
                for (var y = 1; y < grid.Height - 1; y++)
                {
                    var first = y * grid.Width + 1 + ((y + odd) & 1);
                    var end = (y + 1) * grid.Width - 1;
                    for (var i = first; i < end; i += 2)
                    {
                        if (!grid.IsInside[i])
                            continue;

                        var goal = (u[i - 1] + u[i + 1] + u[i - grid.Width] + u[i + grid.Width] + 1) / 4;
                        u[i] += factor * (goal - u[i]);
                    }
                }
        }
    }

    /// <summary>Returns a value for each pixel, blended from the four nearest points of the finest grid.</summary>
    private static float[] Enlarge(Grid grid, int width, int height)
    {
        var full = new float[width * height];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                // A grid point is in the middle of 2 x 2 pixels, and column and row 0 are the border.
                var gridX = x * 0.5f + 0.75f;
                var gridY = y * 0.5f + 0.75f;
                var i = (int)gridY * grid.Width + (int)gridX;
                var right = gridX - (int)gridX;
                var down = gridY - (int)gridY;
                var above = grid.Values[i] * (1 - right) + grid.Values[i + 1] * right;
                var below = grid.Values[i + grid.Width] * (1 - right) + grid.Values[i + grid.Width + 1] * right;
                full[y * width + x] = above * (1 - down) + below * down;
            }
        return full;
    }

    private sealed record Grid(int Width, int Height)
    {
        public float[] Values { get; } = new float[Width * Height];

        /// <summary>Whether a point is inside the outline. Only there can its value differ from 0.</summary>
        public bool[] IsInside { get; } = new bool[Width * Height];
    }
}
