using System.Numerics;

namespace Dorvane.Bake.Look;

/// <summary>
/// A pattern of irregular cells on a tile that repeats without seams, for cracks in ice, light on the sea floor, or
/// lava between rocks.
/// </summary>
public sealed class CellNoise
{
    private readonly int m_Cells;

    // x and y: the point around which a cell lies, in cells; z: the cell's shade.
    private readonly Vector3[] m_Knots;

    /// <param name="cells">Number of cells along each side of the tile.</param>
    public CellNoise(int cells, int seed)
    {
        var dice = new Random(seed);
        m_Cells = cells;
        m_Knots = new Vector3[cells * cells];
        for (var i = 0; i < m_Knots.Length; i++)
        {
            var x = i % cells + dice.NextSingle();
            var y = i / cells + dice.NextSingle();
            m_Knots[i] = new(x, y, dice.NextSingle());
        }
    }

    /// <summary>
    /// Returns two values for a point. Border is 0 on the border of the point's cell and grows towards the middle, to
    /// about 1; Shade is the cell's random shade, 0 to 1.
    /// </summary>
    /// <param name="position">On the tile: 0 to 1 in both directions.</param>
    public (float Border, float Shade) At(Vector2 position)
    {
        var point = position * m_Cells;
        var nearest = float.MaxValue;
        var second = float.MaxValue;
        var shade = 0f;
        foreach (var knot in m_Knots)
        {
            var offset = point - new Vector2(knot.X, knot.Y);
            var distance = Wrap(offset).Length();
            if (distance < nearest)
            {
                second = nearest;
                nearest = distance;
                shade = knot.Z;
            }
            else
                second = Math.Min(second, distance);
        }
        return (second - nearest, shade);
    }

    /// <summary>
    /// Returns the shortest offset between two points. It may lead across an edge, since the tile repeats.
    /// </summary>
    private Vector2 Wrap(Vector2 offset)
    {
        var wholeTiles = new Vector2(MathF.Round(offset.X / m_Cells), MathF.Round(offset.Y / m_Cells));
        return offset - m_Cells * wholeTiles;
    }
}
