using System.Runtime.InteropServices;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>Launches of one kind, drawn so that none comes again before all others had their turn.</summary>
internal sealed class Bag(IReadOnlyList<Launch> all, Random chance)
{
    private readonly List<Launch> m_Left = [];

    /// <summary>From a side, if this kind ever comes from there.</summary>
    public Launch Draw(bool isFromLeft)
    {
        if (!m_Left.Exists(launch => launch.IsFromLeft == isFromLeft))
        {
            m_Left.Clear();
            m_Left.AddRange(all);
            chance.Shuffle(CollectionsMarshal.AsSpan(m_Left));
        }
        var at = Math.Max(0, m_Left.FindIndex(launch => launch.IsFromLeft == isFromLeft));
        var drawn = m_Left[at];
        m_Left.RemoveAt(at);
        return drawn;
    }
}
