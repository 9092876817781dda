using System.Runtime.InteropServices;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// Draws schools of one group, such as those of small fish, at random: as from a bag that is refilled once none from
/// the wanted side is left. So the same school seldom comes again soon.
/// </summary>
/// <param name="seconds">The average time between two launches; 0 for never.</param>
internal sealed class Bag(IReadOnlyList<Launch> all, float seconds, Random chance)
{
    /// <summary>How many launches <see cref="Traffic"/> can choose from.</summary>
    private const int Offered = 6;

    private readonly List<Launch> m_Remaining = [];
    private float m_SecondsLeft = seconds * chance.NextSingle();

    /// <summary>Counts down to the next launch. True if it is due; then the count starts again.</summary>
    /// <param name="haste">How many times as fast as usual the time passes; 0 stops it.</param>
    public bool CountDown(float passed, float haste = 1)
    {
        if (all.Count == 0 || seconds <= 0)
            return false;
        m_SecondsLeft -= passed * haste;
        if (m_SecondsLeft > 0)
            return false;

        // Between 70 and 130 % of the average.
        m_SecondsLeft = seconds * (0.7f + (0.6f * chance.NextSingle()));
        return true;
    }

    /// <summary>
    /// Draws a launch that comes from the given side, or from the other one if none of this kind comes from there.
    /// </summary>
    public (Launch Launch, ushort Path) Draw(bool isFromLeft, Traffic traffic)
    {
        if (!m_Remaining.Exists(launch => launch.IsFromLeft == isFromLeft))
        {
            m_Remaining.Clear();
            m_Remaining.AddRange(all);
            chance.Shuffle(CollectionsMarshal.AsSpan(m_Remaining));
        }
        var fromWantedSide = m_Remaining.Where(launch => launch.IsFromLeft == isFromLeft);
        var offered = fromWantedSide.Take(Offered).ToList();
        // Even the full bag may have none from this side.
        if (offered.Count == 0)
            offered.Add(m_Remaining[0]);
        var drawn = traffic.Choose(offered);
        m_Remaining.Remove(drawn.Launch);
        return drawn;
    }
}
