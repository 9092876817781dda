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
        var cells = pieces.Select(piece => (Piece: piece, Cells: Cover(piece, size))).ToList();
        var indices = new List<ushort>();
        foreach (var headFirst in (ReadOnlySpan<bool>)[false, true])
            foreach (var far in (ReadOnlySpan<int>)[-1, 1])
            {
                // Adds the far flank from its outermost piece inwards, then the near flank outwards. The far side's
                // fins show their inner side.
                foreach (var (piece, grid) in cells.AsEnumerable().Reverse())
                    if (piece.Lift == 0)
                        Add(grid, far, far, headFirst);
                    else if (!piece.ShowsBothSides)
                        Add(grid, far, -far, headFirst);
                foreach (var (_, grid) in cells)
                    Add(grid, -far, -far, headFirst);
            }
        return new([.. m_Corners], [.. indices]);

        void Add(List<Cell> grid, int flank, int facing, bool headFirst)
        {
            foreach (
                var cell in headFirst ? grid.OrderBy(cell => cell.Column) : grid.OrderByDescending(cell => cell.Column)
            )
            {
                var twin = flank > 0 ? 0 : cell.Twin;
                var a = cell.Corner + twin;
                var b = cell.Corner + 1 + twin;
                var c = cell.Below + twin;
                var d = cell.Below + 1 + twin;
                foreach (var corner in facing > 0 ? (ReadOnlySpan<int>)[a, b, c, b, d, c] : [a, c, b, b, c, d])
                    indices.Add(checked((ushort)corner));
            }
        }
    }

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
                var pixel = new Vector2(area.Left, area.Top) + cell * step;
                var thickness = Enumerable
                    .Range(0, 9)
                    .Min(k => Thickness(piece, pixel + new Vector2(k % 3 - 1, k / 3 - 1) * step));
                var reach = piece.Joint == 0 ? 0 : Vector2.Distance(pixel, piece.Hinge) * painting.Unit;
                m_Corners.Add(
                    new(
                        new(painting.Model(pixel), side * (thickness + piece.Lift) * painting.Unit),
                        atlas.OfPicture(piece.Body, pixel),
                        side,
                        piece.Joint,
                        piece.Lift > 0 ? side * reach : reach
                    )
                );
            }

        return
        [
            .. from row in Enumerable.Range(0, rows)
            from column in Enumerable.Range(0, columns)
            where IsFilled(piece.Body, new Vector2(column, row) * step, step)
            let corner = first + row * (columns + 1) + column
            select new Cell((int)((area.Left + column * step.X) / size), corner, corner + columns + 1, twin),
        ];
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
        for (var y = Math.Max(0, (int)from.Y - 2); y < Math.Min(body.Area.Height, (int)(from.Y + step.Y) + 3); y++)
            for (var x = left; x < right; x++)
                if (body.Colours[y * body.Area.Width + x].W > 0.02f)
                    return true;
        return false;
    }
}
