namespace Dorvane.Desktop.Drawing;

/// <summary>
/// Finds room for small pictures on a square page. It places them side by side, in rows ("shelves") of about their
/// height.
/// </summary>
internal sealed class Shelves(int size)
{
    private readonly List<Shelf> m_Shelves = [];

    /// <summary>Where the next shelf begins.</summary>
    private int m_Top;

    public bool TryPlace(int width, int height, out int x, out int y)
    {
        x = 0;
        y = 0;
        var best = FindShelf(width, height);
        if (best < 0)
        {
            if (width > size || m_Top + height > size)
                return false;
            best = m_Shelves.Count;
            // Rounds the height up to a multiple of 4: otherwise each height would soon have a shelf of its own, nearly
            // empty.
            var shelfHeight = Math.Min((height + 3) / 4 * 4, size - m_Top);
            m_Shelves.Add(new(m_Top, shelfHeight, Used: 0));
            m_Top += shelfHeight;
        }
        var shelf = m_Shelves[best];
        x = shelf.Used;
        y = shelf.Y;
        m_Shelves[best] = shelf with { Used = x + width };
        return true;
    }

    /// <summary>
    /// Returns the index of the shelf with the smallest sufficient height that has room; -1 if there is none. Shelves
    /// that are much higher than needed don't count, since they would waste space.
    /// </summary>
    private int FindShelf(int width, int height)
    {
        var best = -1;
        for (var i = 0; i < m_Shelves.Count; i++)
        {
            var shelf = m_Shelves[i];
            var hasRoom = shelf.Height >= height && shelf.Used + width <= size;
            var isMuchHigher = shelf.Height > height * 1.25f + 4;
            if (!hasRoom || isMuchHigher)
                continue;
            if (best < 0 || shelf.Height < m_Shelves[best].Height)
                best = i;
        }
        return best;
    }

    private readonly record struct Shelf(int Y, int Height, int Used);
}
