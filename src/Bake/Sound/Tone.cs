namespace Dorvane.Bake.Sound;

/// <summary>
/// A short sound from which effects are made. It never changes: each operation returns a new one, so that a recipe
/// reads from left to right.
/// </summary>
public sealed class Tone(float[] samples)
{
    private const int Rate = Band.Rate;

    /// <summary>Lengths of the paths on which a room's walls reflect the sound, in samples.</summary>
    private static readonly int[] m_RoomPaths = [1557, 1617, 1491, 1422, 1277, 1356];

    private readonly float[] m_Samples = samples;

    /// <summary>The finished sound: without the silence at its end, and faded out so that it doesn't click.</summary>
    public float[] Samples
    {
        get
        {
            var audible = 0.0005f * m_Samples.Max(MathF.Abs);
            var length = Array.FindLastIndex(m_Samples, value => MathF.Abs(value) > audible) + 1;
            var fade = Math.Min(length, Rate / 50);
            var samples = m_Samples[..length];
            for (var i = 0; i < length; i++)
            {
                var untilEnd = length - 1 - i;
                samples[i] *= Math.Min(1, untilEnd / (float)fade);
            }
            return samples;
        }
    }

    /// <summary>Creates a sound. All have the same peak, so that they can be mixed by simple factors.</summary>
    /// <param name="valueAt">Returns the value at a time in seconds.</param>
    public static Tone Make(double seconds, Func<double, double> valueAt)
    {
        var samples = new float[(int)(seconds * Rate)];
        for (var i = 0; i < samples.Length; i++)
            samples[i] = (float)valueAt(i / (double)Rate);

        var peak = samples.Max(MathF.Abs);
        return new Tone(samples) * (1 / peak);
    }

    public static Tone operator +(Tone one, Tone other) => one.Mix(other.m_Samples, start: 0);

    public static Tone operator *(Tone tone, double factor) => tone.Each((value, _) => value * factor);

    /// <summary>Returns the same sound with silence before it.</summary>
    public Tone After(double seconds) => new Tone([]).Mix(m_Samples, (int)(seconds * Rate));

    /// <summary>Fades in over the given time.</summary>
    public Tone Rise(double seconds) => Each((value, time) => value * Math.Min(1, time / seconds));

    /// <summary>Fades by 60 decibels in the given time, to a thousandth: that is e to the power of -6.9.</summary>
    public Tone Fall(double seconds) => Each((value, time) => value * Math.Exp(-6.9 * time / seconds));

    /// <summary>
    /// Lowers and raises the loudness <paramref name="hertz"/> times a second, by the fraction
    /// <paramref name="depth"/>.
    /// </summary>
    public Tone Tremble(double hertz, double depth)
    {
        return Each(Change);

        double Change(double value, double time)
        {
            var fall = 0.5 - 0.5 * Math.Cos(Math.Tau * hertz * time);
            return value * (1 - depth * fall);
        }
    }

    /// <summary>Makes the sound less bright: reduces frequencies above <paramref name="hertz"/>.</summary>
    public Tone Soft(double hertz)
    {
        // Smooths the samples, and then the result once more.
        var strength = 1 - Math.Exp(-Math.Tau * hertz / Rate);
        var once = 0.0;
        var twice = 0.0;
        return Each(Smooth);

        double Smooth(double value, double time)
        {
            once += strength * (value - once);
            twice += strength * (once - twice);
            return twice;
        }
    }

    /// <summary>Adds the echo of a room, which takes <paramref name="seconds"/> to die away.</summary>
    /// <param name="strength">Loudness of the echo, compared with the sound.</param>
    public Tone Room(double seconds, double strength)
    {
        var echo = new float[m_Samples.Length + (int)(seconds * Rate)];
        foreach (var length in m_RoomPaths)
        {
            // Each reflection keeps a fraction of the sound, so that a thousandth is left at the end of the echo.
            var partOfEcho = length / (seconds * Rate);
            var kept = Math.Pow(0.001, partOfEcho);
            AddReflections(echo, length, kept, strength);
        }

        // Blurs the single reflections into an even echo.
        Spread(echo, length: 225);
        Spread(echo, length: 556);
        return Mix(echo, start: 0);
    }

    /// <summary>Adds what returns of the sound on one path between the walls, again and again.</summary>
    /// <param name="length">Length of the path, in samples.</param>
    /// <param name="kept">Fraction of the sound that each reflection keeps.</param>
    private void AddReflections(float[] echo, int length, double kept, double strength)
    {
        // The sound that is on its way. Each sample returns after "length" samples, and the next one takes its place.
        var path = new double[length];

        var withoutHighs = 0.0;
        for (var i = 0; i < echo.Length; i++)
        {
            var position = i % length;
            var returned = path[position];
            echo[i] += (float)(returned * strength / m_RoomPaths.Length);

            // The highest notes are lost first: this follows the returned sound with a delay, and so leaves them out.
            withoutHighs += 0.6 * (returned - withoutHighs);
            var sound = i < m_Samples.Length ? m_Samples[i] : 0;
            path[position] = sound + withoutHighs * kept;
        }
    }

    /// <summary>Blurs single echoes into one, in place.</summary>
    /// <param name="length">Number of samples after which each sound is repeated.</param>
    private static void Spread(float[] samples, int length)
    {
        var delayed = new float[length];
        for (var i = 0; i < samples.Length; i++)
        {
            var position = i % length;
            var old = delayed[position];
            delayed[position] = samples[i] + old * 0.5f;
            samples[i] = old - samples[i] * 0.5f;
        }
    }

    private Tone Each(Func<double, double, double> change)
    {
        var result = new float[m_Samples.Length];
        for (var i = 0; i < result.Length; i++)
            result[i] = (float)change(m_Samples[i], i / (double)Rate);
        return new Tone(result);
    }

    private Tone Mix(float[] other, int start)
    {
        var result = new float[Math.Max(m_Samples.Length, start + other.Length)];
        m_Samples.CopyTo(result, 0);
        for (var i = 0; i < other.Length; i++)
            result[start + i] += other[i];
        return new Tone(result);
    }
}
