namespace Dorvane.Bake.Sound;

/// <summary>
/// Measures how loud a recording seems, in LUFS, which weights frequencies as the ear does. The filters, and the
/// measurement of whole recordings, follow the standard ITU-R BS.1770.
/// </summary>
public static class Loudness
{
    // The recording is measured in blocks of this many samples: 0.4 seconds for music, and an eighth of a second for
    // short sounds, as sound level meters do.
    private const int MusicBlock = Band.Rate * 4 / 10;
    private const int EffectBlock = Band.Rate / 8;

    // In LUFS: quieter blocks count as silence.
    private const double Silence = -70;

    /// <summary>
    /// Loudness of the whole recording without its pauses, for music. Negative infinity if it is silent.
    /// </summary>
    public static double OfWhole(float[][] channels)
    {
        var heard = Blocks(channels, MusicBlock).Where(power => Level(power) > Silence).ToList();
        if (heard.Count == 0)
            return double.NegativeInfinity;

        // Blocks that are much quieter than the average count as pauses, too.
        var gate = Level(heard.Average()) - 10;
        var loud = heard.Where(power => Level(power) > gate);
        return Level(loud.Average());
    }

    /// <summary>Loudness of the loudest moment, for effects.</summary>
    public static double OfLoudestMoment(float[][] channels) => Level(Blocks(channels, EffectBlock).Max());

    /// <summary>Highest sample, in decibels.</summary>
    public static double Peak(float[][] channels)
    {
        var highest = channels.Max(samples => samples.Max(MathF.Abs));
        return 20 * Math.Log10(highest);
    }

    public static float[][] Change(float[][] channels, double decibels)
    {
        var factor = (float)Math.Pow(10, decibels / 20);
        return [.. channels.Select(ChangeChannel)];

        float[] ChangeChannel(float[] samples) => [.. samples.Select(value => value * factor)];
    }

    /// <summary>Converts the power of a block to LUFS.</summary>
    private static double Level(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    /// <summary>
    /// Returns the power of each block of <paramref name="length"/> samples. A block begins every quarter of that.
    /// </summary>
    private static List<double> Blocks(float[][] channels, int length)
    {
        var weighted = channels.Select(WeightAsHeard).ToList();
        var blocks = new List<double>();

        // There is always one block, even if the recording is shorter than that.
        var lastStart = Math.Max(0, channels[0].Length - length);
        var distance = length / 4;
        for (var start = 0; start <= lastStart; start += distance)
        {
            var power = 0.0;
            foreach (var samples in weighted)
            {
                var block = samples.Skip(start).Take(length);
                power += PowerOf(block);
            }
            blocks.Add(power);
        }
        return blocks;

        double PowerOf(IEnumerable<double> block) => block.Sum(value => value * value) / length;
    }

    private static double[] WeightAsHeard(float[] samples) => ReduceLow(AmplifyHigh([.. samples]));

    /// <summary>Amplifies high notes in place, as the reflections of the head do.</summary>
    private static double[] AmplifyHigh(double[] samples)
    {
        const double hertz = 1681.974;
        const double q = 0.70718;
        const double high = 1.58486;
        const double middle = 1.25872;
        var k = Math.Tan(Math.PI * hertz / Band.Rate);
        var a0 = 1 + k / q + k * k;
        return Filter(
            samples,
            b0: (high + middle * k / q + k * k) / a0,
            b1: 2 * (k * k - high) / a0,
            b2: (high - middle * k / q + k * k) / a0,
            a1: 2 * (k * k - 1) / a0,
            a2: (1 - k / q + k * k) / a0
        );
    }

    /// <summary>Reduces the lowest notes in place.</summary>
    private static double[] ReduceLow(double[] samples)
    {
        const double hertz = 38.13547;
        const double q = 0.5003270;
        var k = Math.Tan(Math.PI * hertz / Band.Rate);
        var a0 = 1 + k / q + k * k;
        return Filter(
            samples,
            b0: 1,
            b1: -2,
            b2: 1,
            a1: 2 * (k * k - 1) / a0,
            a2: (1 - k / q + k * k) / a0
        );
    }

    /// <summary>Applies a second-order filter in place, with the usual names of its coefficients.</summary>
    private static double[] Filter(double[] samples, double b0, double b1, double b2, double a1, double a2)
    {
        // The last two inputs and outputs.
        var x1 = 0.0;
        var x2 = 0.0;
        var y1 = 0.0;
        var y2 = 0.0;
        for (var i = 0; i < samples.Length; i++)
        {
            var x = samples[i];
            var y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
            x2 = x1;
            x1 = x;
            y2 = y1;
            y1 = y;
            samples[i] = y;
        }
        return samples;
    }
}
