using System.Runtime.InteropServices;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>Launches of one kind, drawn so that none comes again before all others had their turn.</summary>
/// <param name="seconds">From one to the next, more or less; 0 for never.</param>
internal sealed class Bag(IReadOnlyList<Launch> all, float seconds, Random chance)
{
    /// <summary>So many are looked at, to take the one that finds the most room.</summary>
    private const int Offered = 6;

    private readonly List<Launch> m_Left = [];
    private float m_Wait = seconds * chance.NextSingle();

    /// <param name="haste">How much faster than usual the next one comes.</param>
    public bool IsDue(float delta, float haste = 1)
    {
        if (all.Count == 0 || seconds <= 0 || (m_Wait -= delta * haste) > 0)
            return false;
        m_Wait = seconds * (0.7f + 0.6f * chance.NextSingle());
        return true;
    }

    /// <summary>From a side, if this kind ever comes from there.</summary>
    public (Launch Launch, ushort Path) Draw(bool isFromLeft, Traffic traffic)
    {
        if (!m_Left.Exists(launch => launch.IsFromLeft == isFromLeft))
        {
            m_Left.Clear();
            m_Left.AddRange(all);
            chance.Shuffle(CollectionsMarshal.AsSpan(m_Left));
        }
        var fromThere = m_Left.Where(launch => launch.IsFromLeft == isFromLeft).DefaultIfEmpty(m_Left[0]).Take(Offered);
        var drawn = traffic.Choose(fromThere);
        m_Left.Remove(drawn.Launch);
        return drawn;
    }
}
