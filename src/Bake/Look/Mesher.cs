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
    private readonly List<ushort> m_Indices = [];

    /// <summary>
    /// A grid cell that isn't empty. Column is counted over the whole creature. Corner and Below are the indices of the
    /// cell's upper left and lower left corners on the flank at +z; adding TwinOffset gives the same corners on the
    /// flank at -z.
    /// </summary>
    private readonly record struct Cell(int Column, int Corner, int Below, int TwinOffset);

    /// <summary>
    /// Returns the mesh. It contains the creature four times, in the orders that <see cref="ReliefMesh"/> describes.
    /// </summary>
    /// <param name="columns">Number of cells along the creature's longer side.</param>
    public ReliefMesh Weave(int columns)
    {
        var cellSize = (float)Math.Max(painting.Size.Width, painting.Size.Height) / columns;
        var grids = new List<(Piece Piece, List<Cell> Cells)>();
        foreach (var piece in pieces)
        {
            var cells = AddGrid(piece, cellSize);
            grids.Add((piece, cells));
        }

        AddCreature(grids, farFlank: -1, headFirst: false);
        AddCreature(grids, farFlank: 1, headFirst: false);
        AddCreature(grids, farFlank: -1, headFirst: true);
        AddCreature(grids, farFlank: 1, headFirst: true);
        return new([.. m_Corners], [.. m_Indices]);
    }

    /// <summary>
    /// Adds the triangles of the far flank, from its outermost piece inwards, and then those of the near flank,
    /// outwards.
    /// </summary>
    /// <param name="farFlank">The flank that is turned away from the viewer: 1 is the one at +z, -1 that at -z.</param>
    private void AddCreature(List<(Piece Piece, List<Cell> Cells)> grids, int farFlank, bool headFirst)
    {
        foreach (var (piece, cells) in grids.AsEnumerable().Reverse())
        {
            // The drawing may already contain the side fin of the far flank, as a piece of its own.
            if (piece.IsSideFin && piece.HasFarTwin)
                continue;

            // A side fin sticks out from the body, so the viewer sees the inner side of the far one.
            AddFlank(cells, farFlank, showsInnerSide: piece.IsSideFin, headFirst);
        }

        var nearFlank = -farFlank;
        foreach (var (_, cells) in grids)
            AddFlank(cells, nearFlank, showsInnerSide: false, headFirst);
    }

    /// <summary>Adds the triangles of one piece on one flank. They are visible from one side only.</summary>
    /// <param name="flank">1 for the flank at +z, -1 for that at -z.</param>
    /// <param name="showsInnerSide">Whether they are visible from the creature's middle, not from outside.</param>
    private void AddFlank(List<Cell> cells, int flank, bool showsInnerSide, bool headFirst)
    {
        var sorted = headFirst ? cells.OrderBy(cell => cell.Column) : cells.OrderByDescending(cell => cell.Column);
        foreach (var cell in sorted)
        {
            // The cell's corners, as a viewer at +z sees them. The model mirrors the picture, so the picture's left
            // corners are on his right.
            var offset = flank > 0 ? 0 : cell.TwinOffset;
            var topRight = cell.Corner + offset;
            var topLeft = cell.Corner + 1 + offset;
            var lowerRight = cell.Below + offset;
            var lowerLeft = cell.Below + 1 + offset;

            // Two triangles. They run anticlockwise for a viewer on the side from which they are visible.
            ReadOnlySpan<int> fromPlusZ = [topRight, topLeft, lowerRight, topLeft, lowerLeft, lowerRight];
            ReadOnlySpan<int> fromMinusZ = [topRight, lowerRight, topLeft, topLeft, lowerRight, lowerLeft];
            var isVisibleFromPlusZ = showsInnerSide ? flank < 0 : flank > 0;
            var triangles = isVisibleFromPlusZ ? fromPlusZ : fromMinusZ;
            foreach (var corner in triangles)
                m_Indices.Add(checked((ushort)corner));
        }
    }

    /// <summary>Adds the corners of a grid over a piece, and returns its cells.</summary>
    private List<Cell> AddGrid(Piece piece, float cellSize)
    {
        // Stretches the cells a little, so that a whole number of them covers the piece.
        var area = piece.Body.Area;
        var columns = Math.Max(2, (int)MathF.Ceiling(area.Width / cellSize));
        var rows = Math.Max(2, (int)MathF.Ceiling(area.Height / cellSize));
        var step = new Vector2((float)area.Width / columns, (float)area.Height / rows);

        // Both flanks get the same corners in the same order, so the distance between a corner and its twin in the list
        // is always the same.
        var firstCorner = m_Corners.Count;
        AddCorners(piece, columns, rows, step, side: 1);
        var cornersPerFlank = m_Corners.Count - firstCorner;
        AddCorners(piece, columns, rows, step, side: -1);

        var cornersPerRow = columns + 1;
        var cells = new List<Cell>();
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
            {
                var position = new Vector2(column, row) * step;
                if (!IsFilled(piece.Body, position, step))
                    continue;

                // Counted from the picture's left edge, where the head is. AddFlank sorts the cells by it. All pieces use
                // the same cell size here, although each has stretched its own cells a little.
                var columnOfWhole = (int)((area.Left + position.X) / cellSize);
                var corner = firstCorner + row * cornersPerRow + column;
                var below = corner + cornersPerRow;
                cells.Add(new(columnOfWhole, corner, below, TwinOffset: cornersPerFlank));
            }
        return cells;
    }

    /// <summary>Adds the corners of a grid on one flank, row by row.</summary>
    /// <param name="step">Size of a cell.</param>
    /// <param name="side">The flank: 1 at +z, -1 at -z.</param>
    private void AddCorners(Piece piece, int columns, int rows, Vector2 step, int side)
    {
        var area = piece.Body.Area;
        for (var row = 0; row <= rows; row++)
            for (var column = 0; column <= columns; column++)
            {
                var pixel = new Vector2(area.Left, area.Top) + new Vector2(column, row) * step;
                m_Corners.Add(CornerAt(piece, pixel, step, side));
            }
    }

    /// <param name="step">Size of a cell.</param>
    /// <param name="side">The flank: 1 at +z, -1 at -z.</param>
    private ReliefCorner CornerAt(Piece piece, Vector2 pixel, Vector2 step, int side)
    {
        // The smallest thickness of the corner and its eight neighbours.
        var thickness = float.MaxValue;
        for (var y = -1; y <= 1; y++)
            for (var x = -1; x <= 1; x++)
            {
                var neighbour = pixel + new Vector2(x, y) * step;
                thickness = Math.Min(thickness, ThicknessAt(piece, neighbour));
            }

        var z = side * (thickness + piece.Lift) * painting.Unit;
        var position = new Vector3(painting.ToModel(pixel), z);

        // A piece without a joint doesn't move.
        var distance = 0f;
        if (piece.Joint != 0)
            distance = Vector2.Distance(pixel, piece.Hinge) * painting.Unit;

        // The two side fins fold in opposite directions.
        var reach = piece.IsSideFin ? side * distance : distance;
        var ofPicture = atlas.OfPicture(piece.Body, pixel);
        return new ReliefCorner(position, ofPicture, side, piece.Joint, reach);
    }

    /// <summary>
    /// Returns half the thickness at a pixel. It is 0 outside the piece, so that both flanks meet along the outline.
    /// </summary>
    private static float ThicknessAt(Piece piece, Vector2 pixel)
    {
        var x = (int)pixel.X;
        var y = (int)pixel.Y;
        var area = piece.Body.Area;
        return area.Contains(x, y) ? piece.Thickness[area.IndexOf(x, y)] : 0;
    }

    /// <summary>Whether a cell, or the narrow margin around it, contains a visible pixel.</summary>
    /// <param name="corner">The cell's upper left corner, in pixels of the body's area.</param>
    /// <param name="step">Size of the cell.</param>
    private static bool IsFilled(Body body, Vector2 corner, Vector2 step)
    {
        const int margin = 2;
        const float invisibleAlpha = 0.02f;
        var left = Math.Max(0, (int)corner.X - margin);
        var top = Math.Max(0, (int)corner.Y - margin);

        // Right and bottom are the first column and row beyond the margin.
        var lowerRight = corner + step;
        var right = Math.Min(body.Area.Width, (int)lowerRight.X + margin + 1);
        var bottom = Math.Min(body.Area.Height, (int)lowerRight.Y + margin + 1);
        for (var y = top; y < bottom; y++)
            for (var x = left; x < right; x++)
            {
                var colour = body.Colours[y * body.Area.Width + x];
                if (colour.W > invisibleAlpha)
                    return true;
            }
        return false;
    }
}
