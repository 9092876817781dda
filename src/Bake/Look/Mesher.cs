using System.Numerics;
using Dorvane.Engine.Drawing;

namespace Dorvane.Bake.Look;

/// <summary>
/// Makes a creature's mesh: lays a grid over each piece, for both flanks, moves the flanks apart by the piece's
/// thickness, and leaves out empty cells.
/// </summary>
public sealed class Mesher(Painting painting, IReadOnlyList<Piece> pieces, TextureAtlas atlas)
{
    private readonly List<ReliefCorner> m_Corners = [];

    /// <summary>
    /// A grid cell that isn't empty. Corner and Below are the indices of its upper left and lower left corners on the
    /// flank at +z; adding Twin gives the same corners on the flank at -z.
    /// </summary>
    private readonly record struct Cell(int Column, int Corner, int Below, int Twin);

    /// <param name="columns">Number of cells along the creature's longer side.</param>
    public ReliefMesh Weave(int columns)
    {
        var size = (float)Math.Max(painting.Size.Width, painting.Size.Height) / columns;
        var grids = pieces.Select(piece => (Piece: piece, Cells: Cover(piece, size))).ToList();
        var indices = new List<ushort>();
        foreach (var headFirst in (ReadOnlySpan<bool>)[false, true])
            foreach (var farFlank in (ReadOnlySpan<int>)[-1, 1])
            {
                // Adds the far flank from its outermost piece inwards, then the near flank outwards. The far side's
                // fins show their inner side.
                foreach (var (piece, cells) in grids.AsEnumerable().Reverse())
                    if (piece.Lift == 0)
                        Add(cells, flank: farFlank, facing: farFlank, headFirst);
                    else if (!piece.ShowsBothSides)
                        Add(cells, flank: farFlank, facing: -farFlank, headFirst);
                foreach (var (_, cells) in grids)
                    Add(cells, flank: -farFlank, facing: -farFlank, headFirst);
            }
        return new([.. m_Corners], [.. indices]);

        void Add(List<Cell> cells, int flank, int facing, bool headFirst)
        {
            var sorted = headFirst ? cells.OrderBy(cell => cell.Column) : cells.OrderByDescending(cell => cell.Column);
            foreach (var cell in sorted)
            {
                // The cell's corners: a and b at the top, c and d below them.
                var twin = flank > 0 ? 0 : cell.Twin;
                var a = cell.Corner + twin;
                var b = cell.Corner + 1 + twin;
                var c = cell.Below + twin;
                var d = cell.Below + 1 + twin;
                ReadOnlySpan<int> triangles = facing > 0 ? [a, b, c, b, d, c] : [a, c, b, b, c, d];
                foreach (var corner in triangles)
                    indices.Add(checked((ushort)corner));
            }
        }
    }

    /// <summary>Adds the corners of a grid over a piece, and returns its cells.</summary>
    private List<Cell> Cover(Piece piece, float size)
    {
        var area = piece.Body.Area;
        var columns = Math.Max(2, (int)MathF.Ceiling(area.Width / size));
        var rows = Math.Max(2, (int)MathF.Ceiling(area.Height / size));
        var step = new Vector2((float)area.Width / columns, (float)area.Height / rows);
        var first = m_Corners.Count;
        var twin = (columns + 1) * (rows + 1);
        foreach (var side in (ReadOnlySpan<int>)[1, -1])
            for (var i = 0; i < twin; i++)
            {
                var cell = new Vector2(i % (columns + 1), i / (columns + 1));
                m_Corners.Add(CornerAt(piece, new Vector2(area.Left, area.Top) + cell * step, step, side));
            }

        var cells = new List<Cell>();
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
            {
                if (!IsFilled(piece.Body, new Vector2(column, row) * step, step))
                    continue;

                var columnOfWhole = (int)((area.Left + column * step.X) / size);
                var corner = first + row * (columns + 1) + column;
                cells.Add(new(columnOfWhole, corner, corner + columns + 1, twin));
            }
        return cells;
    }

    /// <param name="step">Size of a cell.</param>
    /// <param name="side">The flank: 1 at +z, -1 at -z.</param>
    private ReliefCorner CornerAt(Piece piece, Vector2 pixel, Vector2 step, int side)
    {
        // The smallest thickness of the corner and its eight neighbours.
        var thickness = float.MaxValue;
        for (var y = -1; y <= 1; y++)
            for (var x = -1; x <= 1; x++)
                thickness = Math.Min(thickness, Thickness(piece, pixel + new Vector2(x, y) * step));

        var place = new Vector3(painting.Model(pixel), side * (thickness + piece.Lift) * painting.Unit);
        var distance = piece.Joint == 0 ? 0 : Vector2.Distance(pixel, piece.Hinge) * painting.Unit;
        var reach = piece.Lift > 0 ? side * distance : distance;
        return new(place, atlas.OfPicture(piece.Body, pixel), side, piece.Joint, reach);
    }

    /// <summary>
    /// Returns half the thickness at a pixel. It is 0 outside the piece, so that both flanks meet along the outline.
    /// </summary>
    private static float Thickness(Piece piece, Vector2 pixel)
    {
        var x = (int)pixel.X;
        var y = (int)pixel.Y;
        var area = piece.Body.Area;
        return x < area.Left || y < area.Top || x >= area.Right || y >= area.Bottom
            ? 0
            : piece.Thickness[(y - area.Top) * area.Width + x - area.Left];
    }

    private static bool IsFilled(Body body, Vector2 from, Vector2 step)
    {
        var left = Math.Max(0, (int)from.X - 2);
        var right = Math.Min(body.Area.Width, (int)(from.X + step.X) + 3);
        var top = Math.Max(0, (int)from.Y - 2);
        var bottom = Math.Min(body.Area.Height, (int)(from.Y + step.Y) + 3);
        for (var y = top; y < bottom; y++)
            for (var x = left; x < right; x++)
                if (body.Colours[y * body.Area.Width + x].W > 0.02f)
                    return true;
        return false;
    }
}
