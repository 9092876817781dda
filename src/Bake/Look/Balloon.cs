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

        // The square root gives the height in steps of the grid; the result is in pixels.
        var finest = coarser!;
        for (var i = 0; i < finest.Values.Length; i++)
        {
            var solution = Math.Max(0, finest.Values[i]);
            var heightInSteps = MathF.Sqrt(4 * solution);
            finest.Values[i] = heightInSteps * Finest;
        }
        return Enlarge(finest, width, height);
    }

    /// <summary>
    /// Creates an empty grid with a point for every <paramref name="step"/> pixels, and a border around them.
    /// </summary>
    private static Grid LayGrid(bool[] inside, int width, int height, int step)
    {
        var columns = (width + step - 1) / step;
        var rows = (height + step - 1) / step;
        var grid = new Grid(columns + 2, rows + 2);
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

                var coarseX = ToCoarse(x);
                var coarseY = ToCoarse(y);
                var coarseValue = coarser.Values[coarseY * coarser.Width + coarseX];
                grid.Values[i] = growth * coarseValue;
            }

        // Two columns or rows correspond to one of the coarser grid. In both grids, number 0 is the border.
        static int ToCoarse(int columnOrRow) => (columnOrRow - 1) / 2 + 1;
    }

    /// <summary>
    /// Brings the values closer to the solution. Each round first changes every other point, as on a chessboard, then
    /// those between them.
    /// </summary>
    private static void Relax(Grid grid, int rounds)
    {
        for (var roundsLeft = rounds; roundsLeft > 0; roundsLeft--)
        {
            // Going beyond the goal reaches the solution in fewer rounds. The last rounds only smooth.
            var factor = roundsLeft > 8 ? 1.85f : 1;
            RelaxSquares(grid, colour: 0, factor);
            RelaxSquares(grid, colour: 1, factor);
        }
    }

    /// <summary>Changes the points on the squares of one colour, if the grid is seen as a chessboard.</summary>
    /// <param name="colour">0 or 1.</param>
    /// <param name="factor">How far the values move: 1 reaches the goal, more goes beyond it.</param>
    private static void RelaxSquares(Grid grid, int colour, float factor)
    {
        var values = grid.Values;
        for (var y = 1; y < grid.Height - 1; y++)
        {
            // The colour begins in column 1 or 2, by turns.
            var firstX = 1 + (y + colour) % 2;
            for (var x = firstX; x < grid.Width - 1; x += 2)
            {
                var i = y * grid.Width + x;
                if (!grid.IsInside[i])
                    continue;

                // In the solution, four times a value is the sum of its neighbours and 1.
                var neighbours = values[i - 1] + values[i + 1] + values[i - grid.Width] + values[i + grid.Width];
                var goal = (neighbours + 1) / 4;
                values[i] += factor * (goal - values[i]);
            }
        }
    }

    /// <summary>Returns a value for each pixel, blended from the four nearest points of the finest grid.</summary>
    private static float[] Enlarge(Grid grid, int width, int height)
    {
        var values = grid.Values;
        var full = new float[width * height];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var gridX = ToGrid(x);
                var gridY = ToGrid(y);
                var column = (int)gridX;
                var row = (int)gridY;
                var right = gridX - column;
                var down = gridY - row;
                var upper = row * grid.Width + column;
                var lower = upper + grid.Width;
                var above = values[upper] * (1 - right) + values[upper + 1] * right;
                var below = values[lower] * (1 - right) + values[lower + 1] * right;
                full[y * width + x] = above * (1 - down) + below * down;
            }
        return full;

        // Converts the column or row of a pixel to that of the grid, which may be between two points.
        static float ToGrid(int pixel)
        {
            // From the picture's edge to the middle of the pixel, in steps of the grid.
            var fromEdge = (pixel + 0.5f) / Finest;

            // The picture's edge is at 0.5, midway between point 0, which is the border, and point 1.
            return fromEdge + 0.5f;
        }
    }

    private sealed record Grid(int Width, int Height)
    {
        public float[] Values { get; } = new float[Width * Height];

        /// <summary>Whether a point is inside the outline. Only there can its value differ from 0.</summary>
        public bool[] IsInside { get; } = new bool[Width * Height];
    }
}
