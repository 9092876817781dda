namespace Dorvane.Bake.Sound;

/// <summary>A filter that lets through the part of a sound that is close to a frequency, which may glide.</summary>
/// <param name="hertz">The frequency at first.</param>
/// <param name="width">How far around the frequency the filter lets sound through.</param>
internal sealed class BandFilter(double hertz, double width)
{
    // What was below the frequency, and what was close to it, in the last sample.
    private double m_Low;
    private double m_Band;

    /// <summary>Returns the next filtered sample.</summary>
    /// <param name="glide">The frequency now, as a multiple of the first one.</param>
    public double Next(double sample, double glide)
    {
        var strength = 2 * Math.Sin(Math.PI * hertz * glide / Band.Rate);
        m_Low += strength * m_Band;
        m_Band += strength * (sample - m_Low - width * m_Band);
        return m_Band;
    }
}
